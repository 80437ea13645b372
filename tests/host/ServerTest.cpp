#include <gmock/gmock.h>
#include <poll.h>

#include <boost/asio.hpp>
#include <fstream>
#include <thread>

#include "engine/cloud/DocumentWire.h"
#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/ServerConnection.h"
#include "engine/cloud/SignedToken.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/TeamDeeds.h"
#include "tests/host/RawClient.h"
#include "tools/host/DocumentServer.h"
#include "tools/host/PostgresDocuments.h"
#include "tools/host/trial/TrialHosts.h"
#include "tools/host/trial/TrialNginx.h"

namespace {

using namespace std::chrono_literals;
using enum CloudResult;
using testing::HasSubstr;
using testing::MatchesRegex;

DocumentCommit Merging(const std::string& user, const std::string& path, Fields fields) {
  return {.writes = {{WriteKind::Merge, path, std::move(fields)}}, .user = user};
}

FieldValue ContentOf(Documents& line, const std::string& path, const std::string& user = {}) {
  const DocumentList found = line.Read(DocumentSelection::Of(path), user);
  return found.documents.empty() ? FieldValue() : found.documents.front().content;
}

// Writes rules that allow everything, for tests that are not about rules. Returns the file's name, for `--rules`.
std::string OpenToAll(const TempFolder& folder) {
  const std::string file = folder.Path() / "rules.json";
  std::ofstream(file) << "{}";
  return file;
}

template <class F>
bool Eventually(F holds) {
  for (const auto limit = std::chrono::steady_clock::now() + 60s; !holds(); std::this_thread::sleep_for(5ms)) {
    if (std::chrono::steady_clock::now() > limit) return false;
  }
  return true;
}

TEST(Server, RefusesWhatIsHostileWithAStatusAndASentenceAndServesOn) {
  const TrialPostgres postgres;
  const TrialServer server(postgres.Address());
  HostedDocuments ann(server.ConnectionOf("7"));
  ASSERT_EQ(server.Enrol("7"), Done);
  const std::string copy = "UserGameProgressData/7/Data/GlobalData";
  ASSERT_EQ(ann.Commit(Merging("7", copy, {{"Level", 9}})), Done);
  HostedDocuments bob(server.ConnectionOf("8"));
  ASSERT_EQ(server.Enrol("8"), Done);

  const auto as = [](std::string_view player, const std::string& pass) { return With(pass, player); };
  const std::string bobsPass = server.ConnectionOf("8").sessionTokenFor("8", false);
  const std::string bob8 = as("8", bobsPass);
  const std::vector<std::string> annsMarks = {SignedToken::MarkOf("device of 7")};
  const std::string readCopy = Concat(R"({"place": ")", copy, R"("})");
  DocumentWrite wide{WriteKind::Merge, copy};
  for (int i = 0; i <= 20'000; ++i) wide.fields[Concat(i)] = FieldValue::DeleteField();
  const std::string many = Strings::Replace(std::string(50'000, '0'), "0", "0,");
  const std::pair<std::string, const char*> cases[] = {
      {Post("commit", DocumentWire::Write(DocumentCommit{{wide}}).ToText(), bob8), "400"},
      {Post("read", readCopy, as("8", bobsPass)), "403"},
      {Post("read", readCopy, as("7", bobsPass)), "403"},
      {Post("news", R"({"place": "UserGameProgressData/7/Data"})", bob8), "403"},
      {Post("commit", Concat(R"({"writes": [["Delete", ")", copy, R"(", {}]]})"), as("8", bobsPass)), "403"},
      {Post("commit", R"({"writes": [["Merge", "UniqueIDPlatformRoot/7", {"Apple": "device of 8"}]]})",
            as("7", bobsPass)),
       "403"},
      {Post("commit",
            R"({"writes": [["Set", "UniqueIDPlatformRoot/0", {"Apple": ["device of 7"], "Device": "device of 8"}]]})",
            as("8", bobsPass)),
       "403"},
      {Post("news", R"({"place": "UniqueIDPlatformRoot", "where": [["Device", "Above", "d"]]})", bob8), "403"},
      {Post("read", R"({"place": "UniqueIDPlatformRoot", "order": [["Device", "Up"]], "limit": 1})", bob8), "403"},
      {Post("read", R"({"place": "UniqueIDPlatformRoot", "where": [["Device", "Unequal", "d"]]})", bob8), "403"},
      {Post("commit", R"({"writes": [["Delete", "AssetBundle/MapBundle", {}]]})", as("8", bobsPass)), "403"},
      {Post("commit",
            DocumentWire::Write(DocumentCommit{std::vector(21, DocumentWrite{WriteKind::Merge, "a/b"})}).ToText(),
            bob8),
       "400"},
      {Post("read", readCopy, as("7", SignedToken::MakeSessionToken("a guess", annsMarks, INT64_MAX))), "401"},
      {Post("read", readCopy, as("7", server.SessionTokenOf("7", SignedToken::RealNow()))), "401"},
      {Post("read", R"({"place": "Server/accounts/Keys/signing"})", as("8", bobsPass)), "403"},
      {Post("changes", R"({"places": ["Server/accounts/Devices"]})", bob8), "403"},
      {Post("commit", R"({"writes": [["Merge", "Server/accounts/Keys/signing", {"secret": "mine"}]]})", bob8), "403"},
      {Post("commit", R"({"writes": [["Set", "UniqueIDPlatformRoot/90000001", {"Device": "device of 8"}]]})",
            as("8", bobsPass)),
       "403"},
      {Post("read", R"({"place": "UserGameProgressData/8/../7"})"), "400"},
      {"GET /bundles/%2e%2e/../../README.md HTTP/1.0\r\n\r\n", "403"},
      {Post("read", R"({"place": "a", "where": [["x'); DROP TABLE documents; --", "Equal", 1]]})", bob8), "400"},
      {Post("commit", R"({"writes": [["Set", "a/b", {"x'); DROP TABLE documents; --": 1}]]})", bob8), "403"},
      {Post("commit", std::string(100 << 20, ' ')), "413"},
      {Post("commit", "<html>", bob8), "400"},
      {Post("commit", Concat(R"({/*"*/ "writes": [], "more": [)", many, "0]}"), bob8), "400"},
      {Post("commit", Concat(R"({"writes": [], "more": [)", many, "0]}"), bob8), "400"},
      {Post("commit", std::string(100'000, '[')), "413"},
      {Post("commit", std::string(5'000, '[')), "401"},
      {Post("commit", std::string(100'000, '['), bob8), "400"},
      {Post("commit", R"({"writes": [["Explode", "a/b", {}]]})", bob8), "400"},
      {Post("commit", R"({"writes": [["Create", "UserGameProgressData/7/Data/GlobalData", {}]]})", bob8), "403"},
      {Post("commit", R"({"writes": [["Update", "UserGameProgressData/7/Data/MapData", {}]]})", bob8), "403"},
      {Post("commit", Concat(R"({"writes": [], "expected": {")", copy, R"(": 0}})"), bob8), "403"},
      {"\x16\x03\x01 rubbish\r\n\r\n", "400"},
  };
  for (const auto& [request, status] : cases) {
    EXPECT_THAT(RawClient(server.Address(), request).Answer(), MatchesRegex(Concat(status, " [A-Z].*\\.\n")))
        << request.substr(0, 200);
  }
  // The server checks each question of a list, and doesn't answer a list without end in one go.
  const auto ask = [&](const std::string& questions) {
    return RawClient(server.Address(), Post("news", Concat(R"({"questions": [)", questions, "]}"), bob8)).Answer();
  };
  for (const std::string& question : {readCopy, std::string(R"({"place": "UniqueIDPlatformRoot"})"),
                                      std::string(R"({"place": "Server/accounts/Keys"})")})
    EXPECT_EQ(ask(question), R"(200 {"answers":[403]})") << question;
  const std::string endless =
      ask(Strings::Replace(std::string(1000, '.'), ".", R"({"place": "UserGameProgressData/8/Data"},)") + "0");
  EXPECT_THAT(Json::Parse(endless.substr(4))["answers"].Size(), testing::AllOf(testing::Ge(1u), testing::Lt(1000u)));

  // Nobody can follow the server's own documents, or refer to another device's list of places.
  const auto follow = [&](const std::string& question, const std::string& headers) {
    return RawClient(server.Address(), Post("changes", question, headers)).Answer();
  };
  const std::string list = Json::Parse(follow(R"({"places": ["a"]})", bob8).substr(4))["list"].Text();
  const std::string more = Concat(R"({"list": ")", list, R"(", "differing": ["Server/accounts/Devices"]})");
  EXPECT_THAT(follow(more, bob8), testing::StartsWith("403 "));
  EXPECT_THAT(follow(more, With(server.SessionTokenOf("7", INT64_MAX))), testing::StartsWith("400 "));

  EXPECT_EQ(ContentOf(ann, copy, "7")["Level"], 9);
  EXPECT_TRUE(ContentOf(bob, "UniqueIDPlatformRoot/7", "8").IsNull());
  EXPECT_THAT(RawClient(server.Address(), "GET /games/bakery.svg HTTP/1.0\r\n\r\n").Answer(), HasSubstr("<svg"));

  EXPECT_EQ(ann.Commit({.writes = {{WriteKind::Delete, "UniqueIDPlatformRoot/7"}}, .user = "7"}), Done);
  EXPECT_EQ(bob.Commit(Merging("7", "UniqueIDPlatformRoot/7", {{"Device", "device of 8"}})), Refused);
  EXPECT_EQ(bob.Read(DocumentSelection::Of(copy), "7").result, Refused);
}

// The server must refuse these commits before it locks anything in the database. Otherwise all other players would wait
// for them.
TEST(Server, WhatIsTooLongIsRefusedBeforeAnythingIsHeldForIt) {
  const TempFolder folder;
  const std::string file = folder.Path() / "documents.db";
  const TrialServer server(file);
  ASSERT_EQ(server.Enrol("7"), Done);
  HostedDocuments ann(server.ConnectionOf("7"));
  ASSERT_EQ(ann.Commit(Merging("7", DeedPaths::Player("7"), {{"DisplayName", "Ann"}})), Done);
  const std::string copy = "UserGameProgressData/7/Data/";
  Fields events;
  for (int i = 0; i < 10; ++i) events[Concat("GameOtherStringDataPrefixLiveEvent_", i)] = std::string(30'000, 'x');
  const std::vector<FieldValue> accounts(10'000, "account of 7");
  const std::pair<std::string, Fields> cases[] = {
      {copy + "GlobalData", {{"GivenOnce", std::string(60'001, 'x')}}},
      {copy + "GameOtherStringData", events},
      {"UniqueIDPlatformRoot/7", {{"Goolge", FieldValue::List(accounts)}}},
  };
  DeedCall found =
      TeamDeeds::Create("8", {{"TeamName", "Mine"}, {"TeamDESC", std::string(100'000, 'x')}, {"TeamType", "Public"}});
  found.player = "7";

  const auto expectRefusals = [&] {
    for (const auto& [path, fields] : cases) EXPECT_EQ(ann.Commit(Merging("7", path, fields)), Refused) << path;
    EXPECT_EQ(ann.Perform(found).result, Refused);
  };
  // At their first request, the server's threads write to the database. So send some requests before the test locks it.
  expectRefusals();
  // From now on, only this transaction can write to the database.
  Sqlite database(file, Sqlite::Access::Shared);
  const Sqlite::Transaction transaction(database);
  expectRefusals();
}

// While a phone sleeps, its session token expires, and the game doesn't know. The server takes only short requests with
// such a token.
TEST(Server, LongRequestsAfterASleepGetANewSessionToken) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  ASSERT_EQ(server.Enrol("7"), Done);
  HostedDocuments::Options options = server.ConnectionOf("7");
  options.waitsAside = false;
  options.sessionTokenFor = [&](const std::string&, bool isNew) {
    return server.SessionTokenOf("7", SignedToken::RealNow() + (isNew ? 600 : 0));
  };
  HostedDocuments ann(options);
  const Fields save = {{"GivenOnce", std::string(10'000, 'x')}};
  EXPECT_EQ(ann.Commit(Merging("7", "UserGameProgressData/7/Data/GlobalData", save)), Done);
  std::vector<std::string> places;
  for (int i = 0; i < 300; ++i) places.push_back(Concat("UserGameFriendshipDataBase/", i));
  ann.TakeChanged(places);
  EXPECT_EQ(ann.TakeChanged(places).size(), places.size());
}

TEST(Server, ManyWideCommitsDoNotUseUpTheDatabasesLocks) {
  const TrialPostgres postgres;
  const TempFolder folder;
  const TrialServer server(postgres.Address(), {"--rules", OpenToAll(folder)});
  const auto passOf = [&](int player) { return With(server.SessionTokenOf(Concat(player), INT64_MAX)); };
  // This lock keeps both of the server's threads for commits waiting. Meanwhile the other commits pile up.
  Postgres slow(postgres.Address());
  slow.Connect();
  slow.Ask("SELECT pg_advisory_lock(hashtextextended('a/first', 0))");
  std::deque<RawClient> clients;
  for (int i = 0; i < 60; ++i) {
    DocumentCommit commit{.expected = {{"a/first", 0}}};
    for (int n = 0; n < 999; ++n) commit.expected[Concat("a/", i, "-", n)] = 0;
    clients.emplace_back(server.Address(), Post("commit", DocumentWire::Write(commit).ToText(), passOf(i)));
  }
  RawClient(server.Address(), Post("read", R"({"place": "a"})", passOf(60))).Answer();
  slow.Ask("SELECT pg_advisory_unlock_all()");
  for (const RawClient& client : clients) ASSERT_THAT(client.Answer(), testing::StartsWith("200 "));
}

TEST(Server, LongSavesWaitForEachOtherAndForNobodyElse) {
  const TrialPostgres postgres;
  const TrialServer server(postgres.Address());
  Postgres slow(postgres.Address());
  slow.Connect();
  Fields areas;
  for (int i = 1; i <= 30; ++i) areas[Concat("MapArea_", i)] = std::string(4000, 'a');
  std::deque<RawClient> waiting;
  for (const char* const player : {"10", "11", "12", "13", "14", "15"}) {
    ASSERT_EQ(server.Enrol(player), Done);
    const std::string map = Concat("UserGameProgressData/", player, "/Data/MapData");
    ASSERT_EQ(server.OpenDatabase()->Commit({.writes = {{WriteKind::Set, map, areas}}}), Done);
    slow.Ask(Concat("SELECT pg_advisory_lock(hashtextextended('", map, "', 0))"));
    // Half of the players send a long request. The others send a short one, which changes a long document.
    const size_t length = waiting.size() % 2 * 200'000;
    const std::string save = Concat(R"({"writes": [["Merge", ")", map, R"(", {"MapArea_1": "1"}]]})");
    waiting.emplace_back(server.Address(), Post("commit", save + std::string(length, ' '),
                                                With(server.SessionTokenOf(player, INT64_MAX), player)));
  }
  ASSERT_EQ(server.Enrol("8"), Done);
  HostedDocuments neighbour(server.ConnectionOf("8"));
  for (int level = 0; level < 5; ++level)
    EXPECT_EQ(neighbour.Commit(Merging("8", "UserGameProgressData/8/Data/GlobalData", {{"Level", level}})), Done);
  slow.Ask("SELECT pg_advisory_unlock_all()");
  for (const RawClient& client : waiting) EXPECT_THAT(client.Answer(), testing::StartsWith("200 "));

  const std::string pass = server.SessionTokenOf("8", INT64_MAX);
  // These requests are refused before their bodies have arrived.
  const std::string endless = "Content-Length: 3000000\r\n\r\n";
  for (const char* const path : {"accounts/device", "documents/changes", "documents/read"}) {
    const std::string request = Concat("POST /", path, " HTTP/1.1\r\n", With(pass), endless);
    EXPECT_THAT(RawClient(server.Address(), request).Answer(), testing::StartsWith("413 ")) << path;
  }
}

TEST(Server, BeginsWithItsLettersAndWithoutInventedPlayers) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  const std::unique_ptr<DocumentStore> direct = server.OpenDatabase();
  const auto count = [&](const char* kind) {
    return direct->Read(DocumentSelection{Concat("FBLeaderBoardNew/LeaderBoard/", kind)}, std::nullopt)
        .documents.size();
  };
  EXPECT_GT(count("Inbox"), 0u);
  for (const char* const kind : {"LBData", "LBTeam"}) EXPECT_EQ(count(kind), 0u) << kind;
  EXPECT_TRUE(direct->Read(DocumentSelection{DeedPaths::WorldChat()}, std::nullopt).documents.empty());
}

TEST(Server, ACommitThatEndsLateIsNotMissedAndOneSentTwiceCountsOnce) {
  const TrialPostgres postgres;
  PostgresDocuments store(postgres.Address(), {});
  store.CreateTables({});
  Postgres slow(postgres.Address());
  slow.Connect();
  slow.Ask("BEGIN");
  slow.Ask("INSERT INTO documents VALUES ('chat', 'early', pg_current_xact_id(), '{}')");
  DocumentCommit counting = Merging("ann", "chat/late", {{"n", FieldValue::Increment(1)}});
  counting.sender = "phone";
  counting.number = 1;
  EXPECT_EQ(store.Commit(counting), Done);
  const DocumentNews before = store.ReadNews({"chat"}, "bob", "");
  slow.Ask("COMMIT");
  EXPECT_EQ(PostgresDocuments(postgres.Address(), {}).Commit(counting), Done);

  const DocumentNews after = store.ReadNews({"chat"}, "bob", before.cursor);
  ASSERT_EQ(after.fitting.size(), 1u);
  EXPECT_EQ(after.fitting.front().path, "chat/early");
  EXPECT_EQ(ContentOf(store, "chat/late")["n"], 1);
  // A cursor whose snapshot was changed must not be accepted. The whole collection is returned instead.
  std::string forged = before.cursor;
  EXPECT_TRUE(store.ReadNews({"chat"}, "bob", forged.replace(forged.rfind(' ', forged.find(':')) + 1, 1, "")).isWhole);
}

// The database gets a commit's statements together. If it refuses one, nothing of the commit may stay.
TEST(Server, WhatTheDatabaseRefusesIsUndoneAndTheNextCommitGoesThrough) {
  const TrialPostgres postgres;
  PostgresDocuments store(postgres.Address(), {});
  store.CreateTables({});
  Postgres database(postgres.Address());
  database.Connect();
  database.Ask("ALTER TABLE documents ADD CHECK (id <> 'refused')");
  DocumentCommit commit = Merging("ann", "a/good", {{"n", FieldValue::Increment(1)}});
  commit.sender = "phone";
  commit.number = 1;
  DocumentCommit refused = commit;
  refused.writes.push_back({WriteKind::Merge, "a/refused", {{"n", 1}}});
  EXPECT_THROW(store.Commit(refused), std::runtime_error);
  EXPECT_EQ(store.Commit(commit), Done);
  EXPECT_EQ(ContentOf(store, "a/good")["n"], 1);

  // The database ends the connection while the commit waits for a lock.
  database.Ask("SELECT pg_advisory_lock(hashtextextended('a/good', 0))");
  ++commit.number;
  std::jthread waiting([&] { EXPECT_THROW(store.Commit(commit), Postgres::Unreachable); });
  EXPECT_TRUE(Eventually(
      [&] { return database.Ask("SELECT pg_terminate_backend(pid) FROM pg_locks WHERE NOT granted").Count() > 0; }));
  waiting.join();
  database.Ask("SELECT pg_advisory_unlock_all()");
  EXPECT_EQ(store.Commit(commit), Done);
  EXPECT_EQ(ContentOf(store, "a/good")["n"], 2);
}

TEST(Server, TheGamesQueriesGoByTheirIndexes) {
  const TrialPostgres postgres;
  const TrialServer server(postgres.Address());
  const std::string players = "FBLeaderBoardNew/LeaderBoard/LBData";
  const std::string teams = "FBLeaderBoardNew/LeaderBoard/LBTeam";
  Postgres database(postgres.Address());
  database.Connect();
  for (const std::string& collection : {players, teams, std::string("UniqueIDPlatformRoot")}) {
    database.Ask(
        "INSERT INTO documents SELECT $1, 'x' || n, pg_current_xact_id(), jsonb_build_object('ReachLevel', n % 500, "
        "'LastUpdateTime', n, 'DisplayName', 'name' || n, 'Country', 'India', 'TeamName', 'Bakers', 'Member', n % 50, "
        "'Device', 'phone' || n, 'Apple', "
        "jsonb_build_array('id' || "
        "n)) "
        "FROM generate_series(1, 5000) AS n",
        {collection});
  }
  database.Ask("VACUUM documents");
  PostgresDocuments store(postgres.Address(), {});
  const std::pair<DocumentSelection, const char*> cases[] = {
      {{.collection = players, .order = {{"ReachLevel", Sorted::Down}}, .limit = 100}, "sorted_"},
      {{.collection = players,
        .filters = {{"Country", Is::Equal, "India"}},
        .order = {{"ReachLevel", Sorted::Down}},
        .limit = 100},
       "Index Cond: (((fields -> 'Country'"},
      {{.collection = teams,
        .filters = {{"TeamName", Is::Equal, "Bakers"}},
        .order = {{"Member", Sorted::Down}},
        .limit = 100},
       "Index Cond: (((fields -> 'TeamName'"},
      {{.collection = players, .filters = {{"LastUpdateTime", Is::Above, 4990}}}, "sorted_"},
      {{.collection = players, .filters = {{"DisplayName", Is::Equal, "name7"}}}, "equal_"},
      {{.collection = players, .filters = {{"DisplayName", Is::Equal, "name7"}}, .recentLimit = 100}, "equal_"},
      {{.collection = "UniqueIDPlatformRoot", .filters = {{"Device", Is::Equal, "phone7"}}}, "equal_"},
      {{.collection = "UniqueIDPlatformRoot", .filters = {{"Apple", Is::Contains, "id7"}}}, "contains_"}};
  for (const auto& [selection, index] : cases) EXPECT_THAT(store.Explain(selection), HasSubstr(index));
}

TEST(ServerLine, TakesNoAnswerWithoutEnd) {
  const HttpServer endless(
      {}, [](const HttpRequest&, const HttpServer::Reply& reply) { reply({200, std::string(64 << 20, ' ')}); });
  const ServerConnection::Answer answer = ServerConnection(endless.Address()).Post("documents/read", "{}", {}, 30);
  EXPECT_EQ(answer.status, 0);
  EXPECT_EQ(answer.body, "");
}

TEST(ServerLine, WaitsForALongAnswerAsLongAsItArrives) {
  using boost::asio::ip::tcp;
  boost::asio::io_context context;
  tcp::acceptor acceptor(context, {boost::asio::ip::address_v4::loopback(), 0});
  const std::jthread slow([&] {
    tcp::socket client = acceptor.accept();
    std::string request;
    boost::asio::read_until(client, boost::asio::dynamic_buffer(request), "{}");
    for (const std::string piece : {"HTTP/1.0 200 OK\r\n\r\n", "a", "b", "c", "d", "e", "f"}) {
      boost::asio::write(client, boost::asio::buffer(piece));
      std::this_thread::sleep_for(200ms);
    }
  });
  ServerConnection line(Concat("http://127.0.0.1:", acceptor.local_endpoint().port()));
  EXPECT_EQ(line.Post("documents/read", "{}", {}, 1).body, "abcdef");
}

// While a phone sleeps, its connections die, and nothing tells the game.
TEST(ServerLine, OpensAnewWhenTheNetworkMayHaveChanged) {
  std::atomic<bool> isSilent = false;
  std::vector<std::weak_ptr<const void>> clients;
  const HttpServer server({}, [&](const HttpRequest& request, const HttpServer::Reply& reply) {
    clients.push_back(request.client);
    if (!isSilent.exchange(false)) reply({200, "{}"});
  });
  ServerConnection line(server.Address());
  const auto post = [&] { return line.Post("documents/read", "{}", {}, 30).status; };
  const auto isSame = [&](size_t one, size_t other) {
    return !clients[one].owner_before(clients[other]) && !clients[other].owner_before(clients[one]);
  };
  for (int i = 0; i < 2; ++i) EXPECT_EQ(post(), 200);
  ServerConnection::RenewAll();
  for (int i = 0; i < 2; ++i) EXPECT_EQ(post(), 200);
  EXPECT_TRUE(isSame(0, 1) && !isSame(1, 2) && isSame(2, 3));

  // A request that is on its way is sent again.
  isSilent = true;
  const std::jthread waking([&] {
    while (isSilent) std::this_thread::sleep_for(1ms);
    ServerConnection::RenewAll();
  });
  EXPECT_EQ(post(), 200);
  EXPECT_EQ(clients.size(), 6u);

  // The network may need some seconds after a sleep. A request that fails meanwhile doesn't bring back the connection
  // from before the sleep.
  isSilent = true;
  ServerConnection::RenewAll();
  EXPECT_EQ(line.Post("documents/read", "{}", {}, 0.1).status, 0);
  EXPECT_EQ(post(), 200);
  EXPECT_FALSE(isSame(5, 7));
}

// The game asks three questions at once. Those without a result are asked again later.
TEST(ServerLine, ReadsSeveralQuestionsWhateverTheServerAnswers) {
  const struct {
    HttpAnswer answer;
    std::vector<CloudResult> results;
  } cases[] = {{{200, R"({"answers":[{"documents":[]},403,503]})"}, {Found, Refused, Offline}},
               {{200, R"({"answers":[{"documents":[["?"]]},{"documents":[]}]})"}, {Failed, Found}},
               {{200, R"({"answers":[403]})"}, {Refused}},
               {{200, R"({"answers":[403,403,403,403]})"}, {Refused, Refused, Refused}},
               {{200, R"({"answers":[]})"}, {Failed, Failed, Failed}},
               {{503, ""}, {Offline, Offline, Offline}},
               // The first document is too large.
               {{200, std::string(17 << 20, ' ')}, {Offline}},
               // An older server understands only single questions.
               {{400, ""}, {Found}},
               // The game had no session token.
               {{200, R"({"answers":[401,401,401]})"}, {Found}}};
  for (const auto& [answer, results] : cases) {
    const HttpServer server({}, [&](const HttpRequest& request, const HttpServer::Reply& reply) {
      reply(request.body.find("questions") != std::string::npos ? answer : HttpAnswer{200, R"({"documents":[]})"});
    });
    HostedDocuments line({.address = server.Address(), .sessionTokenFor = [](auto&&...) { return ""; }});
    std::vector<CloudResult> heard;
    for (const DocumentNews& news : line.ReadManyNews({{{"a"}, ""}, {{"b"}, ""}, {{"c"}, ""}}, ""))
      heard.push_back(news.result);
    EXPECT_EQ(heard, results) << answer.status << " " << answer.body.substr(0, 50);
  }
}

// If a dump is read into a new PostgreSQL cluster, its documents can have higher versions than new writes get there.
// The server must correct that when it starts.
TEST(Server, WhatIsWrittenAfterARestoreIsNewerThanAllThatCameWithIt) {
  const TrialPostgres postgres;
  PostgresDocuments store(postgres.Address(), {});
  store.CreateTables({});
  const auto write = [&](const char* path) { EXPECT_EQ(store.Commit(Merging("", path, {{"text", "Hello"}})), Done); };
  for (const char* const early : {"letters/3", "letters/2"}) write(early);
  Postgres database(postgres.Address());
  database.Connect();
  database.Ask("UPDATE documents SET version = (version::text::bigint + 1000000)::text::xid8");
  store.CreateTables({});
  write("letters/1");
  std::set<std::string> seen;
  for (const Document& letter : store.Read({.collection = "letters", .recentLimit = 2}, "")) seen.insert(letter.Id());
  EXPECT_EQ(seen, (std::set<std::string>{"1", "2"}));
}

// The operator may copy a backup over the database file. If an old write-ahead log were left beside it, this log would
// be applied to the backup.
TEST(Server, ShutdownLeavesNoWriteAheadLog) {
  const TempFolder folder;
  const std::string database = folder.Path() / "documents.db";
  const std::string log = database + "-wal";
  const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "manor-serve";
  SideProgram server({program, "--database", database, "--port", "0"});
  EXPECT_THAT(server.ReadLine(), HasSubstr("http"));
  EmbeddedDocuments(database, DocumentRules(), Sqlite::Flush::Never).Commit(Merging("", "a/a", {{"n", 1}}));
  EXPECT_GT(std::filesystem::file_size(log), 0u);
  server.End(SIGTERM);
  EXPECT_TRUE(!std::filesystem::exists(log) || std::filesystem::file_size(log) == 0);
}

// Each player counts up two numbers: one in a document of their own, and one in a document that all share. Half of the
// players reach their server through nginx. So does `follower`, which follows all changes.
TEST(Server, AKilledServerAndACrashedDatabaseLoseNothingAndCountNothingTwice) {
  constexpr int kPlayers = 8;
  TrialPostgres postgres;
  const TempFolder folder;
  const std::vector<std::string> open = {"--rules", OpenToAll(folder)};
  TrialServer servers[] = {TrialServer(postgres.Address(), open), TrialServer(postgres.Address(), open)};
  const TrialNginx nginx({servers[0].Address(), servers[1].Address()});
  const auto lineThrough = [&](const TrialServer& server, const std::string& address) {
    HostedDocuments::Options options = server.ConnectionOf("");
    options.address = address;
    return options;
  };
  HostedDocuments follower(lineThrough(servers[0], nginx.Address()));
  std::map<std::string, int> followed;
  std::string cursor;
  bool isStale = true;
  const auto follow = [&] {
    isStale |= !follower.TakeChanged({"counts"}).empty();
    const DocumentNews news = isStale ? follower.ReadNews({"counts"}, "", cursor) : DocumentNews{Missing};
    if (!news.IsFound()) return;
    for (const Document& document : news.fitting) followed[document.Id()] = document["n"].Int();
    cursor = news.cursor;
    isStale = false;
  };

  std::atomic<int> acknowledged[kPlayers] = {};
  std::atomic<int> unknown = 0;
  std::vector<std::jthread> players;
  for (int i = 0; i < kPlayers; ++i) {
    const TrialServer& server = servers[i % 2];
    players.emplace_back([&, i, options = lineThrough(server, i < kPlayers / 2 ? nginx.Address() : server.Address())](
                             const std::stop_token& stop) {
      HostedDocuments line(options);
      DocumentCommit commit = Merging("", Concat("counts/", i), {{"n", FieldValue::Increment(1)}});
      commit.writes.push_back({WriteKind::Merge, "counts/all", commit.writes.front().fields});
      for (; !stop.stop_requested(); std::this_thread::sleep_for(1ms)) {
        const std::optional<CloudResult> result = line.Commit(commit);
        acknowledged[i] += result == Done;
        unknown += result != Done && result != Offline;
      }
    });
  }
  const auto allGoOn = [&] {
    for (const std::atomic<int>& count : acknowledged) {
      ASSERT_TRUE(Eventually([&, before = count.load()] { return follow(), count > before + 3; }));
    }
  };
  for (int round = 0; round < 3; ++round) {
    allGoOn();
    servers[round % 2].Kill();
    servers[round % 2].Start();
  }
  allGoOn();
  postgres.Crash();
  postgres.Start();
  allGoOn();
  players.clear();

  std::map<std::string, int> expected;
  for (int i = 0; i < kPlayers; ++i) expected["all"] += expected[Concat(i)] = acknowledged[i];
  EXPECT_EQ(unknown, 0);
  Eventually([&] { return follow(), followed == expected; });
  EXPECT_EQ(followed, expected);
}

TEST(Server, TwoHundredWhoAskForAnIdAtOnceGetTwoHundredThoughAServerIsKilled) {
  // Under the sanitizers, everything takes several times as long. So there are fewer players.
  constexpr int kPlayers = __has_feature(address_sanitizer) ? 40 : 200;
  const TrialPostgres postgres;
  TrialServer servers[] = {TrialServer(postgres.Address()), TrialServer(postgres.Address())};
  std::vector<std::string> ids(kPlayers);
  std::atomic<int> served = 0;
  std::vector<std::jthread> players;
  for (int i = 0; i < kPlayers; ++i) {
    const std::string name = Concat("player ", i);
    players.emplace_back([&, i, name, options = servers[i % 2].ConnectionOf(name)] {
      HostedDocuments line(options);
      // Asks again until there is an answer.
      for (; ids[i].empty(); ids[i] = line.RegisterPlayer(TrialServer::EntryOf(name)))
        std::this_thread::sleep_for(10ms);
      ++served;
    });
  }
  Eventually([&] { return served > kPlayers / 4; });
  servers[0].Kill();
  servers[0].Start();
  players.clear();
  std::ranges::sort(ids);
  EXPECT_EQ(std::ranges::adjacent_find(ids), ids.end());
  // The server has stored no more players than have received an id.
  const DocumentList entered = servers[1].OpenDatabase()->Read({"UniqueIDPlatformRoot"}, std::nullopt);
  EXPECT_EQ(entered.documents.size(), size_t(kPlayers));
}

}  // namespace
