#pragma once

#include <string>

namespace Http {
struct Request {
    // "http://host/path"
    std::string address;
    std::string userAgent;
    std::string contentType;
    std::string body;
    int timeLimit = 30; // seconds, for all of it
};

// Posts the body and waits; any thread. The status of the answer, 0 when none came.
int Post(const Request& request, std::string* answer = nullptr);
} // namespace Http
