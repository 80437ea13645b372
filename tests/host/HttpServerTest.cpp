#include <gmock/gmock.h>

#include <deque>
#include <future>
#include <thread>

#include "tests/host/RawClient.h"
#include "tools/host/HttpServer.h"

namespace {

using namespace std::chrono_literals;
using testing::StartsWith;

void Echo(const HttpRequest& request, const HttpServer::Reply& reply) { reply({200, request.body}); }

TEST(HttpServer, ARequestWhoseEndIsUnclearIsNotServed) {
  const HttpServer server({}, Echo);
  const std::string chunk = "2\r\nab\r\n0\r\n\r\n";
  const struct {
    const char* version;
    const char* headers;
    const char* answer;
  } cases[] = {{"1.1", "Content-Length: 2", "200 2\r"},
               {"1.1", "Transfer-Encoding: chunked", "501 "},
               {"1.1", "Transfer-Encoding: gzip", "501 "},
               {"1.1", "Transfer-Encoding: xchunked", "501 "},
               {"1.1", "Transfer-Encoding: gzip, chunked", "501 "},
               {"1.1", "Transfer-Encoding: chunked, identity", "501 "},
               {"1.1", "Transfer-Encoding: identity\r\nTransfer-Encoding: chunked", "501 "},
               {"1.1", "Transfer-Encoding: gzip\r\nContent-Length: 2", "501 "},
               {"1.0", "Transfer-Encoding: chunked", "501 "},
               {"1.1", "Transfer-Encoding: chunked\r\nContent-Length: 2", "400 "},
               {"1.1", "Content-Length: 2\r\nTransfer-Encoding: chunked", "400 "},
               {"1.1", "Content-Length: 2\r\nContent-Length: 3", "400 "},
               {"1.1", "Transfer-Encoding : chunked", "400 "}};
  for (const auto& [version, headers, answer] : cases) {
    const bool isServed = std::string_view(answer).starts_with("200");
    // If the server refuses a request, it must not read the bytes behind the headers as another request.
    const std::string request =
        Concat("POST / HTTP/", version, "\r\n", headers, isServed ? "\r\nConnection: close" : "", "\r\n\r\n", chunk);
    const std::string text = RawClient(server.Address(), request).Answer();
    EXPECT_THAT(text, StartsWith(answer)) << headers;
    EXPECT_EQ(text.find("HTTP/1.1"), text.npos) << headers;
  }
}

TEST(HttpServer, WhatIsTooLargeIsRefusedBeforeItHasArrived) {
  const HttpServer server(
      {.acceptsBody = [](size_t size, const std::string& path, const std::string&) { return size <= path.size(); }},
      Echo);
  const auto answer = [&](std::string_view request) { return RawClient(server.Address(), request).Answer(); };
  EXPECT_EQ(answer("POST /four HTTP/1.0\r\nContent-Length: 4\r\n\r\nbody"), "200 body");
  EXPECT_THAT(answer("POST /four HTTP/1.1\r\nContent-Length: 5\r\n\r\n"), StartsWith("413 "));
  EXPECT_THAT(answer("POST /four HTTP/1.1\r\nContent-Length: 99999999999\r\n\r\n"), StartsWith("413 "));
  EXPECT_THAT(answer(Concat("GET / HTTP/1.1\r\nX: ", std::string(9000, 'x'), "\r\n\r\n")), StartsWith("431 "));
}

TEST(HttpServer, ThoseWhoNeverFinishAreSentAwayAndHoldUpNobody) {
  const HttpServer server({.receiveTimeoutSeconds = 1}, Echo);
  std::deque<RawClient> slow;
  for (int i = 0; i < 100; ++i) {
    slow.emplace_back(server.Address(),
                      i % 2 ? "POST / HTTP/1.1\r\nHo" : "POST / HTTP/1.1\r\nContent-Length: 9\r\n\r\n{");
  }
  EXPECT_EQ(RawClient(server.Address(), "GET / HTTP/1.0\r\n\r\n").Answer(), "200 ");
  for (const RawClient& client : slow) EXPECT_EQ(client.Text(), "");
}

TEST(HttpServer, WhoLeavesIsNoticedAndAnswersMayComeAfterTheEnd) {
  std::promise<std::pair<std::weak_ptr<const void>, HttpServer::Reply>> asked;
  std::optional<HttpServer> server(
      std::in_place, HttpServer::Options(),
      [&](HttpRequest request, HttpServer::Reply reply) { asked.set_value({request.client, std::move(reply)}); });
  std::optional<RawClient> client(std::in_place, server->Address(), "GET / HTTP/1.1\r\n\r\n");
  const auto [presence, reply] = asked.get_future().get();
  std::this_thread::sleep_for(50ms);
  EXPECT_FALSE(presence.expired());
  client.reset();
  for (int tries = 0; tries < 1000 && !presence.expired(); ++tries) std::this_thread::sleep_for(10ms);
  EXPECT_TRUE(presence.expired());
  server.reset();
  reply({200, "too late"});
}

TEST(HttpServer, OnlyAProxyThatWasNamedTellsWhoAsks) {
  const HttpServer server({.proxies = {"127.0.0.9"}}, [](const HttpRequest& request, const HttpServer::Reply& reply) {
    reply({200, request.address});
  });
  const struct {
    const char* from;
    const char* told;
    const char* address;
  } cases[] = {{"127.0.0.9", "192.0.2.1", "192.0.2.1"},
               // Clients can send this header themselves. The proxy adds the real address at its end, so only the last
               // one counts.
               {"127.0.0.9", "192.0.2.2, 192.0.2.1", "192.0.2.1"},
               {"127.0.0.9", "192.0.2.2\r\nX-Forwarded-For: 192.0.2.1", "192.0.2.1"},
               {"127.0.0.9", "::ffff:192.0.2.1", "192.0.2.1"},
               {"127.0.0.9", "2001:db8:7:12ab::5", "2001:db8:7:1200::"},
               {"127.0.0.9", "rubbish", "127.0.0.9"},
               {"127.0.0.2", "192.0.2.1", "127.0.0.2"}};
  for (const auto& [from, told, address] : cases) {
    const std::string request = Concat("GET / HTTP/1.0\r\nX-Forwarded-For: ", told, "\r\n\r\n");
    EXPECT_EQ(RawClient(server.Address(), request, from).Answer(), Concat("200 ", address)) << from << " " << told;
  }
}

TEST(HttpServer, ListensAtPrivateAddressesOnly) {
  const auto complaint = [](const char* host) -> std::string {
    try {
      const HttpServer server({.host = host}, Echo);
      return "";
    } catch (const std::runtime_error& error) {
      return error.what();
    }
  };
  for (const char* const host : {"0.0.0.0", "::", "192.0.2.1", "172.32.0.1", "11.0.0.1", "2001:db8::1"})
    EXPECT_THAT(complaint(host), testing::HasSubstr("nginx.conf")) << host;
  // The server may listen at these private addresses, but this machine has none of them.
  for (const char* const host : {"10.255.255.254", "172.31.255.254", "192.168.255.254", "fd00::1"})
    EXPECT_THAT(complaint(host), StartsWith("Nothing can listen at ")) << host;
  EXPECT_EQ(complaint("::1"), "");
}

}  // namespace
