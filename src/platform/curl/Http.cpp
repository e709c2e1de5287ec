#include "platform/Http.h"

#include <curl/curl.h>

#include <memory>

namespace {
struct Answer {
    std::string text;
    std::size_t longest;
};

std::size_t Receive(char* data, std::size_t size, std::size_t count, void* target)
{
    Answer& answer = *static_cast<Answer*>(target);
    if (size * count > answer.longest - answer.text.size())
        return 0;
    answer.text.append(data, size * count);
    return size * count;
}

// Works like curl_easy_perform, but a stop request ends it at once. True if the transfer was successful.
bool Perform(CURL* curl, const std::stop_token& stop)
{
    const std::unique_ptr<CURLM, CURLMcode (*)(CURLM*)> multi(curl_multi_init(), curl_multi_cleanup);
    if (!multi || curl_multi_add_handle(multi.get(), curl) != CURLM_OK)
        return false;
    const std::stop_callback wake(stop, [&multi] { curl_multi_wakeup(multi.get()); });

    constexpr int LONGEST_WAIT = 1000; // milliseconds
    int running = 0;
    while (!stop.stop_requested() && curl_multi_perform(multi.get(), &running) == CURLM_OK && running > 0)
        curl_multi_poll(multi.get(), nullptr, 0, LONGEST_WAIT, nullptr);

    int left = 0;
    const CURLMsg* end = curl_multi_info_read(multi.get(), &left);
    const bool good = end && end->msg == CURLMSG_DONE && end->data.result == CURLE_OK;
    curl_multi_remove_handle(multi.get(), curl);
    return good;
}
} // namespace

namespace Http {
int Post(const Request& request, std::string* answer)
{
    // Initialise the library on first use: most runs never contact a server.
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    const std::unique_ptr<CURL, void (*)(CURL*)> curl(ready == CURLE_OK ? curl_easy_init() : nullptr,
                                                      curl_easy_cleanup);
    if (!curl)
        return 0;

    // A header without a value, such as "Expect:", stops the library from sending its own header of that
    // name.
    curl_slist* headers = curl_slist_append(nullptr, ("Content-Type: " + request.contentType).c_str());
    headers = curl_slist_append(headers, "Expect:");
    headers = curl_slist_append(headers, "Accept:");
    curl_easy_setopt(curl.get(), CURLOPT_URL, request.address.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_PROTOCOLS_STR, "http,https");
    // Set the default protocol. Otherwise, the library guesses the protocol from the server's name.
    curl_easy_setopt(curl.get(), CURLOPT_DEFAULT_PROTOCOL, "http");
    curl_easy_setopt(curl.get(), CURLOPT_USERAGENT, request.userAgent.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_HTTPHEADER, headers);
    curl_easy_setopt(curl.get(), CURLOPT_POST, 1L);
    curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDS, request.body.data());
    curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
    curl_easy_setopt(curl.get(), CURLOPT_CONNECTTIMEOUT, static_cast<long>(request.connectLimit));
    curl_easy_setopt(curl.get(), CURLOPT_TIMEOUT, static_cast<long>(request.timeLimit));
    curl_easy_setopt(curl.get(), CURLOPT_NOSIGNAL, 1L);
    // After a stop request, don't wait for a name lookup that is still running.
    curl_easy_setopt(curl.get(), CURLOPT_QUICK_EXIT, 1L);
    Answer received{"", request.longestAnswer};
    curl_easy_setopt(curl.get(), CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(curl.get(), CURLOPT_WRITEDATA, &received);

    long status = 0;
    if (Perform(curl.get(), request.stop))
        curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
    curl_slist_free_all(headers);
    if (answer)
        *answer = std::move(received.text);
    return static_cast<int>(status);
}
} // namespace Http
