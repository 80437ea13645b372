#include <gmock/gmock.h>

#include "engine/cloud/DocumentWire.h"
#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/FieldJson.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/UserFiles.h"
#include "engine/run/Setup.h"
#include "tests/host/RawClient.h"
#include "tools/host/PostgresDocuments.h"
#include "tools/host/trial/TrialHosts.h"

namespace {

using enum CloudResult;

// The ids of the players Ann and Eve.
constexpr char kAnn[] = "7";
constexpr char kEve[] = "9";

std::string WithPartsFilled(std::string text) {
  for (size_t open = text.find('{'); open != text.npos; open = text.find('{')) {
    const size_t close = text.find('}', open);
    const std::string part = text.substr(open + 1, close - open - 1);
    const size_t dash = part.find('-');
    const std::string value = part == "second" ? "1700000000" : dash == part.npos ? kAnn : part.substr(dash + 1);
    text.replace(open, close - open + 1, value);
  }
  return text;
}

// Values for a type of field in document-rules.json, such as "int 100": the greatest that is allowed, and some that
// must be refused.
struct Samples {
  Samples(FieldValue greatest, std::vector<FieldValue> wrong)
      : greatest(std::move(greatest)), wrong(std::move(wrong)) {}
  explicit Samples(const Json::Node& type) {
    if (type.IsObject()) {
      Fields members;
      for (const Json::Node& member : type) members[member.Key()] = Samples(member).greatest;
      greatest = members;
      members["unknown"] = 1;
      wrong = {members, "text"};
    } else if (type.IsList()) {
      const Samples item(type[0]);
      const int64_t most = type[1].Int();
      greatest = FieldValue::List(std::vector<FieldValue>(size_t(std::min<int64_t>(most, 1000)), item.greatest));
      if (most < 1000) wrong = {FieldValue::List(std::vector<FieldValue>(size_t(most + 1), item.greatest))};
      wrong.push_back(FieldValue::List({item.wrong.front()}));
      wrong.emplace_back("text");
    } else {
      Fill(type.Text().substr(0, type.Text().find(' ')),
           Json::Node(type.Text().substr(type.Text().find(' ') + 1)).Int());
    }
  }

  void Fill(const std::string& name, int most) {
    const size_t count = name == "ids" ? size_t(most) : 0;
    const std::string ids = Strings::Replace(std::string(count, ','), ",", ",12");
    const std::string piled = "a" + Strings::Replace(std::string(9, '^'), "^", "\u0301");
    const std::string words(name == "words" || name == "name" ? size_t(most) : 0, 'W');
    if (!words.empty())
      greatest = words,
      wrong = {words + "W", "a\x07", "\u202Eevil", "\u2067evil", "\u3164", "\u2065", "\uFFF0\U000E0080", " ", piled, 1};
    if (name == "name") wrong.insert(wrong.end(), {"", "null", FieldValue()});
    if (name == "text") greatest = std::string(size_t(most), 'W'), wrong = {std::string(size_t(most) + 1, 'W'), 1};
    if (name == "id") greatest = "1234567890", wrong = {"07", " 7", "7a", std::string(960, '7'), 7};
    if (name == "ids")
      greatest = ids.substr(1), wrong = {ids.substr(1) + ",7", "7,,7", "7, 8", FieldValue::List({"7"})};
    if (name == "int") greatest = INT32_MAX, wrong = {int64_t(INT32_MAX) + 1, "7", 0.5};
    if (name == "int" && most > 0) greatest = most, wrong = {most + 1, -1};
    if (name == "long") greatest = INT64_MAX, wrong = {"7", true};
    if (name == "second")
      greatest = SignedToken::RealNow(), wrong = {int64_t(1) << 62, SignedToken::RealNow() + 86400, "7"};
    if (name == "ticks") {
      const int64_t now = DateTime::FromUnix(SignedToken::RealNow()).Ticks();
      greatest = now, wrong = {now + TimeSpan::kTicksPerDay, "7"};
    }
    if (name == "stamp") greatest = SignedToken::RealNow(), wrong = {"7", 0.5};
    if (name == "bool") greatest = true, wrong = {1, "True"};
  }

