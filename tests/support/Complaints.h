#pragma once

#include <string>
#include <vector>

// Its lines, without their times.
std::vector<std::string> ReadLog(const std::string& path);

// The lines of a log that tell of a mistake: all but those that are known to tell what goes well. So a new
// error is noticed by itself, and a new trace must be added to the list.
std::vector<std::string> GetComplaints(std::vector<std::string> log);
