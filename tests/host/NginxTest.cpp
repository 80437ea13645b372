#include <curl/curl.h>
#include <gmock/gmock.h>
#include <poll.h>
#include <sys/resource.h>

#include <chrono>
#include <deque>

#include "engine/web/Certificates.h"
#include "engine/web/FakeWeb.h"
#include "engine/web/Web.h"
#include "game/core/app/GameSettings.h"
#include "tests/host/FarGames.h"
#include "tests/host/Front.h"
#include "tests/host/RawClient.h"
#include "tools/host/trial/TrialNginx.h"

// Tests the server behind nginx, as in public: what the game meets there, and what attackers can do.
namespace {

using enum CloudResult;
using testing::StartsWith;

const std::vector<std::string> kBehindNginx = {"--proxy", "127.0.0.1"};

// A TLS connection that sends any bytes, also invalid requests. `from` is one of this machine's addresses; nginx takes
// them for different clients.
class TlsClient {
 public:
  TlsClient(const std::string& address, const char* from) {
    curl_easy_setopt(easy.get(), CURLOPT_URL, address.c_str());
    curl_easy_setopt(easy.get(), CURLOPT_INTERFACE, from);
    curl_easy_setopt(easy.get(), CURLOPT_CONNECT_ONLY, 1L);
    TrustNamedCertificates(easy.get());
    EXPECT_EQ(curl_easy_perform(easy.get()), CURLE_OK);
  }

  void Send(std::string_view bytes) {
    CURLcode code = CURLE_OK;
    while (!bytes.empty() && (code == CURLE_OK || (code == CURLE_AGAIN && Await(POLLOUT)))) {
      size_t count = 0;
      code = curl_easy_send(easy.get(), bytes.data(), bytes.size(), &count);
      bytes.remove_prefix(count);
    }
  }
  // Returns the bytes that come next. Empty at the end of the connection, or if nothing has come for `milliseconds`.
  std::string Read(int milliseconds = 30'000) {
    std::string text(16 << 10, '\0');
    size_t count = 0;
    while (curl_easy_recv(easy.get(), text.data(), text.size(), &count) == CURLE_AGAIN && Await(POLLIN, milliseconds))
      continue;
    text.resize(count);
    return text;
  }

 private:
  bool Await(short what, int milliseconds = 30'000) {
    curl_socket_t socket = CURL_SOCKET_BAD;
    curl_easy_getinfo(easy.get(), CURLINFO_ACTIVESOCKET, &socket);
    pollfd state{socket, what, 0};
    return poll(&state, 1, milliseconds) > 0;
  }

  std::unique_ptr<CURL, void (*)(CURL*)> easy{curl_easy_init(), curl_easy_cleanup};
};

HostedDocuments::Options LineThrough(const std::string& address, const TrialServer& server, const char* player) {
  HostedDocuments::Options options = server.ConnectionOf(player);
  options.address = address;
  return options;
}

DocumentCommit SaveOf(const std::string& player, Fields fields) {
  return {
      .writes = {{WriteKind::Merge, Concat("UserGameProgressData/", player, "/Data/GlobalData"), std::move(fields)}},
      .user = player};
}

TEST(Nginx, AGameSignsInSavesAndLoadsFilesThroughIt) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db", kBehindNginx);
  const TrialNginx nginx({server.Address()});
  Play({.data = Player().Level(12), .adjust = FarGames::ConnectTo(nginx.Address())}, [&](Game& game) {
    game.Web().Forward(GameSettings::Get().contentAddress, nginx.Address());
    GameSteps::GoHome(game);
    SignIn::As(game);
    const Request picture = Web::Get(GameSettings::Get().contentAddress + "games/bakery.svg");
    game.Until("the file has come", [&] { return picture.IsDone(); });
    EXPECT_THAT(picture.Text(), testing::HasSubstr("<svg"));
  });
  const auto save = server.OpenDatabase()->Read(DocumentSelection::Of("UserGameProgressData/1/Data/GlobalData"), {});
  EXPECT_EQ(save.documents.at(0)["Level"], 12);
}

