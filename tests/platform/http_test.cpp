/*
 * Runs Http::Post against a small local server with prepared replies, and checks that a request
 * which gets no complete, acceptable answer returns 0.
 */
#include "platform/Http.h"
#include "support/HttpServer.h"

#include <gtest/gtest.h>

namespace {
TEST(HttpTest, ARequestToASilentServerEndsAtTheTimeLimit)
{
    const HttpServer server({HttpServer::Silence()});
    Http::Request request = Http::MakeForm("http://" + server.GetHost() + "/", "a=1");
    request.timeLimit = 1;
    const auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(Http::Post(request), 0);
    // The limit is generous so that a slow computer doesn't fail the test.
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(20));
    EXPECT_EQ(server.GetRequests().size(), 1u);
}

TEST(HttpTest, OnlyACompleteAnswerWithinTheSizeLimitIsAccepted)
{
    // The replies are used in order: five bytes just fit, six are too many, and the last announces
    // five but sends two.
    const HttpServer server({HttpServer::Reply("12345", 404), HttpServer::Reply("123456"),
                             HttpServer::Raw("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\n12")});
    Http::Request request = Http::MakeForm("http://" + server.GetHost() + "/", "a=1");
    request.longestAnswer = 5;
    std::string answer;
    EXPECT_EQ(Http::Post(request, &answer), 404);
    EXPECT_EQ(answer, "12345");
    EXPECT_EQ(Http::Post(request), 0);
    EXPECT_EQ(Http::Post(request), 0);
}
} // namespace
