#include <gmock/gmock.h>

#include <fstream>
#include <thread>

#include "engine/cloud/DocumentWire.h"
#include "tests/host/Front.h"
#include "tests/host/RawClient.h"
#include "tools/host/trial/TrialHosts.h"

namespace {

using namespace std::chrono_literals;
using enum CloudResult;

constexpr char kRules[] = R"({
  "talks/{id}": { "read": "this:friends", "write": "this:friends" },
  "scores/{id}": { "asks": ["score down 100"], "write": "anyone" } })";

// Follows the changes of a collection as the game's own listeners do. It compares versions, so a document that is sent
// twice counts only once.
class Follower {
 public:
  Follower(const TrialServer& server, DocumentSelection selection)
      : selection(std::move(selection)), line(server.ConnectionOf("")) {}

  void Look() {
    isStale |= !line.TakeChanged({selection.Place()}).empty();
    if (!isStale) return;
    const DocumentNews news = line.ReadNews(selection, "", cursor);
    if (!news.IsFound()) return;
    isStale = false;
    cursor = news.cursor;
    for (const Document& document : news.fitting) {
      if (std::exchange(versions[document.path], document.version) != document.version) ++heard[document.Id()];
    }
  }

  bool LookUntil(size_t count) {
    for (const auto limit = std::chrono::steady_clock::now() + 60s; heard.size() < count; Look()) {
      if (std::chrono::steady_clock::now() > limit) return false;
      std::this_thread::sleep_for(2ms);
    }
    return true;
  }

  std::map<std::string, int> heard;

 private:
  const DocumentSelection selection;
  std::string cursor;
  std::map<std::string, int64_t> versions;
  bool isStale = true;
  HostedDocuments line;
};

// Two servers that share one database: PostgreSQL or a file.
class FollowersTest : public testing::TestWithParam<bool> {
 protected:
  std::string Database() const { return postgres ? postgres->Address() : (folder.Path() / "documents.db").string(); }
  std::vector<std::string> Words() const {
    const std::string rules = folder.Path() / "rules.json";
    std::ofstream(rules) << kRules;
    return {"--rules", rules};
  }
  void Say(int number) {
    const DocumentWrite line{WriteKind::Create, Concat("chat/", number), {{"number", number}}};
    ASSERT_EQ(writer.Commit({.writes = {line}, .user = ""}), Done);
  }

  const TempFolder folder;
  const std::optional<TrialPostgres> postgres = GetParam() ? std::optional<TrialPostgres>(std::in_place) : std::nullopt;
  const TrialServer servers[2] = {TrialServer(Database(), Words()), TrialServer(Database(), Words())};
  HostedDocuments writer{servers[0].ConnectionOf("")};
};

INSTANTIATE_TEST_SUITE_P(Server, FollowersTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "OnPostgres" : "OnAFile"; });

TEST_P(FollowersTest, EachHearsEachChangeOnceWhoeverComesGoesOrLags) {
  constexpr int kLines = 90;
  std::deque<Follower> crowd;
  for (int i = 0; i < 6; ++i) crowd.emplace_back(servers[i % 2], DocumentSelection{"chat"});
  Follower late(servers[1], {.collection = "chat", .filters = {{"number", Is::AtLeast, kLines / 3}}});
  Follower slow(servers[0], {"chat"});
  slow.Look();
  std::optional<Follower> leaving(std::in_place, servers[0], DocumentSelection{"chat"});

  std::vector<std::jthread> threads;
  for (Follower& follower : crowd) threads.emplace_back([&] { EXPECT_TRUE(follower.LookUntil(kLines)); });
  for (int i = 0; i < kLines; ++i) {
    Say(i);
    if (i < kLines / 3) leaving->Look();
    if (i == kLines / 3) leaving.reset();
    if (i == kLines / 2) threads.emplace_back([&] { EXPECT_TRUE(late.LookUntil(kLines - kLines / 3)); });
  }
  threads.clear();
  EXPECT_TRUE(slow.LookUntil(kLines));

  std::map<std::string, int> once;
  for (int i = 0; i < kLines; ++i) once[Concat(i)] = 1;
  for (const Follower& follower : crowd) EXPECT_EQ(follower.heard, once);
  EXPECT_EQ(slow.heard, once);
  for (int i = 0; i < kLines / 3; ++i) once.erase(Concat(i));
  EXPECT_EQ(late.heard, once);
}