TEST(Nginx, CrowdAtOneAddressDoesNotSlowOthers) {
  constexpr const char* kCrowd = "127.0.0.2";
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db", kBehindNginx);
  const TrialNginx nginx({server.Address()});
  ASSERT_EQ(server.Enrol("7"), Done);
  HostedDocuments ann(LineThrough(nginx.Address(), server, "7"));
  int level = 0;
  const auto play = [&] {
    for (int i = 0; i < 5; ++i) EXPECT_EQ(ann.Commit(SaveOf("7", {{"Level", ++level}})), Done);
  };

  // Each connection needs several file descriptors, and a process may usually open only 1,024.
  rlimit files{};
  getrlimit(RLIMIT_NOFILE, &files);
  files.rlim_cur = files.rlim_max;
  setrlimit(RLIMIT_NOFILE, &files);
  // These clients never finish their requests.
  std::deque<TlsClient> slow;
  std::string refusal;
  auto heard = std::chrono::steady_clock::now();
  while (slow.size() < 600 && refusal.empty()) {
    slow.emplace_back(nginx.Address(), kCrowd).Send("POST /x HTTP/1.1\r\nHost: x\r\nContent-Length: 9999\r\n\r\n{");
    if (slow.size() > 500) refusal = slow.back().Read(200);
    // Send a byte every 2 seconds. Otherwise nginx closes the connections after 10 seconds.
    if (std::chrono::steady_clock::now() - heard < std::chrono::seconds(2)) continue;
    std::ranges::for_each(slow, [](TlsClient& client) { client.Send(" "); });
    heard = std::chrono::steady_clock::now();
  }
  EXPECT_THAT(refusal, StartsWith("HTTP/1.1 429 "));
  play();
  slow.clear();

  const std::string many = Strings::Replace(std::string(500, '.'), ".", "GET /x HTTP/1.1\r\nHost: x\r\n\r\n") +
                           "GET /x HTTP/1.1\r\nHost: x\r\nConnection: close\r\n\r\n";
  std::atomic<bool> isRefused = false;
  std::vector<std::jthread> crowd;
  for (int i = 0; i < 8; ++i) {
    crowd.emplace_back([&] {
      for (int round = 0; round < 100 && !isRefused; ++round) {
        TlsClient client(nginx.Address(), kCrowd);
        client.Send(many);
        for (std::string answers = client.Read(); !answers.empty(); answers = client.Read())
          if (answers.find("HTTP/1.1 429 ") != answers.npos) isRefused = true;
      }
    });
  }
  play();
  crowd.clear();
  EXPECT_TRUE(isRefused);
  play();
}

TEST(Nginx, LongSavesAndSignInsAreLimitedPerAddress) {
  constexpr const char* kCrowd = "127.0.0.2";
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db", kBehindNginx);
  const TrialNginx nginx({server.Address()});
  // The requests of these clients never end.
  std::deque<TlsClient> clients;
  const auto begin = [&](const char* path, const char* length, const char* from = kCrowd) -> TlsClient& {
    clients.emplace_back(nginx.Address(), from)
        .Send(Concat("POST /", path, " HTTP/1.1\r\nHost: x\r\n", length, "\r\n\r\n9\r\n{"));
    return clients.back();
  };
  const auto isHeard = [](TlsClient& client) { return client.Read(100).empty(); };
  for (int i = 0; i < 5; ++i) {
    EXPECT_TRUE(isHeard(begin("documents/commit", "Content-Length: 300000")));
    EXPECT_TRUE(isHeard(begin("documents/commit", "Transfer-Encoding: chunked")));
  }
  EXPECT_THAT(begin("documents/commit", "Content-Length: 10000").Read(), StartsWith("HTTP/1.1 429 "));
  EXPECT_TRUE(isHeard(begin("documents/commit", "Content-Length: 10000", "127.0.0.3")));
  EXPECT_TRUE(isHeard(begin("documents/commit", "Content-Length: 9999")));
  for (int i = 0; i < 19; ++i) begin("accounts/sign-in", "Content-Length: 99");
  EXPECT_TRUE(isHeard(begin("accounts/sign-in", "Content-Length: 99")));
  EXPECT_THAT(begin("accounts/sign-in", "Content-Length: 99").Read(), StartsWith("HTTP/1.1 429 "));
  EXPECT_TRUE(isHeard(begin("accounts/sign-in", "Content-Length: 99", "127.0.0.3")));
}

TEST(Nginx, ManyDownloadsAtOnceKeepNobodyBehindTheirAddressOut) {
  constexpr const char* kFamily = "127.0.0.2";
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db", kBehindNginx);
  const TrialNginx nginx({server.Address()});
  const auto begin = [&](const char* line, const char* length = "") {
    auto client = std::make_unique<TlsClient>(nginx.Address(), kFamily);
    client->Send(Concat(line, " HTTP/1.1\r\nHost: x\r\n", length, "\r\n"));
    return client;
  };
  // Nobody reads these downloads to the end, so all 30 stay open.
  std::vector<std::unique_ptr<TlsClient>> downloads;
  for (int i = 0; i < 30; ++i) {
    downloads.push_back(begin("GET /tandrel/tilvessa/android/makeoverepisode4"));
    EXPECT_THAT(downloads.back()->Read(), StartsWith("HTTP/1.1 200 ")) << i;
  }
  for (const char* const line : {"POST /documents/commit", "POST /accounts/sign-in"})
    EXPECT_THAT(begin(line, "Content-Length: 2\r\n\r\n{}")->Read(), testing::Not(StartsWith("HTTP/1.1 429 "))) << line;
}

