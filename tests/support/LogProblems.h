#pragma once

#include <string>
#include <vector>

// Returns the lines of a log file, without their times.
std::vector<std::string> ReadLog(const std::string& path);

// Returns the log's lines that report a problem: all lines except the harmless ones, which LogProblems.cpp
// lists. So a new error message is noticed automatically, but a new harmless message must be added to the
// list.
std::vector<std::string> GetLogProblems(std::vector<std::string> log);
