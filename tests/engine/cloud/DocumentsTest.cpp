#include "engine/cloud/DocumentCache.h"
#include "engine/cloud/DocumentListener.h"
#include "engine/objects/Fault.h"
#include "engine/time/Clock.h"
#include "tests/engine/cloud/AnyStore.h"
#include "tests/engine/cloud/CloudTest.h"
#include "tests/support/PowerCut.h"

namespace {

using enum CloudResult;
using testing::AnyOf;
using testing::ElementsAre;
using testing::HasSubstr;
using V = FieldValue;

class DocumentsTest : public CloudTest {
 protected:
  static DocumentRef Team() { return Documents::At("teams/a"); }

  // Listens to a query. Each call of the listener adds a text such as "+ab ~c -d" to `heard`: the ids of the added,
  // modified and removed documents.
  Listening Record(const DocumentQuery& query) {
    return query.Listen(this, [this](const DocumentChanges& c) {
      heard.push_back(Concat("+", Ids(c.added), " ~", Ids(c.modified), " -", Ids(c.removed)));
      last = c;
    });
  }

  std::vector<std::string> heard;
  DocumentChanges last;
};

const DeedKind kJoin("test.join", [](Deed& deed) {
  const std::string team = deed["team"].Text();
  deed.Merge("players/" + deed.Player(), {{"team", team}});
  deed.AddToAnswer("team", deed.Get("players/" + deed.Player())["team"]);
  deed.Require(!deed.Get(team)["closed"].Bool(), "closed");
  deed.Update(team, {{"members", V::Union(deed.Player())}, {"at", deed.UnixSeconds()}});
});

// Runs a test with every kind of database. The result must always be the same.
class EveryStoreTest : public DocumentsTest, public testing::WithParamInterface<AnyStore::Kind> {
 protected:
  void SetUp() override { StartWithRules("{}"); }
  void TearDown() override {
    app.reset();
    DocumentsTest::TearDown();
  }

  void StartWithRules(std::string_view rules) {
    app.reset();
    setup.cloud.documents = store.Open(DocumentRules(Json::Parse(rules)));
    StartAnew();
  }