// Each change is sent to everybody who follows the collection. So the server collects frequent changes, and reports
// many at once.
TEST_P(FollowersTest, FrequentChangesAreBatchedWithoutLoss) {
  const auto ask = [&](std::string_view path, const std::string& body) {
    return Json::Parse(RawClient(servers[0].Address(), Post(path, body, With(servers[0].SessionTokenOf("", INT64_MAX))))
                           .Answer()
                           .substr(4));
  };
  std::string told = ask("changes", R"({"places": ["chat"]})")["cursor"].Text();
  std::string read = ask("news", R"({"place": "chat"})")["cursor"].Text();
  const auto start = std::chrono::steady_clock::now();
  std::chrono::steady_clock::duration talk{};
  std::jthread crowd([&] {
    for (int i = 0; i < 400; ++i) Say(i);
    talk = std::chrono::steady_clock::now() - start;
  });
  int tellings = 0;
  std::set<std::string> heard;
  for (const auto limit = std::chrono::steady_clock::now() + 60s;
       heard.size() < 400 && std::chrono::steady_clock::now() < limit; ++tellings) {
    told = ask("changes", Concat(R"({"wait": true, "places": ["chat"], "cursor": ")", told, "\"}"))["cursor"].Text();
    const Json::Node news =
        ask("news", Concat(R"({"place": "chat", "seen": ")", told, R"(", "cursor": ")", read, "\"}"));
    read = news["cursor"].Text();
    for (const Json::Node& document : news["documents"]) heard.insert(document[0].Text());
  }
  EXPECT_EQ(heard.size(), 400u);
  crowd.join();
  // On a slow machine, which writes fewer than 100 lines a second, the changes are less frequent. Then the server may
  // report them more often.
  if (talk < 4s) EXPECT_LT(tellings, 15);
}

// All players follow the rankings, and change them all the time.
TEST_P(FollowersTest, ARankingIsReportedSeldomOrTogetherWithSomethingElse) {
  std::deque<HostedDocuments> others;
  for (int i = 0; i < 8; ++i) others.emplace_back(servers[0].ConnectionOf("")).TakeChanged({"scores"});
  HostedDocuments line(servers[0].ConnectionOf(""));
  const auto hear = [&](std::chrono::milliseconds wait) {
    std::vector<std::string> heard;
    for (const auto limit = std::chrono::steady_clock::now() + wait;
         heard.empty() && std::chrono::steady_clock::now() < limit; std::this_thread::sleep_for(2ms))
      heard = line.TakeChanged({"chat", "scores"});
    return heard;
  };
  const auto score = [&](int points) {
    EXPECT_EQ(writer.Commit({.writes = {{WriteKind::Merge, "scores/1", {{"score", points}}}}, .user = ""}), Done);
  };
  hear(10s);
  EXPECT_THAT(hear(500ms), testing::IsEmpty());
  score(1);
  EXPECT_THAT(hear(10s), testing::ElementsAre("scores"));
  score(2);
  EXPECT_THAT(hear(500ms), testing::IsEmpty());
  Say(1);
  EXPECT_THAT(hear(10s), testing::ElementsAre("chat", "scores"));
}

// Behind a load balancer, each request of a player can reach another server.
TEST_P(FollowersTest, WhoIsToldByOneServerFindsTheChangeAtTheOther) {
  const auto ask = [&](int server, std::string_view path, const std::string& body) {
    const std::string pass = With(servers[server].SessionTokenOf("", INT64_MAX));
    const std::string answer = RawClient(servers[server].Address(), Post(path, body, pass)).Answer();
    EXPECT_TRUE(answer.starts_with("200 ")) << answer;
    return Json::Parse(answer.substr(4));
  };
  std::string told = ask(0, "changes", R"({"places": ["chat"]})")["cursor"].Text();
  std::string read = ask(1, "news", R"({"place": "chat"})")["cursor"].Text();
  for (int i = 0; i < 40; ++i) {
    Say(i);
    told = ask(0, "changes", Concat(R"({"wait": true, "places": ["chat"], "cursor": ")", told, "\"}"))["cursor"].Text();
    const Json::Node news =
        ask(1, "news", Concat(R"({"place": "chat", "seen": ")", told, R"(", "cursor": ")", read, "\"}"));
    read = news["cursor"].Text();
    const auto isNew = [&](const Json::Node& document) { return document[0].Text() == Concat("chat/", i); };
    ASSERT_TRUE(std::ranges::any_of(news["documents"], isNew)) << "line " << i;
  }
}

