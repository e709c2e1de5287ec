#include "support/HttpServer.h"

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {
using Clock = std::chrono::steady_clock;

// Waits for data. Returns false if the server is stopped or the time is up. If `socket` is -1, no data ever
// arrives, so the function just waits.
bool WaitToRead(int socket, const std::stop_token& stop, Clock::duration limit = std::chrono::seconds(60))
{
    pollfd waiting{socket, POLLIN, 0};
    for (const auto end = Clock::now() + limit; !stop.stop_requested() && Clock::now() < end;)
        if (poll(&waiting, 1, 5) > 0)
            return true;
    return false;
}

bool IsWhole(const std::string& request)
{
    // This byte starts a TLS connection. The client sends nothing more until the server answers.
    if (request.starts_with('\x16'))
        return true;
    const std::string field = "Content-Length: ";
    const std::size_t gap = request.find("\r\n\r\n");
    const std::size_t length = request.find(field);
    return gap != request.npos &&
           (length > gap || request.size() >= gap + 4 + std::stoul(request.substr(length + field.size())));
}
} // namespace

HttpServer::Answer HttpServer::Reply(const std::string& body, int status)
{
    return Raw("HTTP/1.1 " + std::to_string(status) +
               " Status\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body);
}

HttpServer::HttpServer(std::vector<Answer> answers) : m_socket(socket(AF_INET, SOCK_STREAM, 0))
{
    // Make clients connect directly, even if the machine uses a proxy.
    setenv("no_proxy", "127.0.0.1", 1);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
    listen(m_socket, 4);
    getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
    m_host = "127.0.0.1:" + std::to_string(ntohs(address.sin_port));

    m_thread = std::jthread([this, answers = std::move(answers)](const std::stop_token& stop) {
        for (const Answer& answer : answers)
            if (WaitToRead(m_socket, stop))
                Serve(stop, answer);
        // Refuse any further client.
        shutdown(m_socket, SHUT_RDWR);
    });
}

HttpServer::~HttpServer()
{
    m_thread = {};
    close(m_socket);
}

void HttpServer::Serve(const std::stop_token& stop, const Answer& answer)
{
    const int client = accept(m_socket, nullptr, nullptr);
    std::string request;
    char buffer[4096];
    for (ssize_t count;
         !IsWhole(request) && WaitToRead(client, stop) && (count = read(client, buffer, sizeof buffer)) > 0;)
        request.append(buffer, static_cast<std::size_t>(count));
    {
        const std::lock_guard guard(m_lock);
        m_requests.push_back(request);
    }
    WaitToRead(-1, stop, answer.delay);
    send(client, answer.bytes.data(), answer.bytes.size(), MSG_NOSIGNAL);
    close(client);
}

std::vector<std::string> HttpServer::GetRequests() const
{
    const std::lock_guard guard(m_lock);
    return m_requests;
}