  FieldValue greatest;
  std::vector<FieldValue> wrong;
};

// Checks each kind of document in content/settings/document-rules.json, with PostgreSQL and with a database file.
class EveryKindTest : public testing::TestWithParam<bool> {
 protected:
  EveryKindTest() {
    EXPECT_EQ(server.EnrolAll({kAnn, kEve}), Done);
    const DocumentRules rules(kinds);
    if (postgres) {
      database = std::make_unique<PostgresDocuments>(postgres->Address(), rules);
    } else {
      database = std::make_unique<EmbeddedDocuments>(folder.Path() / "documents.db", rules, Sqlite::Flush::Never);
    }
  }

  std::optional<CloudResult> Write(const std::string& path, const std::string& field, const FieldValue& value) {
    const DateTime now = DateTime::FromUnix(SignedToken::RealNow());
    return database->Commit({.writes = {{WriteKind::Set, path, {{field, value}}}}, .serverTime = now, .isDeed = true});
  }

  const Json::Node kinds =
      Json::Parse(ReadWholeFile(Setup::ProjectFolder() / "content/settings/document-rules.json").value_or(""),
                  "document-rules.json");
  const TempFolder folder;
  std::optional<TrialPostgres> postgres = GetParam() ? std::optional<TrialPostgres>(std::in_place) : std::nullopt;
  const TrialServer server{postgres ? postgres->Address() : (folder.Path() / "documents.db").string()};
  std::unique_ptr<DocumentStore> database;
};

INSTANTIATE_TEST_SUITE_P(Server, EveryKindTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "OnPostgres" : "OnAFile"; });

TEST_P(EveryKindTest, AcceptsItsLargestValuesAndNoUnknownFields) {
  ASSERT_GT(kinds.Size(), 15u);
  for (const Json::Node& kind : kinds) {
    EXPECT_TRUE(kind.Has("has")) << kind.Key();
    if (kind.Key() == "**") continue;
    const std::string path = WithPartsFilled(kind.Key());
    EXPECT_EQ(Write(path, "unknown", 1), Refused) << path;
    EXPECT_EQ(Write(path, "unknown", FieldValue()), Refused) << path;
    if (path != kind.Key()) EXPECT_EQ(Write(Strings::Replace(path, "/7", "/07"), "unknown", 1), Refused) << path;
    for (const Json::Node& field : kind["has"]) {
      const std::string name = WithPartsFilled(field.Key().substr(0, field.Key().find(' ')));
      Samples samples(field);
      if (kind["own"].Has(field.Key()))
        samples = field.Text() == "ticks" ? Samples{7, {8, "7"}} : Samples{kAnn, {kEve, 7}};
      SCOPED_TRACE(Concat(path, " ", name));
      EXPECT_EQ(Write(path, name, samples.greatest), Done);
      for (const FieldValue& value : samples.wrong)
        EXPECT_EQ(Write(path, name, value), Refused) << FieldJson::Write(value).ToText().substr(0, 100);
      // These fields are named after the time, by which chats sort their lines. Lines from the year 9999 would always
      // be the newest, and would push out those of all others.
      if (field.Key().starts_with("{second}")) EXPECT_EQ(Write(path, "253402300799", samples.greatest), Refused);
    }
  }
}