// Somebody who watches a player's connection sees the length of each answer. If it depended on what two private chats
// have in common, a friend could guess in their own chat what the player writes to others.
TEST(Nginx, TheLengthOfAnAnswerDoesNotTellWhetherTwoChatsAreAlike) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db", kBehindNginx);
  const TrialNginx nginx({server.Address()});
  ASSERT_EQ(server.Enrol("7"), Done);
  const std::unique_ptr<DocumentStore> store = server.OpenDatabase();
  constexpr size_t kLength = 3200;
  const auto chatWith = [](const char* word) {
    std::string text;
    for (int i = 0; text.size() < kLength; ++i) text += Crypto::Hex(Crypto::Sha256(Concat(word, i)));
    return text;
  };
  const auto lengthOfAnswer = [&](const char* guess, const char* encodings) {
    std::string questions;
    for (const auto& [chat, word] : {std::pair("1", guess), {"2", "secret"}}) {
      const std::string path = Concat("UserGameFriendshipDataBase/", chat);
      const Fields fields = {{"friendIds", FieldValue::List({"7", "8"})}, {"UserGameFriendShipData", chatWith(word)}};
      EXPECT_EQ(store->Commit({.writes = {{WriteKind::Set, path, fields}}}), Done);
      questions += Concat(questions.empty() ? "" : ",", R"({"place":")", path, "\"}");
    }
    const std::string headers =
        Concat(With(server.SessionTokenOf("7", INT64_MAX), "7"), "Host: x\r\nAccept-Encoding: ", encodings, "\r\n");
    TlsClient client(nginx.Address(), "127.0.0.1");
    client.Send(Post("news", Concat(R"({"questions":[)", questions, "]}"), headers));
    size_t length = 0;
    for (std::string piece = client.Read(); !piece.empty(); piece = client.Read()) length += piece.size();
    return double(length);
  };
  for (const char* const encodings : {"gzip, zstd", "gzip"})
    EXPECT_NEAR(lengthOfAnswer("secret", encodings), lengthOfAnswer("other", encodings), 0.05 * kLength) << encodings;
  // Random hexadecimal digits can be compressed to half their length.
  EXPECT_LT(lengthOfAnswer("other", "gzip, zstd"), 1.5 * kLength);
  EXPECT_GT(lengthOfAnswer("other", "gzip"), 2 * kLength);
}

// A game whose request gets no answer opens another connection. That soon leads to a server that answers, and all later
// requests go there too.
TEST(Nginx, AGameLeavesAServerThatHangs) {
  const TempFolder folder;
  const std::string database = folder.Path() / "documents.db";
  const TrialServer servers[] = {TrialServer(database, kBehindNginx), TrialServer(database, kBehindNginx)};
  const TrialNginx nginx({servers[0].Address(), servers[1].Address()});
  ServerConnection line(nginx.Address());
  const auto isAnsweredWithin = [&](double seconds) { return line.Post("time", "{}", {}, seconds).status == 200; };
  servers[0].Hang();
  for (int tries = 0; !isAnsweredWithin(0.3); ++tries) ASSERT_LT(tries, 20);
  for (int i = 0; i < 10; ++i) ASSERT_TRUE(isAnsweredWithin(5));
}

// nginx answers some requests itself, with an HTML page that doesn't say when to try again. The game must still repeat
// its save.
TEST(Nginx, SavesSurviveItsOwnErrorPages) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db", kBehindNginx);
  ASSERT_EQ(server.Enrol("7"), Done);
  Front front(server);
  HostedDocuments ann(LineThrough(front.Address(), server, "7"));
  int64_t count = 0;
  for (const int status : {429, 502, 503, 504}) {
    front.RefuseNext(2, {status, "<html>", "text/html"});
    EXPECT_EQ(ann.Commit(SaveOf("7", {{"Level", FieldValue::Increment(1)}})), Done) << status;
    ++count;
  }
  EXPECT_EQ(ann.Read({"UserGameProgressData/7/Data"}, "7").documents.at(0)["Level"], count);

  // A filter or a hotel's network can answer instead of the server. The game must then behave as if it were offline.
  const HttpServer page({}, [](const HttpRequest&, const HttpServer::Reply& reply) { reply({403, "<html>"}); });
  HostedDocuments inAHotel(LineThrough(page.Address(), server, "7"));
  EXPECT_EQ(inAHotel.Commit(SaveOf("7", {{"Level", 9}})), Offline);
  EXPECT_EQ(inAHotel.Read({"UserGameProgressData/7/Data"}, "7").result, Offline);

  const TrialNginx nginx({server.Address()});
  HostedDocuments line(LineThrough(nginx.Address(), server, "7"));
  EXPECT_EQ(line.Commit(SaveOf("7", {{"GivenOnce", std::string(5 << 20, 'x')}})), Refused);
  EXPECT_EQ(line.Commit(SaveOf("7", {{"Level", 9}})), Done);
  // nginx must not log requests that are too large. Otherwise anybody could fill the disk with such lines.
  EXPECT_THAT(nginx.Log(), testing::Not(testing::HasSubstr("too large body")));
}

}  // namespace
