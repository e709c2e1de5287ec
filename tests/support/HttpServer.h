#pragma once

#include <chrono>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A real HTTP server on the loopback address. It handles one request at a time, and gives the answers that
// were passed to the constructor, in their order. After the last answer, it stops.
class HttpServer
{
public:
    struct Answer {
        std::string bytes;
        std::chrono::milliseconds delay{0};
    };
    static Answer Reply(const std::string& body, int status = 200);
    // Sends these bytes, if any, and closes the connection.
    static Answer Raw(const std::string& bytes) { return {bytes}; }
    static Answer Late(const Answer& answer) { return {answer.bytes, std::chrono::milliseconds(300)}; }
    // Sends nothing, for longer than any client waits.
    static Answer Silence() { return {"", std::chrono::seconds(60)}; }

    explicit HttpServer(std::vector<Answer> answers);
    ~HttpServer();

    // "127.0.0.1:port"
    const std::string& GetHost() const { return m_host; }
    // The requests so far, each with its header and body.
    std::vector<std::string> GetRequests() const;

private:
    void Serve(const std::stop_token& stop, const Answer& answer);

    int m_socket;
    std::string m_host;
    mutable std::mutex m_lock;
    std::vector<std::string> m_requests;
    std::jthread m_thread;
};