TEST_P(EveryKindTest, KeepsWhatWasStoredBeforeThereWereLists) {
  const std::string path = "UserGameProgressData/7/Data/GlobalData";
  const Fields old = {{"Film", 1}, {"Level", "9"}, {"GivenOnce", std::string(70'000, 'x')}};
  ASSERT_EQ(server.OpenDatabase()->Commit({.writes = {{WriteKind::Set, path, old}}}), Done);
  HostedDocuments ann(server.ConnectionOf(kAnn));
  const auto save = [&](const Fields& fields) {
    return ann.Commit({.writes = {{WriteKind::Merge, path, fields}}, .user = kAnn});
  };
  EXPECT_EQ(save({{"Film", 2}}), Refused);
  EXPECT_EQ(save({{"GivenOnce", std::string(70'001, 'x')}}), Refused);
  EXPECT_EQ(save({{"Level", 10}, {"GivenOnce", std::string(69'999, 'x')}}), Done);
  EXPECT_EQ(save({{"Film", FieldValue::DeleteField()}}), Done);
}

TEST_P(EveryKindTest, IsClosedToStrangersAndToThoseWithoutAPass) {
  HostedDocuments eve(server.ConnectionOf(kEve));
  for (const Json::Node& kind : kinds) {
    if (kind["has"].Size() == 0) continue;
    const std::string path = WithPartsFilled(kind.Key());
    const Json::Node& field = *kind["has"].begin();
    const std::string name = WithPartsFilled(field.Key().substr(0, field.Key().find(' ')));
    const DocumentCommit commit{.writes = {{WriteKind::Merge, path, {{name, Samples(field).greatest}}}}, .user = kEve};
    EXPECT_EQ(eve.Commit(commit), Refused) << path;
    const std::string body = DocumentWire::Write(commit).ToText();
    EXPECT_THAT(RawClient(server.Address(), Post("commit", body)).Answer(),
                testing::StartsWith(body.size() > 8192 ? "413 " : "401 "))
        << path;
    const std::string read = Concat(R"({"place": ")", path, R"("})");
    const bool isPublic = path.starts_with("AssetBundle/");
    EXPECT_THAT(RawClient(server.Address(), Post("read", read)).Answer(),
                testing::StartsWith(isPublic ? "200 " : "401 "))
        << path;
    const DocumentSelection all{Document{.path = path}.Collection()};
    const DocumentSelection odd{.collection = all.collection, .filters = {{name, Is::Unequal, 1}}};
    EXPECT_EQ(eve.Read(odd, kEve).result, Refused) << path;
    EXPECT_EQ(eve.ReadNews(odd, kEve, eve.ReadNews(all, kEve, "").cursor).result, Refused) << path;
  }
}

// A document can be read only by its owner, unless its kind is in `shared`. Add a new kind there only if other players'
// games must read it.
TEST_P(EveryKindTest, CanBeReadOnlyByItsOwnerUnlessShared) {
  const std::string social = "FBLeaderBoardNew/LeaderBoard/";
  const std::set<std::string> shared = {
      social + "LBData/{id}",          social + "LBTeam/{team}",
      social + "LBChat/{team}",        social + "LBChat/{team}/Messages/{id}",
      "FBLeaderBoardNew/SpinRootData", "GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/{id}",
      "AssetBundle/MapBundle",         "AssetBundle/LevelBundle"};
  HostedDocuments eve(server.ConnectionOf(kEve));
  HostedDocuments ann(server.ConnectionOf(kAnn));
  for (const Json::Node& kind : kinds) {
    if (kind["has"].Size() == 0 || kind.Key().starts_with("UniqueIDPlatformRoot/")) continue;
    const std::string path = WithPartsFilled(kind.Key());
    const bool isLetter = kind.Key() == social + "Inbox/{message}";
    const Fields fields = isLetter ? Fields{{"sendTo", FieldValue::List({kAnn})}} : Fields();
    ASSERT_EQ(server.OpenDatabase()->Commit({.writes = {{WriteKind::Set, path, fields}}}), Done) << path;
    const DocumentSelection one = DocumentSelection::Of(path);
    EXPECT_EQ(eve.Read(one, kEve).documents.size(), shared.contains(kind.Key())) << path;
    EXPECT_EQ(eve.ReadNews(one, kEve, "").fitting.size(), shared.contains(kind.Key())) << path;
    const bool isHers = kind["read"].Text() == "{id}" || isLetter;
    if (isHers) EXPECT_EQ(ann.Read(one, kAnn).documents.size(), 1u) << path;
  }
}

// For each of these queries, the database would have to read the records of all players.
TEST_P(EveryKindTest, QueriesThatScanAllPlayersAreRefused) {
  HostedDocuments eve(server.ConnectionOf(kEve));
  const std::string players = "FBLeaderBoardNew/LeaderBoard/LBData";
  const DocumentSelection::Filter cases[] = {{"DisplayName", Is::Equal, FieldValue()},
                                             {"DisplayName", Is::Equal, Fields{{"a", 1}}},
                                             {"DisplayName", Is::Equal, std::string("a\0b", 3)},
                                             {"DisplayName", Is::Unequal, "Ann"},
                                             {"TeamID", Is::Equal, "7"}};
  for (const DocumentSelection::Filter& filter : cases)
    EXPECT_EQ(eve.Read({.collection = players, .filters = {filter}}, kEve).result, Refused) << &filter - cases;
  EXPECT_EQ(eve.Read({.collection = players, .filters = {{"DisplayName", Is::Equal, "Ann"}}}, kEve).result, Found);
  DocumentSelection recent{players,
                           "",
                           {{"LastUpdateTime", Is::Above, "1"}},
                           {{"LastUpdateTime", Sorted::Down}, {"ReachLevel", Sorted::Down}}};
  EXPECT_EQ(eve.Read(recent, kEve).result, Refused);
  recent.filters[0].value = 1;
  EXPECT_EQ(eve.Read(recent, kEve).result, Found);
}

}  // namespace
