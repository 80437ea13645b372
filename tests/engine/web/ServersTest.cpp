#include <gmock/gmock.h>

#include <boost/asio.hpp>
#include <thread>

#include "engine/objects/Strings.h"
#include "engine/web/FakeWeb.h"
#include "engine/web/Web.h"
#include "tests/support/EngineTest.h"
#include "tools/server/ContentServer.h"

namespace {

enum class Way { Fake, Real, RealWithWorkers };

const std::string kAddress = "https://content.test/";
const std::string kBody(100'000, 'x');

// Runs each test with the fake web and with the real content server, which must behave alike.
class ServersTest : public EngineTest, public testing::WithParamInterface<Way> {
 protected:
  void SetUp() override {
    setup.workers = GetParam() == Way::RealWithWorkers;
    EngineTest::SetUp();
    files.Write("served/levels/a b.json", kBody);
    files.Write("served/empty", "");
    files.Write("secret", "secret");
    const std::filesystem::path folder = files.Path() / "served";
    std::filesystem::create_symlink(files.Path() / "secret", folder / "link");
    if (GetParam() == Way::Fake) {
      FakeWeb::Current().Serve(kAddress, folder);
    } else {
      FakeWeb::Current().Forward(kAddress, server.emplace(folder).Address());
    }
  }

  void Disturb(const std::string& pattern, Trouble trouble) {
    if (server) server->Disturb(pattern, trouble);
    if (!server) FakeWeb::Current().Disturb(pattern, trouble);
  }

  Request Answered(Request request) {
    while (!request.IsDone()) {
      if (setup.workers) std::this_thread::sleep_for(std::chrono::milliseconds(1));
      app->Step(0.001);
    }
    return request;
  }

  Request GetLevel(Web::Options options = {}) { return Answered(Web::Get(kAddress + "levels/a b.json", options)); }

  TempFolder files;
  std::optional<ContentServer> server;
};

TEST_P(ServersTest, FilesComeWithTheirSizes) {
  const Request whole = GetLevel();
  EXPECT_TRUE(whole.Bytes() == kBody) << whole.Error();
  EXPECT_EQ(whole.Header("content-type"), "application/json");
  const Request head = Answered(Web::Head(kAddress + "levels/a%20b.json?v=2", {.limit = 10}));
  EXPECT_TRUE(head.Succeeded() && head.Bytes().empty());
  EXPECT_EQ(head.Size(), kBody.size());
  EXPECT_TRUE(Answered(Web::Get(kAddress + "empty")).Succeeded());
  EXPECT_EQ(GetLevel({.limit = 99'999}).Result(), WebResult::Data);
}

TEST_P(ServersTest, NothingButTheFoldersFilesIsServed) {
  const std::pair<std::string, int> cases[] = {
      {"missing", 404}, {"levels", 404}, {"link", 403}, {"..%2fsecret", 403}, {"%2f" + files.Path().string(), 403}};
  for (const auto& [path, status] : cases) {
    const Request request = Answered(Web::Get(kAddress + path));
    EXPECT_EQ(request.Result(), WebResult::Protocol) << path;
    EXPECT_EQ(request.Status(), status) << path;
  }
}

TEST_P(ServersTest, EachSwitchSpoilsTheAnswerInItsOwnWay) {
  Disturb("other/*", {.refused = 500});
  Disturb("levels/*", {.refused = 503, .times = 1});
  EXPECT_EQ(GetLevel().Status(), 503);

  Disturb("*.json", {.broken = true, .times = 1});
  const Request broken = GetLevel();
  EXPECT_TRUE(broken.Succeeded() && broken.Bytes().size() == kBody.size() && broken.Bytes() != kBody);

  for (const bool noLength : {false, true}) {
    Disturb("*", {.cutOff = true, .noLength = noLength, .times = 1});
    const Request cut = GetLevel();
    EXPECT_EQ(cut.Result(), WebResult::Connection);
    EXPECT_TRUE(cut.Bytes().empty());
  }

  Disturb("*", {.slow = 0.05f, .noLength = true, .times = 1});
  const Request unsized = GetLevel();
  EXPECT_TRUE(unsized.Bytes() == kBody);
  EXPECT_EQ(unsized.Size(), std::nullopt);

  Disturb("*", {.slow = 60});
  EXPECT_EQ(GetLevel({.timeout = 0.05f}).Result(), WebResult::Connection);
}

using GameWithoutThreadsTest = EngineTest;

TEST_F(GameWithoutThreadsTest, OnlyForwardedAddressesReachTheNetwork) {
  TempFolder files;
  files.Write("level.json", kBody);
  const ContentServer server(files.Path());
  // This address also leads to the server on this machine, but the game does not recognise it as this machine. So only
  // the forwarding can let the request through.
  const std::string other = Strings::Replace(server.Address(), "127.0.0.1", "0.0.0.0");
  const auto get = [&] {
    const Request request = Web::Get(kAddress + "level.json");
    while (!request.IsDone()) Step();
    return request;
  };
  EXPECT_EQ(get().Result(), WebResult::Connection);
  FakeWeb::Current().Forward(kAddress, other);
  const Request forwarded = get();
  EXPECT_TRUE(forwarded.Bytes() == kBody) << forwarded.Error();
}

// Answers the first request on each connection. Then the connection stays open, but is dead, as after a phone's sleep.
class DyingServer {
 public:
  ~DyingServer() { shutdown(acceptor.native_handle(), SHUT_RDWR); }
  std::string Address() const { return Concat("http://127.0.0.1:", acceptor.local_endpoint().port(), "/"); }

 private:
  using Tcp = boost::asio::ip::tcp;

  void Serve() {
    constexpr std::string_view kAnswer = "HTTP/1.1 204 No Content\r\n\r\n";
    std::vector<Tcp::socket> clients;
    boost::system::error_code error;
    while (clients.push_back(acceptor.accept(error)), !error) {
      char request[4096];
      clients.back().read_some(boost::asio::buffer(request), error);
      clients.back().write_some(boost::asio::buffer(kAnswer), error);
    }
  }

  boost::asio::io_context context;
  Tcp::acceptor acceptor{context, {boost::asio::ip::address_v4::loopback(), 0}};
  std::jthread thread{[this] { Serve(); }};
};

TEST_F(GameWithoutThreadsTest, AfterASleepNoRequestWaitsForADeadConnection) {
  const DyingServer server;
  const auto get = [&] {
    const Request request = Web::Get(server.Address(), {.timeout = 1});
    while (!request.IsDone()) Step();
    return request.Succeeded();
  };
  EXPECT_TRUE(get());
  app->SetInBackground(true);
  app->SetInBackground(false);
  EXPECT_TRUE(get());
}

INSTANTIATE_TEST_SUITE_P(Ways, ServersTest, testing::Values(Way::Fake, Way::Real, Way::RealWithWorkers));

}  // namespace
