#pragma once

#include <cstddef>
#include <stop_token>
#include <string>

namespace Http {
struct Request {
    // "host/path", optionally with "https://" or "http://" in front. Without a scheme, "http://" is used.
    std::string address;
    std::string userAgent;
    std::string contentType;
    std::string body;
    // The time limits in seconds, for the connection and for the whole request.
    int connectLimit = 10;
    int timeLimit = 30;
    // The maximum size of the answer in bytes. If the answer is longer, the request fails.
    std::size_t longestAnswer = 1 << 20;
    // Another thread can use this to cancel the request.
    std::stop_token stop;
};

// Creates a request that sends the fields of a form, in the way that the game's servers expect.
inline Request MakeForm(std::string address, std::string fields)
{
    Request request;
    request.address = std::move(address);
    request.userAgent = "Mozilla/4.0 (compatible; MSIE 6.0b; Windows NT 5.0; .NET CLR 1.0.2914)";
    request.contentType = "application/x-www-form-urlencoded";
    request.body = std::move(fields);
    return request;
}

// Sends the request, and waits for the answer. Works on any thread. Returns the HTTP status, or 0 if the
// request failed.
int Post(const Request& request, std::string* answer = nullptr);

inline bool IsSuccess(int status)
{
    return status / 100 == 2;
}
} // namespace Http
