#pragma once

#include <chrono>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A real server on the loopback address. It takes as many requests as it was given answers, one at a time.
class HttpServer
{
public:
    struct Answer {
        std::string bytes;
        std::chrono::milliseconds delay{0};
    };
    static Answer Reply(const std::string& body, int status = 200);
    // These bytes, if any, and the connection is closed.
    static Answer Raw(const std::string& bytes) { return {bytes}; }
    static Answer Late(const Answer& answer) { return {answer.bytes, std::chrono::milliseconds(300)}; }
    // Not a byte, for longer than any client waits.
    static Answer Silence() { return {"", std::chrono::seconds(60)}; }

    explicit HttpServer(std::vector<Answer> answers);
    ~HttpServer();

    // "127.0.0.1:port"
    const std::string& GetHost() const { return m_host; }
    // Head and body of each that has arrived.
    std::vector<std::string> GetRequests() const;

private:
    void Serve(const std::stop_token& stop, const Answer& answer);

    int m_socket;
    std::string m_host;
    mutable std::mutex m_lock;
    std::vector<std::string> m_requests;
    std::jthread m_thread;
};