  AnyStore store{GetParam()};
};

INSTANTIATE_TEST_SUITE_P(Documents, EveryStoreTest, testing::ValuesIn(EnumValues<AnyStore::Kind>()),
                         [](const auto& info) { return EnumName(info.param); });

TEST_F(DocumentsTest, NothingIsThereUntilAStartHasSucceeded) {
  Restart();
  Fake().SeedText(R"({"teams/a": {}})").FailNext("Start");
  EXPECT_EQ(Await(Cloud::Start()), Failed);
  EXPECT_FALSE(Team() || Documents::In("teams") || Cloud::GetTelemetry());
  EXPECT_EQ(Await(Team().Get()).result, Failed);
  EXPECT_EQ(Await(Cloud::Start()), Done);
  EXPECT_EQ(Await(Team().Get()).result, Found);
}

TEST_F(DocumentsTest, BadIdsGiveNoReference) {
  for (const char* id : {"", ".", "..", "a/b", "a/chat/b"}) EXPECT_FALSE(Documents::In("teams").At(id)) << id;
  EXPECT_FALSE(Documents::At("teams") || Documents::In("teams/a") || DocumentRef().In("chat"));
  EXPECT_EQ(Team().In("chat").At("1").Path(), "teams/a/chat/1");
  EXPECT_NE(Documents::In("teams").AtNewId().Id(), Documents::In("teams").AtNewId().Id());
}

TEST_P(EveryStoreTest, EachKindOfWriteKeepsWhatItShould) {
  EXPECT_EQ(Await(Team().Update({{"a", 1}})), Missing);
  EXPECT_EQ(Await(Team().Delete()), Done);
  EXPECT_EQ(Await(Team().Merge({{"a", 1}, {"m", Fields{{"x", 1}}}})), Done);
  EXPECT_EQ(Await(Team().Create({})), Exists);
  Team().Merge({{"m", Fields{{"y", 2}}}});
  EXPECT_EQ(Stored("teams/a"), "{'a':1,'m':{'x':1,'y':2}}");
  Team().Update({{"m", Fields{{"z", 3}}}});
  EXPECT_EQ(Stored("teams/a"), "{'a':1,'m':{'z':3}}");
  Team().Set({});
  EXPECT_EQ(Stored("teams/a"), "{}");
  Team().In("chat").At("1").Create({});
  Team().Delete();
  EXPECT_EQ(Await(Team().Get()).result, Missing);
  EXPECT_EQ(Stored("teams/a/chat/1"), "{}");
}

TEST_P(EveryStoreTest, ValuesAreWorkedOutByTheStoreAndOutliveARestart) {
  const DateTime now = Clock::Utc().AddSeconds(90);
  const Fields plain{{"big", INT64_MAX}, {"real", 2.0}, {"null", V()}, {"odd", Fields{{"$time", "2026-01-01"}}}};
  Fake().SetServerAhead(90);
  store.SetServerTime(now);
  Team().Set(plain);
  Team().Merge({{"n", V::Increment(2)}, {"list", V::Union(V::List({"x", "y", "x"}))}, {"gone", 1}});
  Team().Update({{"n", V::Increment(3)}, {"list", V::Union("y")}, {"gone", V::DeleteField()}, {"at", V::ServerTime()}});
  for (const std::string& odd : {std::string("\xff"), std::string("a\0b", 3)}) {
    EXPECT_EQ(Await(Team().Merge({{"text", odd}})), Refused);
  }
  StartAnew();

  Fields expected = plain;
  expected.insert({{"n", 5}, {"list", V::List({"x", "y"})}, {"at", now}});
  const Document team = Await(Team().Get());
  EXPECT_TRUE(team.GetFields() == expected) << Stored("teams/a");
  EXPECT_EQ(team["n"].Text(), "5");
  EXPECT_EQ(team["real"].GetKind(), V::Kind::Real);
  EXPECT_EQ(team["big"].Int(-1), -1);
}

TEST_P(EveryStoreTest, QueriesFilterSortAndCut) {
  Fake().SeedText(R"({"teams/d": {"score": 5, "name": "cats"}, "teams/a": {"score": 5.0, "members": ["x", "y"]},
    "teams/b": {"score": 12, "name": "Cats"}, "teams/c": {"name": null}, "teams/e": {"score": "7"},
    "teams/a/teams/z": {"score": 5}})");
  const CollectionRef teams = Documents::In("teams");
  const std::pair<DocumentQuery, const char*> cases[] = {
      {teams, "abcde"},
      {teams.Where("score", Is::Equal, 5), "ad"},
      {teams.Where("name", Is::Equal, "Cats"), "b"},
      {teams.Where("name", Is::Equal, V()), "c"},
      {teams.Where("score", Is::Above, 5), "b"},
      {teams.Where("score", Is::AtLeast, 5).Where("score", Is::Below, 12), "ad"},
      {teams.Where("members", Is::Contains, "y"), "a"},
      {teams.Where(kDocumentId, Is::OneOf, V::List({"e", "b", "q"})), "be"},
      {teams.OrderBy("score", Sorted::Down), "ebad"},
      {teams.OrderBy("score").Limit(3), "adb"},
      {teams.OrderBy("score", Sorted::Down).Limit(3), "eba"},
      {teams.OrderBy("score", Sorted::Down).OrderBy(kDocumentId, Sorted::Down).Limit(3), "ebd"},
      {teams.Where("score", Is::Above, 5).OrderBy("score", Sorted::Down).Limit(3), "b"},
      {teams.Where("name", Is::Equal, "cats").OrderBy("score", Sorted::Down).Limit(3), "d"},
      {teams.OrderBy("score").OrderBy(kDocumentId, Sorted::Down).Limit(1), "d"},
      {teams.OrderBy("score").OrderBy("name").Limit(1), "d"},
      {teams.Where("score", Is::Unequal, 5).Limit(1), "b"},
      {teams.Limit(2), "ab"},
      {teams.Where("name", Is::Contains, "cats"), ""},
      {teams.Where("name) IS NULL OR (true", Is::Equal, "' OR ''='").OrderBy("1 --").Limit(9), ""},
      {Documents::In("nothing"), ""},
  };
  for (const auto& [query, ids] : cases) {
    const DocumentList list = Await(query.Get());
    EXPECT_TRUE(list.IsFound());
    EXPECT_EQ(Ids(list.documents), ids);
  }
  EXPECT_EQ(Await(teams.OrderBy("x'; --").Get()).result, Failed);
  EXPECT_TRUE(V(int64_t{9'007'199'254'740'993}) > V(9'007'199'254'740'992.0));
}

// Anybody can make thousands of documents with the same name. A query for this name must still be fast, so it stops at
// its limit.
TEST(EmbeddedDocuments, QueriesForACommonValueStopAtTheirLimit) {
  const TempFolder folder;
  EmbeddedDocuments store(folder.Path() / "documents.db", {}, Sqlite::Flush::Never);
  store.CreateIndexes(Json::Parse(R"({"players": {"equal": ["name"]}, "teams": {"sorted": [["name", "size"]]}})"));
  Sqlite database(folder.Path() / "documents.db", Sqlite::Access::Shared);
  for (const char* const place : {"players", "teams"}) {
    database.Run(
        "WITH RECURSIVE count(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM count WHERE n < 3000) INSERT INTO documents "
        "SELECT ?, n, 1, json_object('name', 'Ann', 'size', 1, 'more', hex(zeroblob(10000))) FROM count",
        place);
  }
  const DocumentSelection::Filter common{"name", Is::Equal, "Ann"};
  const std::pair<DocumentSelection, const char*> cases[] = {
      {{.collection = "players", .filters = {common}, .order = {{std::string(kDocumentId), Sorted::Up}}, .limit = 12},
       "123456789101112"},
      {{.collection = "teams", .filters = {common}, .order = {{"size", Sorted::Down}}, .limit = 3}, "110100"}};
  for (const auto& [selection, ids] : cases) {
    const std::clock_t start = std::clock();
    const DocumentList found = store.Read(selection, std::nullopt);
    EXPECT_LT(double(std::clock() - start) / CLOCKS_PER_SEC, 0.02) << selection.collection;
    std::string read;
    for (const Document& document : found) read += document.Id();
    EXPECT_EQ(read, ids);
  }
}

TEST_P(EveryStoreTest, ABatchIsAllOrNothing) {
  const DocumentRef other = Documents::At("teams/b");
  EXPECT_EQ(Await(Documents::Batch().Set(Team(), {}).Update(other, {}).Commit()), Missing);
  EXPECT_EQ(Await(Documents::Batch().Set(Team(), {}).Set(DocumentRef(), {}).Commit()), Failed);
  EXPECT_EQ(Await(Documents::Batch().Set(Team(), {}).Set(other, {{"a", std::string(2 << 20, 'x')}}).Commit()), Refused);
  EXPECT_EQ(Stored("teams/a"), "null");
  EXPECT_EQ(Await(Documents::Batch().Set(Team(), {{"n", 1}}).Update(Team(), {{"n", V::Increment(1)}}).Commit()), Done);
  EXPECT_EQ(Stored("teams/a"), "{'n':2}");
}

TEST_P(EveryStoreTest, ATransactionRunsAgainWhenWhatItReadHasChanged) {
  int runs = 0;
  const auto doubleIt = [&](Transaction& t) {
    const int n = t.Get(Team())["n"].Int();
    if (++runs == 1) Fake().Other("bob").At("teams/a").Set({{"n", 10}});
    t.Set(Team(), {{"n", 2 * n}});
    if (n > 10) t.Cancel();
  };
  EXPECT_EQ(Await(Documents::Transact(doubleIt)), Done);
  EXPECT_EQ(runs, 2);
  EXPECT_EQ(Await(Documents::Transact(doubleIt)), Cancelled);
  EXPECT_EQ(Stored("teams/a"), "{'n':20}");
}

TEST_P(EveryStoreTest, DeedRunsInTheStoreAndChangesNothingIfRefused) {
  StartWithRules(R"({"**": {"write": "nobody"}})");
  store.SetServerTime(Clock::Utc());
  Fake().SeedText(R"({"teams/a": {"members": ["bob"]}, "teams/b": {"closed": true}})");
  const auto join = [this](const char* team) { return Await(Documents::Do(kJoin({{"team", team}}))); };
  EXPECT_EQ(join("teams/a").result, Refused);
  Documents::SetUser("ann");
  EXPECT_EQ(join("teams/b").Why(), "closed");
  EXPECT_EQ(join("teams/c").result, Cancelled);
  EXPECT_EQ(join("teams").result, Cancelled);
  EXPECT_EQ(Stored("players/ann"), "null");
  const DeedAnswer joined = join("teams/a");
  EXPECT_TRUE(joined.IsDone() && joined.values["team"] == "teams/a");
  EXPECT_EQ(Stored("teams/a"), Concat("{'at':", Clock::Utc().Unix(), ",'members':['bob','ann']}"));
  EXPECT_EQ(Await(Documents::Do({"test.leave"})).Why(), "unknown");
}

TEST_P(EveryStoreTest, AListenerHearsEverythingFirstAndThenTheDifferences) {
  Fake().SeedText(R"({"teams/a": {"score": 3}, "teams/b": {"score": 2}, "teams/c": {"score": 1}})");
  Listening listening = Record(Documents::In("teams").OrderBy("score", Sorted::Down).Limit(2));
  EXPECT_TRUE(heard.empty());
  Step();
  const CollectionRef teams = Fake().Other("bob").In("teams");
  for (const auto& [id, score] : {std::pair("a", 4), {"a", 4}, {"c", 0}, {"c", 9}}) {
    teams.At(id).Merge({{"score", score}});
    Step(3);
  }
  EXPECT_THAT(heard, ElementsAre("+ab ~ -", "+ ~a -", "+c ~ -b"));
  EXPECT_EQ(last.removed.at(0)["score"], 2);

  teams.At("a").Merge({{"score", 0}});
  Step(4);
  EXPECT_EQ(heard.back(), "+b ~ -a");

  teams.At("c").Delete();
  Step();
  listening.Stop();
  Advance(1);
  EXPECT_EQ(heard.size(), 4u);
}

TEST_P(EveryStoreTest, NewsAreTheChangedDocumentsAlone) {
  Fake().SeedText(R"({"teams/a": {"n": 3}, "teams/b": {"n": 2}, "teams/c": {"n": 1}, "teams/d": {"n": 1}})");
  Record(Documents::In("teams").Where("n", Is::Above, 0).OrderBy("n"));
  Step(2);
  const DocumentSelection all{"teams"};
  const DocumentNews first = setup.cloud.documents->ReadNews(all, "ann", "no cursor of this store");
  EXPECT_TRUE(first.isWhole && first.fitting.size() == 4);

  const CollectionRef teams = Documents::In("teams");
  Documents::Batch()
      .Set(teams.At("a"), {{"n", 0}})
      .Delete(teams.At("b"))
      .Set(teams.At("c"), {{"n", 9}})
      .Set(teams.At("e"), {{"n", 5}})
      .Commit();
  Step(3);
  const DocumentNews news = setup.cloud.documents->ReadNews(all, "ann", first.cursor);
  // "d" hasn't changed, but may be returned too. If a server has not yet seen the latest writes when it makes a cursor,
  // it returns them again later, so that none is missed.
  EXPECT_THAT(Ids(all.Pick(news.fitting)), AnyOf("ace", "acde"));
  EXPECT_THAT(news.gone, ElementsAre("teams/b"));
  EXPECT_THAT(heard, ElementsAre("+cdba ~ -", "+e ~c -ba"));
  EXPECT_EQ(Ids(last.all), "dec");
}

TEST_P(EveryStoreTest, WhatIsGuardedIsReadByItsOwnersAlone) {
  StartWithRules(R"({"saves/{id}/**": {"read": "{id}", "write": "{id}"},
                     "chats/{chat}": {"read": "this:ids", "write": "user"}})");
  Fake().SeedText(R"({"saves/ann/data/1": {"n": 1}, "chats/1": {"ids": ["ann", "cleo"]}})");
  const struct {
    const char* user;
    const char* path;
    CloudResult result;
  } cases[] = {{"ann", "saves/ann/data/1", Found}, {"bob", "saves/ann/data/1", Refused},
               {"", "saves/ann/data/1", Refused},  {"bob", "saves/ann/data/2", Refused},
               {"cleo", "chats/1", Found},         {"bob", "chats/1", Refused},
               {"bob", "chats/2", Missing}};
  for (const auto& c : cases) {
    EXPECT_EQ(Await(Fake().Other(c.user).At(c.path).Get()).result, c.result) << c.user << " " << c.path;
  }
  DocumentClient& bob = Fake().Other("bob");
  EXPECT_EQ(Await(bob.In("saves/ann/data").Where("n", Is::Equal, 2).Get()).result, Refused);
  EXPECT_EQ(Await(bob.At("saves/ann/data/1").Merge({{"n", 1}})), Refused);
  Record(bob.In("chats"));
  Advance(2);
  EXPECT_TRUE(heard.empty());
}

// A server answers only some of these questions at once, because there are too many, and the documents are too long.
TEST_P(EveryStoreTest, ManyListenersHearTheirDocumentsOnceAndOnlyThoseThatTheyMayRead) {
  StartWithRules(R"({"chats/{chat}": {"read": "this:ids", "write": "user"}})");
  Documents::SetUser("ann");
  std::map<std::string, int> expected;
  std::map<std::string, int> calls;
  for (int i = 0; i < 120; ++i) {
    const std::string path = Concat("chats/", i);
    const bool isHers = i % 7 != 3;
    Fake().SeedText(Concat("{\"", path, R"(": {"ids": [")", isHers ? "ann" : "bob", R"("], "text": ")",
                           std::string(3000, 'x'), "\"}}"));
    if (isHers) expected[path] = 1;
    Documents::At(path).Listen(this, [&](const DocumentChanges& changes) { ++calls[changes.Single().path]; });
  }
  Advance(3);
  EXPECT_EQ(calls, expected);
}

TEST_P(EveryStoreTest, AListenerWaitsForTheNetworkAndEndsWithItsOwner) {
  auto owner = std::make_unique<Tracked>();
  std::vector<bool> found;
  Fake().GoOffline().FailNext("Listen");
  const Listening listening = Team().Listen(owner.get(), [&](const DocumentChanges& changes) {
    found.push_back(changes.Single().IsFound());
    if (found.back()) owner.reset();
  });
  Advance(2);
  EXPECT_TRUE(found.empty());
  Fake().GoOnline();
  Advance(2);
  Fake().GoOffline().Other("bob").At("teams/a").Set({});
  Advance(2);
  EXPECT_THAT(found, ElementsAre(false));
  Fake().GoOnline();
  Step(2);
  EXPECT_THAT(found, ElementsAre(false, true));
  EXPECT_FALSE(listening.IsActive());
}

TEST_P(EveryStoreTest, AnAwaitedReadRepeatsItselfUntilTheDatabaseAnswers) {
  StartWithRules(R"({"saves/{id}": {"read": "{id}"}, "teams/{id}": {}})");
  Fake().SeedText(R"({"teams/a": {"n": 1}, "saves/ann": {}})").GoOffline().FailNext("Listen", 2);
  Documents::SetUser("bob");
  const std::pair<Promise<Document>, CloudResult> reads[] = {{Team().Await(), Found},
                                                             {Documents::At("teams/b").Await(), Missing},
                                                             {Documents::At("saves/ann").Await(), Refused}};
  Advance(3);
  Fake().GoOnline();
  Step(2);
  for (const auto& [read, result] : reads) EXPECT_TRUE(read.IsPending());
  Advance(5);
  for (const auto& [read, result] : reads) {
    ASSERT_TRUE(read.IsResolved());
    EXPECT_EQ(read.Value()->result, result);
  }
  EXPECT_EQ((*reads[0].first.Value())["n"].Int(), 1);
}

TEST_P(EveryStoreTest, AListenerLearnsOnceThatHeIsRefusedAndHearsAsSoonAsHeIsAnotherPlayer) {
  StartWithRules(R"({"saves/{id}/**": {"read": "{id}"}})");
  Fake().SeedText(R"({"saves/ann/data/1": {"n": 1}})");
  int refusals = 0;
  Documents::SetUser("bob");
  Record(Documents::In("saves/ann/data")).WhenRefused({this, [&] { ++refusals; }});
  Advance(100);
  EXPECT_EQ(refusals, 1);
  Documents::SetUser("ann");
  Advance(1);
  EXPECT_THAT(heard, ElementsAre("+1 ~ -"));
}

TEST_F(DocumentsTest, AStoreThatRefusesIsAskedEverMoreSeldomAndOneThatIsAwayEachSecond) {
  DocumentListener listener({"teams"}, {this, [] {}});
  const auto countQuestions = [&](CloudResult answer) {
    int questions = 0;
    for (int look = 0; look < 600; ++look, Advance(1.1)) {
      if (!listener.TryBeginRead()) continue;
      ++questions;
      listener.ApplyNews({answer});
    }
    return questions;
  };
  EXPECT_GT(countQuestions(Offline), 500);
  EXPECT_LT(countQuestions(Refused), 20);
  EXPECT_GT(countQuestions(Failed), 500);
}

// Whenever a listener is called, all changed documents are loaded. If documents change all the time, it must therefore
// be called less often.
TEST_F(DocumentsTest, ConstantChangesReachListenersInBatches) {
  const Listening listening = Record(Documents::In("teams"));
  Advance(1);
  for (int round = 1; round <= 40; ++round) {
    for (int i = 0; i < 100; ++i) Fake().Other("bob").At(Concat("teams/", i)).Set({{"n", round}});
    Advance(1);
  }
  EXPECT_THAT(heard.size(), testing::AllOf(testing::Ge(4u), testing::Le(10u)));
  Advance(30);
  EXPECT_TRUE(std::ranges::all_of(last.all, [](const Document& team) { return team["n"] == 40; }));
  const size_t before = heard.size();
  Team().Set({{"n", 1}});
  Advance(1);
  EXPECT_EQ(heard.size(), before + 1);
}

// For a query's listener, the database leaves out long fields.
TEST(DocumentCache, CompleteCopyStaysWhenAListenerGetsTheSameVersion) {
  const TempFolder folder;
  DocumentCache cache(folder.Path() / "copies.db", Sqlite::Flush::Never);
  const DocumentSelection alone = DocumentSelection::Of("players/8");
  Document player{Found, "players/8", Fields{{"story", "long"}}, 3};
  cache.Keep(alone, DocumentList{.documents = {player}});
  player.content = Fields{{"story", V()}};
  cache.Keep({"players"}, DocumentNews{.fitting = {player}});
  EXPECT_EQ(cache.Read(alone).documents.at(0)["story"], "long");
  ++player.version;
  cache.Keep({"players"}, DocumentNews{.fitting = {player}});
  EXPECT_TRUE(cache.Read(alone).documents.at(0)["story"].IsNull());
}

TEST(DocumentCache, TakesOverWritesButStoresNoPartOfAnUnknownDocument) {
  const TempFolder folder;
  DocumentCache cache(folder.Path() / "copies.db", Sqlite::Flush::Never);
  const auto read = [&](const char* path) { return cache.Read(DocumentSelection::Of(path)); };
  const Fields more = {{"n", V::Increment(1)}};
  cache.Keep(DocumentCommit{.writes = {{WriteKind::Create, "teams/a", {{"n", 1}, {"name", "Bakers"}}},
                                       {WriteKind::Merge, "teams/a", more},
                                       {WriteKind::Merge, "teams/b", more},
                                       {WriteKind::Delete, "teams/c"}}});
  EXPECT_EQ(read("teams/a").documents.at(0).content, V(Fields{{"n", 2}, {"name", "Bakers"}}));
  EXPECT_EQ(read("teams/b").result, Offline);
  EXPECT_EQ(read("teams/c").result, Found);
  EXPECT_TRUE(read("teams/c").documents.empty());
  // The next read replaces the copy, whatever version it brings.
  const Document whole{Found, "teams/a", Fields{{"n", 5}}, 1};
  cache.Keep({"teams"}, DocumentNews{.fitting = {whole}});
  EXPECT_EQ(read("teams/a").documents.at(0)["n"], 5);
}

TEST_F(DocumentsTest, OfflineNothingIsQueuedAndCopiesAreStillThereInTheNextRun) {
  Fake().SeedText(R"({"teams/b": {}, "teams/c": {}, "players/unseen": {}})");
  Team().Set({{"n", V::Increment(1)}});
  Documents::In("teams").Get();
  Fake().Other("bob").At("teams/c").Delete();
  Documents::In("teams").Get();
  Documents::At("players/none").Get();
  setup.device.reachability = Reachability::None;
  StartAnew();

  EXPECT_EQ(Await(Team().Set({{"n", 2}})), Offline);
  EXPECT_EQ(Await(Team().Get()).result, Offline);
  EXPECT_EQ(Await(Team().GetCached())["n"], 1);
  EXPECT_EQ(Ids(Await(Documents::In("teams").GetCached()).documents), "ab");
  EXPECT_EQ(Await(Documents::At("players/none").GetCached()).result, Missing);
  EXPECT_EQ(Await(Documents::At("players/unseen").GetCached()).result, Offline);
  Documents::ClearCache();
  EXPECT_EQ(Await(Team().GetCached()).result, Offline);
  Device::Change({});
  Advance(1);
  EXPECT_EQ(Stored("teams/a"), "{'n':1}");
}

TEST_F(DocumentsTest, FailNextAndDelayHitOnlyWhatTheyName) {
  Fake().FailNext("Set", 2).SetDelay(1);
  EXPECT_EQ(Await(Team().Merge({})), Done);
  EXPECT_GE(Clock::SinceStart(), 1);
  for (const CloudResult result : {Failed, Failed, Done}) EXPECT_EQ(Await(Team().Set({})), result);
}

TEST_P(EveryStoreTest, WithWorkersWritesArriveAndAnswerInOrderAlsoAtTheEnd) {
  setup.workers = true;
  StartAnew();
  std::vector<int> answers;
  const auto send = [&](int first) {
    for (int i = first; i < first + 50; ++i) {
      Team().Merge({{"list", V::Union(i)}}).Then(this, [&, i] { answers.push_back(i); });
    }
  };
  send(0);
  StepUntil([&] { return answers.size() == 50; });
  EXPECT_TRUE(std::ranges::is_sorted(answers));
  send(50);
  StartAnew();
  const std::vector<V> list = Fake().Peek("teams/a")["list"].Items();
  EXPECT_TRUE(list.size() == 100 && std::ranges::is_sorted(list));
}

TEST_F(DocumentsTest, SeedsArePlantedOnceAndOverwriteOnlyWhatAnyoneMayRead) {
  WriteContent("settings/document-rules.json", R"({"notices/{id}": {"read": "anyone"}})");
  WriteContent("community/teams.json", R"({"teams/a": {"n": 1}, "teams/b": {}, "notices/a": {"n": 1}})");
  StartAnew();
  Team().Set({{"n", 2}});
  Documents::At("teams/b").Delete();
  WriteContent("community/more.json", R"({"teams/a": {}, "notices/a": {"n": 2}, "teams/c": {"at": {"$ago": 60}},
"teams": {}})");
  StartAnew();
  EXPECT_THAT(Fault::Take(), ElementsAre(HasSubstr("content/community/more.json:2: teams:")));
  EXPECT_EQ(Stored("teams/a") + Stored("teams/b") + Stored("notices/a"), "{'n':2}null{'n':2}");
  EXPECT_EQ(Fake().Peek("teams/c")["at"].AsTime()->Unix(), Clock::Utc().Unix() - 60);
}

TEST_F(DocumentsTest, SeedsInAFolderWaitUntilTheyAreAskedFor) {
  WriteContent("community/talk/words.json", R"({"teams/d": {"at": {"$ago": 60}}})");
  StartAnew();
  EXPECT_FALSE(Fake().Peek("teams/d").IsFound());
  Documents::AddSeeds("talk");
  EXPECT_EQ(Fake().Peek("teams/d")["at"].AsTime()->Unix(), Clock::Utc().Unix() - 60);
}

TEST_F(DocumentsTest, WhatHasBeenAnsweredOutlivesAPowerCut) {
  setup.workers = true;
  StartAnew();
  for (int n = 0; n < 3; ++n) {
    EXPECT_EQ(Await(Team().Set({{"n", n}})), Done);
    EXPECT_TRUE(PowerCut::Spares(data.Path() / "cloud/documents.db-wal"));
  }
}

TEST_F(DocumentsTest, ADamagedDatabaseIsKeptAndANewOneBegun) {
  app.reset();
  data.Write("cloud/documents.db", "rubbish");
  StartAnew();
  EXPECT_EQ(Await(Team().Set({})), Done);
  EXPECT_EQ(data.Read("cloud/documents.db.unreadable-1"), "rubbish");
}

TEST_F(DocumentsTest, OfADatabaseWithABadPageTheRestGoesOn) {
  constexpr size_t kPage = 4096;
  const std::string file = "cloud/documents.db";
  constexpr int kTeams = 50;
  for (int i = 0; i < kTeams; ++i)
    Documents::In("teams").At(Concat("team", i)).Set({{"text", std::string(kPage, 'x')}});
  Await(Team().Set({{"n", 1}}));
  app.reset();
  std::string bytes = data.Read(file);
  std::fill_n(bytes.begin() + bytes.size() / kPage / 2 * kPage, kPage, '\0');
  data.Write(file, bytes);
  StartAnew();
  Await(Documents::In("teams").Get());
  EXPECT_GE(Await(Documents::In("teams").Get()).documents.size(), kTeams - 5);
  EXPECT_EQ(Await(Team().Merge({{"n", V::Increment(1)}})), Done);
  StartAnew();
  EXPECT_EQ(Stored("teams/a"), "{'n':2}");
}

TEST_F(DocumentsTest, CopiesInADamagedFileComeAgain) {
  constexpr size_t kPage = 4096;
  const std::string file = "cloud/copies.db";
  Team().Set({{"text", std::string(3 * kPage, 'x')}});
  Await(Team().Get());
  app.reset();
  std::string bytes = data.Read(file);
  ASSERT_GT(bytes.size(), 2 * kPage);
  std::fill(bytes.begin() + kPage, bytes.end(), '\0');
  data.Write(file, bytes);
  StartAnew();
  for (const CloudResult result : {Failed, Found}) {
    EXPECT_EQ(Await(Team().GetCached()).result, result);
    EXPECT_TRUE(Await(Team().Get()).IsFound());
  }
}

TEST_P(EveryStoreTest, RulesSayWhoMayWriteWhichField) {
  StartWithRules(R"({
    "players/{id}": { "write": "{id}", "fields": { "likes": "user", "banned": "nobody" } },
    "teams/{team}": { "write": "this:leader", "fields": { "members": "user" } } })");
  const struct {
    const char* user;
    const char* path;
    Fields fields;
    CloudResult result;
  } cases[] = {
      {"bob", "players/ann", {{"likes", 1}}, Refused},
      {"ann", "players/ann", {{"name", "Ann"}, {"banned", false}}, Refused},
      {"ann", "players/ann", {{"name", "Ann"}}, Done},
      {"bob", "players/ann", {{"name", "Ann"}, {"likes", 1}}, Done},
      {"bob", "players/ann", {{"name", V::DeleteField()}}, Refused},
      {"", "players/ann", {{"likes", 2}}, Refused},
      {"ann", "teams/a", {{"leader", "ann"}}, Done},
      {"bob", "teams/a", {{"leader", "bob"}}, Refused},
      {"bob", "teams/a", {{"members", V::Union("bob")}}, Done},
      {"", "other/x", {}, Done},
  };
  for (const auto& c : cases) {
    Documents::SetUser(c.user);
    EXPECT_EQ(Await(Documents::At(c.path).Merge(c.fields)), c.result) << "case " << &c - cases;
  }
  EXPECT_EQ(Await(Fake().Other("bob").At("teams/a").Delete()), Refused);
  EXPECT_EQ(Await(Fake().Other("ann").At("teams/a").Delete()), Done);
  // A banned player must not be able to delete the whole document, and begin a new one without the ban.
  Fake().SeedText(R"({"players/eve": {"banned": true}})");
  EXPECT_EQ(Await(Fake().Other("eve").At("players/eve").Delete()), Refused);
}

TEST_P(EveryStoreTest, NameQueryReturnsOnlyTheLowestIds) {
  StartWithRules(R"({"players/{id}": {"asks": ["name = 2 first", "/id in 9"], "write": "{id}"}})");
  for (const char* const id : {"9", "10", "100", "11"})
    EXPECT_EQ(Await(Fake().Other(id).At(Concat("players/", id)).Set({{"name", "Ann"}})), Done);
  EXPECT_EQ(Ids(Await(Fake().Other("100").In("players").Where("name", Is::Equal, "Ann").Get()).documents), "910");
  const auto several =
      Fake().Other("100").In("players").Where(kDocumentId, Is::OneOf, V::List({"11", "9", "9", "x/y", "7"}));
  EXPECT_EQ(Ids(Await(several.Get()).documents), "119");
}

TEST_P(EveryStoreTest, ByIdFieldsAreLeftOutOfListsAndFutureStampsAreCut) {
  StartWithRules(R"({"players/{id}": {
    "has": {"name": "text 9", "story": "text 99", "diary": "text 9", "at": "stamp"}, "asks": ["9", "/id in 9"], "byId": ["story"], "private": ["diary"], "write": "{id}"}})");
  store.SetServerTime(Clock::Utc());
  const auto write = [&](const char* id, int64_t ahead) {
    const Fields fields = {{"name", id}, {"story", "long"}, {"diary", "mine"}, {"at", Clock::Utc().Unix() + ahead}};
    return Await(Fake().Other(id).At(Concat("players/", id)).Merge(fields));
  };
  EXPECT_EQ(write("7", 10), Done);
  EXPECT_EQ(write("8", 100'000), Done);
  const DocumentList all = Await(Fake().Other("7").In("players").Get());
  ASSERT_EQ(all.documents.size(), 2u);
  EXPECT_EQ(all.documents[0]["story"], "long");
  EXPECT_TRUE(all.documents[1]["story"].IsNull());
  EXPECT_EQ(all.documents[1]["name"], "8");
  const DocumentQuery both = Fake().Other("7").In("players").Where(kDocumentId, Is::OneOf, V::List({"7", "8"}));
  const DocumentList named = Await(both.Get());
  ASSERT_EQ(named.documents.size(), 2u);
  EXPECT_EQ(named.documents[0]["story"], "long");
  EXPECT_TRUE(named.documents[1]["story"].IsNull());
  const Document alone = Await(Fake().Other("7").At("players/8").Get());
  EXPECT_EQ(alone["story"], "long");
  EXPECT_TRUE(alone["diary"].IsNull());
  EXPECT_EQ(Await(Fake().Other("8").At("players/8").Get())["diary"], "mine");
  EXPECT_EQ(all.documents[0]["at"], Clock::Utc().Unix() + 10);
  EXPECT_LT(*all.documents[1]["at"].AsInteger(), Clock::Utc().Unix() + 60);

  Record(Fake().Other("7").In("players"));
  Advance(2);
  EXPECT_TRUE(last.all.at(1)["story"].IsNull());
  EXPECT_EQ(write("8", 20), Done);
  Advance(2);
  EXPECT_TRUE(last.all.at(1)["story"].IsNull());
  EXPECT_EQ(last.all.at(0)["story"], "long");
}

}  // namespace