// A player with many friends follows a place for each of them. The game sends this long list only to a server that
// doesn't know it yet.
TEST_P(FollowersTest, ALongListOfPlacesIsSentOnceToEachServer) {
  Front front(servers[0]);
  HostedDocuments::Options options = servers[0].ConnectionOf("");
  options.address = front.Address();
  // With this, each call of TakeChanged asks the server once.
  options.waitsAside = false;
  HostedDocuments line(options);
  std::vector<std::string> places;
  for (int i = 0; i < 200; ++i) places.push_back(Concat("friends/", i));
  const size_t whole = 200 * places.front().size();
  const auto hear = [&](const std::string& place) {
    EXPECT_EQ(writer.Commit({.writes = {{WriteKind::Merge, place, {{"n", FieldValue::Increment(1)}}}}, .user = ""}),
              Done);
    front.TakeBytes();
    return line.TakeChanged(places);
  };
  const auto isHeard = [](const std::string& place) { return testing::ElementsAre(place); };

  line.TakeChanged(places);
  EXPECT_GT(front.TakeBytes(), whole);
  EXPECT_THAT(hear("friends/7"), isHeard("friends/7"));
  EXPECT_LT(front.TakeBytes(), whole / 5);

  places.front() = "friends/new";
  EXPECT_THAT(line.TakeChanged(places), isHeard("friends/new"));
  EXPECT_THAT(hear("friends/new"), isHeard("friends/new"));
  EXPECT_THAT(hear("friends/0"), testing::IsEmpty());
  EXPECT_LT(front.TakeBytes(), whole / 5);

  for (const TrialServer* const server : {&servers[1], &servers[0]}) {
    front.LeadTo(*server);
    EXPECT_THAT(hear("friends/7"), isHeard("friends/7"));
    EXPECT_GT(front.TakeBytes(), whole);
  }
  for (const TrialServer* const server : {&servers[1], &servers[0]}) {
    front.LeadTo(*server);
    EXPECT_THAT(hear("friends/new"), isHeard("friends/new"));
    EXPECT_LT(front.TakeBytes(), whole / 5);
  }
}

// When a game starts, its list of places grows several times within a second. Each time it breaks off its request and
// sends another one.
TEST_P(FollowersTest, WhoseLongListGrowsQuicklyHearsOfChangesAtOnce) {
  HostedDocuments line(servers[0].ConnectionOf(""));
  std::vector<std::string> places = {"chat"};
  for (int i = 0; i < 250; ++i) places.push_back(Concat("friends/", i));
  const auto hears = [&](std::chrono::milliseconds wait) {
    for (const auto limit = std::chrono::steady_clock::now() + wait; std::chrono::steady_clock::now() < limit;) {
      if (std::ranges::count(line.TakeChanged(places), "chat") > 0) return true;
      std::this_thread::sleep_for(2ms);
    }
    return false;
  };
  EXPECT_TRUE(hears(10s));
  for (int i = 0; i < 5; ++i) {
    places.push_back(Concat("teams/", i));
    EXPECT_FALSE(hears(100ms));
  }
  Say(1);
  EXPECT_TRUE(hears(10s));
}

TEST_P(FollowersTest, PrivateChangesAreNotSentToStrangers) {
  ASSERT_EQ(servers[0].Enrol("7"), Done);
  ASSERT_EQ(servers[0].Enrol("8"), Done);
  HostedDocuments ann(servers[0].ConnectionOf("7"));
  HostedDocuments eve(servers[0].ConnectionOf("8"));
  const DocumentSelection talk = DocumentSelection::Of("talks/1");
  const auto say = [&](const char* text) {
    const Fields fields = {{"friends", FieldValue::List({"7"})}, {"text", text}};
    return ann.Commit({.writes = {{WriteKind::Merge, "talks/1", fields}}, .user = "7"});
  };
  ASSERT_EQ(say("Hello"), Done);
  ann.TakeChanged({"talks/1"});
  eve.TakeChanged({"talks/1"});
  const std::string cursor = ann.ReadNews(talk, "7", "").cursor;
  ASSERT_EQ(say("Listen"), Done);
  EXPECT_EQ(ann.ReadNews(talk, "7", cursor).fitting.front()["text"], "Listen");
  EXPECT_EQ(eve.ReadNews(talk, "8", cursor).result, Refused);
  EXPECT_EQ(eve.ReadNews(talk, "7", cursor).result, Refused);
}

}  // namespace
