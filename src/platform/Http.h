#pragma once

#include <cstddef>
#include <stop_token>
#include <string>

namespace Http {
struct Request {
    // "host/path", with "https://" or "http://" before it; without a scheme it is the latter.
    std::string address;
    std::string userAgent;
    std::string contentType;
    std::string body;
    // Seconds: until the connection stands, and for all of it.
    int connectLimit = 10;
    int timeLimit = 30;
    // A longer answer counts as none.
    std::size_t longestAnswer = 1 << 20;
    // Lets another thread break it off.
    std::stop_token stop;
};

// A filled form, as the game's servers expect it.
inline Request MakeForm(std::string address, std::string fields)
{
    Request request;
    request.address = std::move(address);
    request.userAgent = "Mozilla/4.0 (compatible; MSIE 6.0b; Windows NT 5.0; .NET CLR 1.0.2914)";
    request.contentType = "application/x-www-form-urlencoded";
    request.body = std::move(fields);
    return request;
}

// Posts the body and waits; any thread. The status of the answer, 0 when none came.
int Post(const Request& request, std::string* answer = nullptr);

inline bool IsSuccess(int status)
{
    return status / 100 == 2;
}
} // namespace Http
