#include <gmock/gmock.h>

#include <thread>

#include "engine/cloud/DocumentWire.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/Crypto.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/FriendDeeds.h"
#include "game/deeds/GameFriendsRecords.h"
#include "game/deeds/PlayerDeeds.h"
#include "game/deeds/TeamChat.h"
#include "game/deeds/TeamDeeds.h"
#include "game/deeds/WorldDeeds.h"
#include "tests/host/RawClient.h"
#include "tools/host/trial/TrialHosts.h"

namespace {

using enum CloudResult;

// Ann (1) leads a private team with Bob (2), and Cleo (3) has asked to join it. Dora (4) leads a public team. Eve (9)
// attacks all of them with an altered game.
constexpr char kVillage[] = R"({
  "LBData/1": {"DisplayName": "Ann", "TeamID": "10", "ReachLevel": 10, "ViewedUsers": "2", "Request": 1},
  "LBData/2": {"DisplayName": "Bob", "TeamID": "10", "ReachLevel": 20},
  "LBData/3": {"DisplayName": "Cleo", "TeamID": "", "ReachLevel": 30},
  "LBData/4": {"DisplayName": "Dora", "TeamID": "11", "ReachLevel": 40, "FBUserID": "f4"},
  "LBData/9": {"DisplayName": "Eve", "TeamID": "", "ReachLevel": 50},
  "LBTeam/10": {"TeamID": "10", "TeamName": "Bakers", "TeamType": "Private", "Leader": "1", "CoLeader": "",
                "TeamUserIDs": "1,2", "Member": 2, "TeamScore": 30, "Help": 3},
  "LBTeam/11": {"TeamID": "11", "TeamName": "Open", "TeamType": "Public", "Leader": "4", "CoLeader": "",
                "TeamUserIDs": "4", "Member": 1, "TeamScore": 40, "Help": 0},
  "LBChat/10/Messages/2": {"50": "JoinedTeamType:Bob has joined the Team", "100": "ChatType:Hello", "200": "RequestingHeartType:1/5/{1_1:638},",
                           "300": "CookPassType:Coin/250/2"},
  "LBChat/10/Messages/3": {"400": "RequestToJoinTeamType:Cleo wants to join the Team"},
  "LBLivesData/2": {"500": "1:Ann"},
  "Inbox/7": {"messageText": "Hello", "sendTo": ["2", "9", "1"], "claimedBy": ["1"], "messageRewardData": [{"SelectRewardType": 0, "Amount": 50}]},
  "SpinRootData": {"UserId": "2", "DisplayName": "Bob"},
  "GlobalChat/2": {"{$ago:90000}": "old", "{$ago:60}":
    "{\"chatUserID\":\"2\",\"chatTime\":{$ago:60},\"chatMessageType\":3,\"chatMessage\":\"0/3/\"}"},
  "UserGameFriendDataBase/1": {"UserGameFriendsData":
    "{\"gameFriendRequests\":[],\"gameFriends\":[{\"userID\":\"2\",\"friendshipUniqueID\":\"5\"}]}"},
  "UserGameFriendDataBase/2": {"UserGameFriendsData":
    "{\"gameFriendRequests\":[],\"gameFriends\":[{\"userID\":\"1\",\"friendshipUniqueID\":\"5\"}]}"},
  "UserGameFriendshipDataBase/5": {"friendIds": ["1", "2"], "UserGameFriendShipData":
    "{\"friendshipUniqueID\":\"5\",\"friendIds\":[\"1\",\"2\"],\"gameFriendChatDatas\":[
      {\"chatUserID\":\"2\",\"chatTime\":70,\"chatMessageType\":3,\"chatMessage\":\"0/1/\"}]}"},
  "UserGameProgressData/1/Data/GlobalData": {"CoinsStorage": 200},
  "UniqueIDRoot/UniqueIDDoc": {"UniqueIDDocName": 20}
})";

std::string WithWholePaths(std::string text) {
  const std::string root = "\"FBLeaderBoardNew/";
  for (const char* const place : {"LBData", "LBTeam", "LBChat", "LBLivesData", "Inbox"})
    text = Strings::Replace(text, Concat("\"", place, "/"), Concat(root, "LeaderBoard/", place, "/"));
  text = Strings::Replace(text, "\"SpinRootData\"", root + "SpinRootData\"");
  return Strings::Replace(text, "\"GlobalChat/", "\"GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/");
}

struct Attempt {
  const char* what;
  const char* player;
  // The writes in JSON, as a game sends them to the server. Paths are shortened; see WithWholePaths.
  const char* writes;
};

// A server with PostgreSQL or with a database file. `direct` reaches the same database without the server and its
// rules.
class HostileClientTest : public testing::TestWithParam<bool> {
 protected:
  HostileClientTest() {
    const std::vector<std::string> ids = {"1", "2", "3", "4", "9"};
    EXPECT_EQ(server.EnrolAll(ids), Done);
    for (const std::string& id : ids) players.emplace(id, server.ConnectionOf(id));
    std::string problem;
    std::vector<DocumentWrite> village =
        ReadSeed(WithWholePaths(Strings::Replace(kVillage, "\n", " ")), "village", Now(), problem);
    EXPECT_EQ(problem, "");
    EXPECT_EQ(direct->Commit({.writes = village}), Done);
  }

  static DateTime Now() { return DateTime::FromUnixMilliseconds(SignedToken::RealNow() * 1000); }

  std::optional<CloudResult> Do(const Attempt& deed) {
    const std::string oneLine = Strings::Replace(deed.writes, "\n", " ");
    const std::string writes = Strings::Replace(oneLine, "NOW", Concat(Now().Unix()));
    const Json::Node body = Json::Parse(Concat("{\"writes\": [", WithWholePaths(writes), "]}"));
    EXPECT_TRUE(body.IsObject()) << deed.what << ": " << Json::Error();
    DocumentCommit commit = DocumentWire::ReadCommit(body);
    commit.user = deed.player;
    return players.at(deed.player).Commit(commit);
  }

  Document Stored(const std::string& path) {
    const std::string quoted = WithWholePaths(Concat("\"", path, "\""));
    const DocumentList found = direct->Read(DocumentSelection::Of(quoted.substr(1, quoted.size() - 2)), std::nullopt);
    return found.documents.empty() ? Document() : found.documents.front();
  }

  const TempFolder folder;
  const std::string file = folder.Path() / "documents.db";
  std::optional<TrialPostgres> postgres = GetParam() ? std::optional<TrialPostgres>(std::in_place) : std::nullopt;
  TrialServer server{postgres ? postgres->Address() : file};
  std::unique_ptr<DocumentStore> direct = server.OpenDatabase();
  std::map<std::string, HostedDocuments> players;
};

INSTANTIATE_TEST_SUITE_P(Server, HostileClientTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "OnPostgres" : "OnAFile"; });

TEST_P(HostileClientTest, NobodyRobsOrRulesOthers) {
  const Attempt refused[] = {
      {"a letter of her own", "9", R"(["Set", "Inbox/8", {"sendTo": ["1"], "messageRewardData": []}])"},
      {"a greater reward", "9", R"(["Merge", "Inbox/7", {"messageRewardData": [{"Amount": 2147483647}]}])"},
      {"a claim for another", "9", R"(["Merge", "Inbox/7", {"claimedBy": {"$union": ["2"]}}])"},
      {"a claim with a new letter", "9",
       R"(["Update", "Inbox/7", {"claimedBy": {"$union": ["9"]}, "messageText": "x"}])"},
      {"no letter any more", "9", R"(["Delete", "Inbox/7", {}])"},

      {"the lead of a team", "9", R"(["Merge", "LBTeam/10", {"Leader": "9"}])"},
      {"the lead from within", "2", R"(["Merge", "LBTeam/10", {"Leader": "2"}])"},
      {"the lead of a team that she joins in the same breath", "9",
       R"(["Merge", "LBTeam/11", {"Leader": "9", "TeamUserIDs": "4,9"}], ["Merge", "LBData/9", {"TeamID": "11"}])"},
      {"another name for a team", "2", R"(["Merge", "LBTeam/10", {"TeamName": "Mine"}])"},
      {"an end to a team", "2", R"(["Delete", "LBTeam/10", {}])"},
      {"a private team's door", "9", R"(["Merge", "LBTeam/10", {"TeamUserIDs": "1,2,9"}])"},
      {"a member's expulsion", "9", R"(["Merge", "LBTeam/10", {"TeamUserIDs": "1"}])"},
      {"a member's place", "9", R"(["Merge", "LBTeam/11", {"TeamUserIDs": "9"}])"},
      {"a conscript", "4",
       R"(["Merge", "LBTeam/11", {"TeamUserIDs": "4,3"}], ["Merge", "LBData/3", {"TeamID": "11"}])"},
      {"a team with others in it", "9",
       R"(["Create", "LBTeam/12", {"Leader": "9", "TeamUserIDs": "9,3", "TeamType": "Public"}])"},
      {"a team led by another", "9", R"(["Create", "LBTeam/12", {"Leader": "3", "TeamUserIDs": "9"}])"},
      {"many helps at once", "2", R"(["Merge", "LBTeam/10", {"Help": {"$increment": [1000]}}])"},

      {"another's name", "9", R"(["Merge", "LBData/1", {"DisplayName": "Fool"}])"},
      {"another's level", "9", R"(["Merge", "LBData/1", {"ReachLevel": 0}])"},
      {"another's team", "9", R"(["Merge", "LBData/1", {"TeamID": ""}])"},
      {"a seat in a team that does not list her", "9", R"(["Merge", "LBData/9", {"TeamID": "10"}])"},
      {"another's viewers", "9", R"(["Merge", "LBData/1", {"ViewedUsers": "9"}])"},
      {"a viewer who never looked", "9", R"(["Merge", "LBData/1", {"ViewedUsers": "2,3"}])"},
      {"many requests at once", "9", R"(["Merge", "LBData/1", {"Request": {"$increment": [50]}}])"},
      {"a player who is always online", "9", R"(["Merge", "LBData/1", {"LastUpdateTime": 9000000000}])"},
      {"another's end", "9", R"(["Delete", "LBData/1", {}])"},
      {"another's id for her own", "9", R"(["Merge", "LBData/9", {"ID": "1"}])"},
      {"requests that a team owes her", "9", R"(["Merge", "LBData/9", {"Request": -1000}])"},
      {"a level that nobody reaches", "9", R"(["Merge", "LBData/9", {"ReachLevel": 2147483647}])"},
      {"a name that rings", "9", R"(["Merge", "LBData/9", {"DisplayName": "Eve\u0007"}])"},
      {"a name that turns what follows it", "9", R"(["Merge", "LBData/9", {"DisplayName": "Eve\u202e"}])"},
      {"a name that nobody sees", "9", R"(["Merge", "LBData/9", {"DisplayName": "\u3164\u200b"}])"},
      {"an end that leaves her in her team", "4", R"(["Delete", "LBData/4", {}])"},
      {"a new record that is in no team", "4", R"(["Delete", "LBData/4", {}], ["Set", "LBData/4", {"ID": "4"}])"},

      {"a life in another's name", "9", R"(["Merge", "LBLivesData/2", {"600": "1:Ann"}])"},
      {"many lives at once", "9", R"(["Merge", "LBLivesData/2", {"601": "9:", "602": "9:", "603": "9:", "604": "9:",
       "605": "9:", "606": "9:"}])"},
      {"the lives of another", "9", R"(["Delete", "LBLivesData/2", {}])"},
      {"a stranger's help", "9",
       R"(["Merge", "LBChat/10/Messages/2", {"200": "RequestingHeartType:2/5/{1_1:638},{2_9:639},"}])"},
      {"help in another's name", "1",
       R"(["Merge", "LBChat/10/Messages/2", {"200": "RequestingHeartType:2/5/{1_1:638},{2_3:639},"}])"},
      {"a request that is full at once", "1",
       R"(["Merge", "LBChat/10/Messages/2", {"200": "RequestingHeartType:5/5/{1_1:638},{5_1:639},"}])"},
      {"a greater gift", "1", R"(["Merge", "LBChat/10/Messages/2", {"300": "CookPassType:Coin/9250/2,1"}])"},
      {"a gift taken in others' names too", "1",
       R"(["Merge", "LBChat/10/Messages/2", {"300": "CookPassType:Coin/250/2,3,1"}])"},
      {"words in another's mouth", "1", R"(["Merge", "LBChat/10/Messages/2", {"700": "ChatType:I am a fool"}])"},
      {"another's words changed", "1", R"(["Merge", "LBChat/10/Messages/2", {"100": "ChatType:Goodbye"}])"},
      {"words in a team that is not hers", "9", R"(["Merge", "LBChat/10/Messages/9", {"700": "ChatType:Hello"}])"},
      {"another's words to the world", "9", R"(["Merge", "GlobalChat/2", {"700": "{}"}])"},
      {"another's jackpot", "9", R"(["Merge", "SpinRootData", {"DisplayName": "Fool"}])"},

      {"a friend of others", "9",
       R"(["Merge", "UserGameFriendDataBase/1", {"UserGameFriendsData": "{\"gameFriendRequests\":[],
       \"gameFriends\":[]}"}])"},
      {"another chat for two friends", "9", R"(["Merge", "UserGameFriendDataBase/1", {"UserGameFriendsData":
       "{\"gameFriendRequests\":[],\"gameFriends\":[{\"userID\":\"2\",\"friendshipUniqueID\":\"hers\"}]}"}])"},
      {"a request in another's name", "9", R"(["Merge", "UserGameFriendDataBase/1", {"UserGameFriendsData":
       "{\"gameFriendRequests\":[{\"sentFromUser\":\"3\",\"sentToUser\":\"1\"}],
         \"gameFriends\":[{\"userID\":\"2\",\"friendshipUniqueID\":\"5\"}]}"}])"},
      {"a crowd of requests", "9", R"(["Merge", "UserGameFriendDataBase/2", {"UserGameFriendsData":
       "{\"gameFriendRequests\":[{\"sentFromUser\":\"9\",\"n\":1},{\"sentFromUser\":\"9\",\"n\":2},
         {\"sentFromUser\":\"9\",\"n\":3}],\"gameFriends\":[]}"}])"},
      {"a private chat", "9", R"(["Merge", "UserGameFriendshipDataBase/5", {"friendIds": ["1", "9"]}])"},
      {"another's coins", "9", R"(["Merge", "UserGameProgressData/1/Data/GlobalData", {"CoinsStorage": 0}])"},

      {"an id that is not out yet", "9", R"(["Merge", "UniqueIDPlatformRoot/20", {"Device": "device of 9"}])"},
      {"an invented player", "9", R"(["Merge", "UniqueIDPlatformRoot/90000001", {"Device": "device of 9"}])"},
      {"ids that are out already", "9", R"(["Merge", "UniqueIDRoot/UniqueIDDoc", {"UniqueIDDocName": 1}])"},
      {"a thousand ids", "9", R"(["Merge", "UniqueIDRoot/UniqueIDDoc", {"UniqueIDDocName": 1000}])"},
      {"a place of her own", "9", R"(["Set", "Eve/store", {"films": 1}])"},
      {"other content", "9", R"(["Merge", "AssetBundle/MapBundle", {"version": 9}])"},
      {"another time", "9", R"(["Set", "TestTime/TimeStore", {"myTimestamp": {"$time": "2050-01-01T00:00:00Z"}}])"},
  };
  for (const Attempt& deed : refused) EXPECT_EQ(Do(deed), Refused) << deed.what;
  // Eve must not find out which documents exist. So the answer is the same for those that don't.
  for (const char* const place : {"UserGameProgressData/1/Data/GlobalData", "UserGameProgressData/1/Data/MapData",
                                  "UserGameFriendshipDataBase/5", "UserGameFriendshipDataBase/6", "Inbox/7", "Inbox/8"})
    EXPECT_EQ(Do({place, "9", Concat(R"(["Delete", ")", place, R"(", {}])").c_str()}), Refused) << place;
  EXPECT_EQ(Do({"her own end, with which friends would be left", "3", R"(["Delete", "LBData/3", {}])"}), Refused);

  for (const char* const secret : {"UserGameFriendshipDataBase/5", "UserGameProgressData/1/Data/GlobalData"})
    EXPECT_EQ(players.at("9").Read(DocumentSelection::Of(secret), "9").result, Refused) << secret;
  EXPECT_EQ(players.at("9").Read(DocumentSelection::Of("UserGameProgressData/1/Data/GlobalData"), "1").result, Refused);

  // Players can read a letter only if it is addressed to them.
  const std::string inbox = "FBLeaderBoardNew/LeaderBoard/Inbox";
  const auto lettersTo = [&](const char* reader, const char* name) {
    return players.at(reader).Read({inbox, "", {{"sendTo", Is::Contains, name}}}, reader);
  };
  EXPECT_FALSE(lettersTo("9", "9").documents.empty());
  EXPECT_EQ(lettersTo("9", "2").result, Refused);
  EXPECT_EQ(lettersTo("3", "Android").result, Found);
  for (const auto& [reader, result] : {std::pair("9", Found), {"3", Refused}}) {
    EXPECT_EQ(players.at(reader).Read(DocumentSelection::Of(inbox + "/7"), reader).result, result);
    EXPECT_EQ(players.at(reader).ReadNews(DocumentSelection::Of(inbox + "/7"), reader, "").result, result);
  }

  const std::string flood = Concat(R"(["Merge", "LBData/9", {"DisplayName": ")", std::string(30'000, 'W'), R"("}])");
  EXPECT_EQ(Do({"a flood for a name", "9", flood.c_str()}), Refused);
}

// The deeds in `cases` happen one after the other, and many depend on earlier ones.
TEST_P(HostileClientTest, ADeedIsDoneInTheCallersNameAndOnlyWhereHeMay) {
  using enum MessageType;
  const int64_t recent = Json::Node(Stored("GlobalChat/2").GetFields().rbegin()->first).AsInteger().value_or(0);
  const std::string flood(501, 'W');
  const Fields form = {{"TeamName", "Mine"}, {"TeamDESC", "Come!"}, {"TeamType", "Public"}, {"TeamIcon", 3}};
  Fields odd = form;
  odd["TeamType"] = "Secret";
  Fields nameless = form;
  nameless["TeamName"] = "\u2800\uFFF0";
  Fields unnamed = form;
  unnamed["TeamName"] = " null";
  const struct {
    const char* what;
    const char* player;
    DeedCall deed;
    // Why the deed is refused. Empty if it must succeed.
    const char* why;
  } cases[] = {
      {"what nobody can do", "9", {"player.rob", {{"player", "1"}}}, "unknown"},
      {"a letter to others", "3", PlayerDeeds::ClaimLetter("7"), "gone"},
      {"a letter that comes with his claim", "1", PlayerDeeds::ClaimLetter("7"), "claimed"},
      {"his letter", "2", PlayerDeeds::ClaimLetter("7"), ""},
      {"his letter again", "2", PlayerDeeds::ClaimLetter("7"), "claimed"},
      {"nobody's profile", "9", PlayerDeeds::RecordProfileView("77"), "nobody"},
      {"a place that is no profile", "9", PlayerDeeds::RecordProfileView("1/Accepted/Lives"), "nobody"},
      {"a profile", "9", PlayerDeeds::RecordProfileView("1"), ""},
      {"a profile again", "9", PlayerDeeds::RecordProfileView("1"), ""},
      {"the jackpot", "9", PlayerDeeds::RecordJackpotWin(), ""},

      {"words in a team that is not hers", "9", TeamChat::Say("10", ChatType, "Hello"), "left"},
      {"a notice that is not true", "2", TeamChat::Say("10", LeaveType, "Ann has left this Team"), "kind"},
      {"more than fits", "2", TeamChat::Say("10", ChatType, flood), "length"},
      {"nothing", "2", TeamChat::Say("10", ChatType, "  "), "length"},
      {"a gift of riches", "2", TeamChat::Say("10", CookPassType, "Coin/9999/"), "gift"},
      {"words", "2", TeamChat::Say("10", ChatType, " Hello all "), ""},
      {"words that nobody sees", "2", TeamChat::Say("10", ChatType, "\u3164\u200B\u202E\x07"), "length"},
      {"a request for lives", "1", TeamChat::Say("10", RequestingHeartType, "0/5/"), ""},
      {"a second one at once", "1", TeamChat::Say("10", RequestingHeartType, "0/5/"), "often"},
      {"a gift", "2", TeamChat::Say("10", CookPassType, "Coin/250/1,3,9"), ""},
      {"a stranger's help", "9", TeamChat::Help("2", 200), "left"},
      {"help for himself", "2", TeamChat::Help("2", 200), "own"},
      {"help", "1", TeamChat::Help("2", 200), ""},
      {"help again", "1", TeamChat::Help("2", 200), "given"},
      {"help with what is no request", "1", TeamChat::Help("2", 100), "gone"},
      {"a part of a gift", "1", TeamChat::Claim("2", 300), ""},
      {"a second part", "1", TeamChat::Claim("2", 300), "claimed"},
      {"another's words deleted", "3", TeamChat::Delete("10", "2", 100), "others"},
      {"the notice of his own arrival deleted", "2", TeamChat::Delete("10", "2", 50), "others"},
      {"a member's words deleted by his leader", "1", TeamChat::Delete("10", "2", 100), ""},
      {"all of a team's words deleted by a member", "2", TeamChat::Clear("10"), "others"},

      {"a private team's door", "9", TeamDeeds::Move("10"), "private"},
      {"a team that is not there", "9", TeamDeeds::Move("77"), "gone"},
      {"a member's own guest", "2", TeamDeeds::Admit("3", 400), "others"},
      {"who has not asked", "1", TeamDeeds::Admit("9", 400), "gone"},
      {"who has asked", "1", TeamDeeds::Admit("3", 400), ""},
      {"the lead from within", "2", TeamDeeds::Appoint("2"), "others"},
      {"a co-leader", "1", TeamDeeds::Appoint("2"), ""},
      {"his leader's expulsion", "2", TeamDeeds::Remove("1"), "others"},
      {"a member's expulsion by a member", "3", TeamDeeds::Remove("2"), "others"},
      {"a member's expulsion", "2", TeamDeeds::Remove("3"), ""},
      {"another name for a team", "2", TeamDeeds::Edit("10", form), "others"},
      {"a team of an odd kind", "9", TeamDeeds::Create("12", odd), "type"},
      {"a team whose name nobody sees", "9", TeamDeeds::Create("12", nameless), "name"},
      {"a team whose name says that there is none", "9", TeamDeeds::Create("12", unnamed), "name"},
      {"another's team", "9", TeamDeeds::Create("11", form), "gone"},
      {"a team of her own", "9", TeamDeeds::Create("12", form), ""},
      {"a second team", "9", TeamDeeds::Create("13", form), "member"},
      {"another team, whereby hers ends", "9", TeamDeeds::Move("11"), ""},
      {"a leader's farewell", "4", TeamDeeds::Move(""), ""},

      {"a request to oneself", "9", FriendDeeds::SendRequest("9"), "nobody"},
      {"a friend who has not asked", "9", FriendDeeds::Accept("1", "8"), "gone"},
      {"a friend from the social network who has not asked", "9", FriendDeeds::Accept("4", "8"), "gone"},
      {"a request", "9", FriendDeeds::SendRequest("1"), ""},
      {"a request to whom has asked", "1", FriendDeeds::SendRequest("9"), "asked"},
      {"a request between others", "3", FriendDeeds::DropRequest("9", "1"), "others"},
      {"another's chat for the new one", "1", FriendDeeds::Accept("9", "5"), "id"},
      {"a new friend", "1", FriendDeeds::Accept("9", "8"), ""},
      {"words in others' chat", "9", FriendDeeds::Say("5", ChatType, "Hello"), "parted"},
      {"words", "9", FriendDeeds::Say("8", ChatType, "Hello"), ""},
      {"a request to her friend", "9", FriendDeeds::Say("8", RequestingHeartType, "0/1/"), ""},
      {"a second one at once", "9", FriendDeeds::Say("8", RequestingHeartType, "0/1/"), "often"},
      {"a life that nobody asked for", "9", FriendDeeds::Say("8", HelpType, "1"), "kind"},
      {"another's words deleted", "1", FriendDeeds::Delete("5", "2", 70), "others"},
      {"a life for a friend", "1", FriendDeeds::Help("5", "2", 70), ""},
      {"a second life", "1", FriendDeeds::Help("5", "2", 70), "given"},
      {"a parting", "1", FriendDeeds::Unfriend("2"), ""},

      {"a life in the world's chat that nobody asked for", "9", WorldDeeds::Say(HelpType, "1"), "kind"},
      {"words to the world", "9", WorldDeeds::Say(ChatType, "Hello"), ""},
      {"a request to the world", "9", WorldDeeds::Say(RequestingHeartType, "0/3/"), ""},
      {"a second one at once", "9", WorldDeeds::Say(RequestingHeartType, "0/3/"), "often"},
      {"a life for anybody", "9", WorldDeeds::Help("2", recent), ""},
      {"a second life for him", "9", WorldDeeds::Help("2", recent), "given"},
      {"the end of a member", "9", FriendDeeds::DeletePlayer("11"), "member"},
  };
  for (const auto& [what, player, deed, why] : cases) {
    DeedCall call = deed;
    call.player = player;
    const DeedAnswer answer = players.at(player).Perform(call);
    EXPECT_EQ(answer.result, *why ? Cancelled : Done) << what;
    EXPECT_EQ(answer.Why(), why) << what;
  }
  DeedCall forged = PlayerDeeds::ClaimLetter("7");
  forged.player = "9";
  EXPECT_EQ(players.at("3").Perform(forged).result, Refused);

  const std::pair<std::string, FieldValue> stored[] = {
      {"Inbox/7 claimedBy", FieldValue::List({"1"})},
      {"SpinRootData DisplayName", "Eve"},
      {"LBData/1 ViewedUsers", "2,9"},
      {"LBData/1 Help", 1},
      {"LBData/2 Request", 1},
      {"LBData/3 TeamID", ""},
      {"LBData/9 TeamID", "11"},
      {"LBTeam/10 TeamUserIDs", "1,2"},
      {"LBTeam/10 Member", 2},
      {"LBTeam/10 TeamScore", 30},
      {"LBTeam/10 Help", 4},
      {"LBTeam/11 Leader", "9"},
      {"LBTeam/11 TeamScore", 50},
      {"LBChat/10/Messages/2 300", "CookPassType:Coin/250/2,1"},
  };
  for (const auto& [place, value] : stored) {
    const size_t space = place.find(' ');
    EXPECT_TRUE(Stored(place.substr(0, space))[place.substr(space + 1)] == value) << place;
  }
  for (DeedCall end : {TeamDeeds::Move(""), FriendDeeds::DeletePlayer("11")}) {
    end.player = "9";
    EXPECT_EQ(players.at("9").Perform(end).result, Done) << end.name;
  }
  // With Eve's player, her messages are deleted too. The lives that she has given stay in Bob's mailbox.
  for (const char* const gone : {"GlobalChat/9", "LBData/9"}) EXPECT_FALSE(Stored(gone).IsFound()) << gone;
  EXPECT_EQ(Stored("LBLivesData/2").GetFields().size(), 4u);
  for (const char* const gone : {"LBTeam/12", "LBChat/12/Messages/9", "UserGameFriendshipDataBase/5"})
    EXPECT_FALSE(Stored(gone).IsFound()) << gone;
}

TEST_P(HostileClientTest, FullRequestListDropsStrangersFirst) {
  constexpr int kFirst = 1000;
  constexpr int kMax = 200;
  const auto ask = [&](const std::string& player) {
    DeedCall deed = FriendDeeds::SendRequest("4");
    deed.player = player;
    deed.now = Now();
    EXPECT_EQ(direct->Perform(deed).Why(), "") << player;
  };
  const auto knows = [&](const std::string& player, const std::string& asker) {
    return Stored("UserGameFriendDataBase/" + player)["UserGameFriendsData"].Text().find(
               Concat(R"("sentFromUser":")", asker, "\"")) != std::string::npos;
  };
  // Cleo (3) is in Dora's (4) team, and Eve (9) has a friend in common with Dora. All others who ask Dora are
  // strangers.
  const auto befriend = [&](const char* player) {
    const Fields friends = {{"UserGameFriendsData",
                             R"({"gameFriendRequests":[],"gameFriends":[{"userID":"2","friendshipUniqueID":"x"}]})"}};
    direct->Commit({.writes = {{WriteKind::Set, DeedPaths::Friends(player), friends}}});
  };
  befriend("4");
  befriend("9");
  direct->Commit({.writes = {{WriteKind::Merge, DeedPaths::Player("3"), {{"TeamID", "11"}}}}});
  ask("3");
  ask("9");
  for (int i = 0; i < kMax; ++i) ask(Concat(kFirst + i));
  EXPECT_TRUE(knows("4", "3") && knows("4", "9") && knows("4", Concat(kFirst + kMax - 1)));
  // The request of the first stranger was deleted to make room. This player may ask again.
  for (const std::string& list : {std::string("4"), Concat(kFirst)}) EXPECT_FALSE(knows(list, Concat(kFirst)));
  ask(Concat(kFirst));
  EXPECT_TRUE(knows("4", Concat(kFirst)) && knows(Concat(kFirst), Concat(kFirst)));
  EXPECT_FALSE(knows("4", Concat(kFirst + 2)));
}

TEST_P(HostileClientTest, GlobalChatDropsTheOldestAndLimitsEachPlayer) {
  using enum MessageType;
  const int64_t now = Now().Unix();
  const auto store = [&](const std::string& who, std::initializer_list<std::pair<int64_t, MessageType>> lines) {
    Fields said;
    for (const auto& [second, kind] : lines)
      said[Concat(second)] = Json::Write(GameFriendChatData{who, second, int(kind), "2"});
    EXPECT_EQ(direct->Commit({.writes = {{WriteKind::Set, DeedPaths::WorldChat(who), said}}}), Done);
  };
  store("1", {{now - 9000, ChatType}, {now - 10, ChatType}});
  store("4", {{now - 8998, ChatType}});
  for (int i = 0; i < 208; ++i) store(Concat(1000 + i), {{now - 5000 + i, ChatType}});
  const auto say = [&](int second) {
    DeedCall line = WorldDeeds::Say(ChatType, Concat("Buy! ", second));
    line.player = "9";
    line.now = DateTime::FromUnix(now + second);
    EXPECT_TRUE(direct->Perform(line).IsDone());
  };
  const auto count = [&] {
    size_t lines = 0;
    for (const Document& said : direct->Read(DocumentSelection{DeedPaths::WorldChat()}, std::nullopt))
      lines += said.GetFields().size();
    return lines;
  };
  say(0);
  EXPECT_EQ(count(), 200u);
  EXPECT_EQ(Stored("GlobalChat/1").GetFields().size(), 1u);
  EXPECT_FALSE(Stored("GlobalChat/4").IsFound());
  DeedCall request = WorldDeeds::Say(RequestingHeartType, "0/3/");
  request.player = "9";
  request.now = DateTime::FromUnix(now + 1);
  EXPECT_TRUE(direct->Perform(request).IsDone());
  for (int second = 2; second < 60; ++second) say(second);
  EXPECT_EQ(Stored("GlobalChat/9").GetFields().size(), 20u);
  EXPECT_TRUE(Stored("GlobalChat/9").Has(Concat(now + 1))) << "his request for lives waits for somebody";
  EXPECT_TRUE(Stored("GlobalChat/1207").IsFound());
}

// Games read only a limited number of documents from a team's chat. Requests to join must not take the place of
// messages.
TEST_P(HostileClientTest, ManyJoinRequestsDoNotPushOutChatMessages) {
  const auto perform = [&](const std::string& player, DeedCall deed) {
    deed.player = player;
    deed.now = Now();
    EXPECT_EQ(direct->Perform(deed).Why(), "") << deed.name;
  };
  perform("2", TeamDeeds::Move(""));
  for (int i = 0; i < 60; ++i) perform(Concat(1000 + i), TeamChat::AskToJoin("10"));
  EXPECT_FALSE(Stored("LBChat/10/Messages/1009").IsFound());
  // Player 1030 withdraws the request to join. So the next request pushes out this player, and not those who have
  // waited longer.
  const Document passer = Stored("LBChat/10/Messages/1030");
  perform("1030", TeamChat::Delete("10", "1030", std::stoll(passer.GetFields().begin()->first)));
  perform("1060", TeamChat::AskToJoin("10"));
  for (const char* const there : {"1010", "1059", "1060"})
    EXPECT_EQ(Stored(Concat("LBChat/10/Messages/", there)).GetFields().size(), 1u) << there;
  EXPECT_EQ(Stored("LBChat/10/Messages/2")["100"], "ChatType:Hello");
}

TEST_P(HostileClientTest, RepeatedJoiningAddsOneNoticeADay) {
  using enum MessageType;
  // Begins at noon of the next day, so that no midnight comes between the first steps.
  int64_t second = Now().Unix() / 86400 * 86400 + 86400 + 43200;
  const auto perform = [&](const std::string& player, DeedCall deed) {
    deed.player = player;
    deed.now = DateTime::FromUnix(second += 5);
    const DeedAnswer answer = direct->Perform(deed);
    EXPECT_TRUE(answer.IsDone()) << deed.name << ": " << answer.Why();
  };
  const auto kindsOf = [&](const std::string& place) {
    const Document said = Stored(place);
    std::vector<std::string> kinds;
    for (const auto& [name, text] : said.GetFields()) kinds.push_back(text.Text().substr(0, text.Text().find(':')));
    return kinds;
  };
  for (int day = 0; day < 2; ++day, second += 86400) {
    for (int i = 0; i < 3; ++i) {
      perform("9", TeamDeeds::Move("11"));
      if (i == 0) perform("9", TeamChat::Say("11", ChatType, "Hello"));
      perform("9", TeamDeeds::Move(""));
    }
  }
  EXPECT_THAT(kindsOf("LBChat/11/Messages/9"), testing::ElementsAre("ChatType", "LeaveType", "ChatType", "LeaveType"));
  const size_t before = kindsOf("LBChat/10/Messages/2").size();
  for (int i = 0; i < 2; ++i) {
    perform("1", TeamDeeds::Appoint("2"));
    perform("1", TeamDeeds::TellOfCoLeader());
    perform("1", TeamDeeds::Appoint(""));
  }
  EXPECT_EQ(kindsOf("LBChat/10/Messages/2").size(), before + 4);
}

// A player's level comes from the device, so cheaters can claim any level. When a leader leaves, newcomers with high
// levels must not get the team.
TEST_P(HostileClientTest, ACrowdThatComesIntoATeamDoesNotTakeItOver) {
  const auto perform = [&](const std::string& player, DeedCall deed) {
    deed.player = player;
    deed.now = Now();
    return direct->Perform(deed).IsDone();
  };
  EXPECT_TRUE(perform("9", TeamDeeds::Move("11")));
  direct->Commit({.writes = {{WriteKind::Merge, DeedPaths::TeamNotes("11"), {{"Came_9", 50}}}}});
  int admitted = 0;
  for (int i = 0; i < 40; ++i) {
    const std::string id = Concat(1000 + i);
    direct->Commit({.writes = {{WriteKind::Set, DeedPaths::Player(id), {{"ReachLevel", 9999}}}}});
    admitted += perform(id, TeamDeeds::Move("11"));
  }
  EXPECT_EQ(admitted, 28);
  EXPECT_TRUE(perform("4", TeamDeeds::Move("")));
  EXPECT_EQ(Stored("LBTeam/11")["Leader"], "9");
}

TEST_P(HostileClientTest, LetterToAllSendsEachPlayerOnlyTheirPart) {
  constexpr int kReceivers = 45'000;
  std::vector<FieldValue> all = {"2"};
  for (int i = 0; i < kReceivers; ++i) all.emplace_back(Concat(1'000'000 + i));
  const std::vector<FieldValue> early(all.begin() + 1, all.end());
  const Fields letter = {
      {"messageText", "For all"}, {"sendTo", FieldValue::List(all)}, {"claimedBy", FieldValue::List(early)}};
  EXPECT_EQ(direct->Commit({.writes = {{WriteKind::Set, DeedPaths::Letter("8"), letter}}}), Done);
  const int64_t version = Stored("Inbox/8").version;
  const DocumentSelection his{.collection = Document{.path = DeedPaths::Letter("8")}.Collection(),
                              .filters = {{"sendTo", Is::Contains, "2"}}};
  const DocumentList seen = players.at("2").Read(his, "2");
  ASSERT_FALSE(seen.documents.empty());
  EXPECT_EQ(seen.documents.back()["claimedBy"], FieldValue::List({"1000000"}));
  EXPECT_EQ(seen.documents.back()["messageText"], "For all");
  for (const char* const why : {"", "claimed"}) {
    DeedCall claim = PlayerDeeds::ClaimLetter("8");
    claim.player = "2";
    const DeedAnswer answer = players.at("2").Perform(claim);
    EXPECT_EQ(answer.Why(), why);
    EXPECT_FALSE(answer.values["letter"]["sendTo"].IsList());
  }
  EXPECT_EQ(Stored("Inbox/8").version, version);
}

TEST_P(HostileClientTest, DeclinedPlayersMayAskAgainAndNewcomersInheritNoTeam) {
  using enum MessageType;
  const DateTime start = Now();
  const auto perform = [&](const std::string& player, DeedCall deed, int days = 0) {
    deed.player = player;
    deed.now = DateTime::FromUnix(start.Unix() + days * 86400);
    const DeedAnswer answer = direct->Perform(deed);
    return answer.IsDone() ? "done" : answer.Why();
  };
  const auto knows = [&](const std::string& player, const std::string& asker) {
    return Stored("UserGameFriendDataBase/" + player)["UserGameFriendsData"].Text().find(
               Concat(R"("sentFromUser":")", asker, "\"")) != std::string::npos;
  };
  for (int time = 0; time < 2; ++time) {
    EXPECT_EQ(perform("9", FriendDeeds::SendRequest("4")), "done");
    EXPECT_TRUE(knows("9", "9") && knows("4", "9"));
    EXPECT_EQ(perform("4", FriendDeeds::DropRequest("9", "4")), "done");
    EXPECT_FALSE(knows("9", "9") || knows("4", "9"));
  }
  EXPECT_EQ(perform("9", FriendDeeds::SendRequest("4")), "done");
  EXPECT_EQ(perform("4", FriendDeeds::Accept("9", "8")), "done");

  EXPECT_EQ(perform("3", TeamDeeds::Move("11")), "done");
  EXPECT_EQ(perform("4", TeamDeeds::Remove("3")), "done");
  EXPECT_EQ(perform("3", TeamDeeds::Move("11")), "done");
  EXPECT_EQ(perform("3", TeamDeeds::Move("")), "done");
  EXPECT_EQ(perform("1", TeamChat::Delete("10", "3", 400)), "done");
  EXPECT_EQ(perform("3", TeamChat::AskToJoin("10")), "done");

  EXPECT_EQ(perform("1", TeamChat::Say("10", RequestingHeartType, "0/5/")), "done");
  const std::string second = Stored("LBChat/10/Messages/1").GetFields().rbegin()->first;
  EXPECT_EQ(perform("1", TeamChat::Delete("10", "1", std::stoll(second))), "done");
  EXPECT_EQ(perform("1", TeamChat::Say("10", RequestingHeartType, "0/5/")), "often");

  // Players who have joined within the last month don't inherit a team, whatever their level.
  const std::string asked = Stored("LBChat/10/Messages/3").GetFields().rbegin()->first;
  EXPECT_EQ(perform("1", TeamDeeds::Admit("3", std::stoll(asked)), 1), "done");
  EXPECT_EQ(perform("1", TeamDeeds::Move(""), 20), "done");
  EXPECT_EQ(Stored("LBTeam/10")["Leader"], "2");
  EXPECT_EQ(perform("2", TeamDeeds::Move(""), 21), "done");
  EXPECT_EQ(Stored("LBTeam/10")["Leader"], "3");
}

// Bob fills his public record up to its maximum size. Other players' deeds must still be able to change it.
TEST_P(HostileClientTest, WhoFillsHisRecordCanStillBeRemoved) {
  const std::string place = "LBData/2";
  const auto write = [&](const std::string& field, const std::string& text) {
    return Do({"more", "2", Concat(R"(["Merge", "LBData/2", {")", field, R"(": ")", text, R"("}])").c_str()}) == Done;
  };
  const std::pair<const char*, int> fields[] = {{"AchievementDataKey", 12000},      {"ProgressDateDictKey", 4000},
                                                {"vipOfferPlayerDataKeyNew", 4000}, {"ChefFortuneData", 4000},
                                                {"ProgressDictKey", 2000},          {"TeamQuestPrefsDatastring", 2000},
                                                {"GoogleProfileUrl", 500},          {"FBProfilePicUrl", 500}};
  for (const auto& [field, most] : fields) EXPECT_TRUE(write(field, std::string(size_t(most), 'W')));
  // The list of visitors doesn't count towards the maximum size.
  const std::string visitors = "1" + Strings::Replace(std::string(998, ','), ",", ",1000001");
  direct->Commit({.writes = {{WriteKind::Merge, DeedPaths::Player("2"), {{"ViewedUsers", visitors}}}}});
  EXPECT_TRUE(write("Slogan", "One more"));
  EXPECT_FALSE(write("AchievementDataKey", Strings::Replace(std::string(12000, 'W'), "W", "\u00e9")));
  const DeedCall deeds[] = {PlayerDeeds::RecordProfileView("2"), TeamDeeds::Appoint("2"), TeamChat::Help("2", 200),
                            TeamDeeds::Remove("2")};
  for (DeedCall deed : deeds) {
    deed.player = "1";
    EXPECT_EQ(players.at("1").Perform(deed).result, Done) << deed.name;
  }
  EXPECT_EQ(Stored(place)["TeamID"], "");
}

// Some letters take 3 bytes, and control characters take 6. Even if a member's chat document is full of them, the
// leader's deeds must still be able to write notices into it.
TEST_P(HostileClientTest, FullChatDocumentsAcceptNewMessages) {
  const std::string signs(500, '\x01');
  std::string letters;
  for (int letter = 0; letter < 500; ++letter) letters += "\u0e01";
  for (const std::string& longest : {letters, signs}) {
    const int64_t now = Now().Unix();
    Fields team, world;
    for (int64_t line = 0; line < 70; ++line) {
      team[Concat(now + line)] = "ChatType:" + longest;
      world[Concat(now + line)] = longest;
    }
    const DocumentWrite full[] = {{WriteKind::Set, DeedPaths::TeamChat("10", "2"), team},
                                  {WriteKind::Set, DeedPaths::WorldChat("9"), world}};
    EXPECT_EQ(direct->Commit({.writes = {full[0], full[1]}}), Done);
    const std::tuple<const char*, DeedCall, const char*> deeds[] = {
        {"2", TeamChat::Say("10", MessageType::ChatType, letters), "often"},
        {"9", WorldDeeds::Say(MessageType::ChatType, letters), "often"},
        {"1", TeamDeeds::Appoint("2"), ""},
        {"1", TeamDeeds::Appoint(""), ""}};
    for (auto [player, deed, why] : deeds) {
      deed.player = player;
      const DeedAnswer answer = players.at(player).Perform(deed);
      EXPECT_EQ(answer.Why(), why) << deed.name;
      EXPECT_NE(answer.result, Refused) << deed.name;
    }
  }
}

TEST_P(HostileClientTest, AFriendWhoTalksWithoutAPauseLeavesTheOtherRoom) {
  int64_t second = Now().Unix();
  const auto say = [&](const char* player, const std::string& text) {
    DeedCall deed = FriendDeeds::Say("5", MessageType::ChatType, text);
    deed.player = player;
    deed.now = DateTime::FromUnixMilliseconds(second * 1000);
    return direct->Perform(deed).Why();
  };
  for (int line = 0; line < 100; ++line, ++second) EXPECT_EQ(say("1", Concat(line, std::string(470, 'x'))), "");
  EXPECT_LT(DocumentWire::Write(Stored("UserGameFriendshipDataBase/5")).ToText().size(), 45'000u);
  for (int line = 0; line < 60; ++line) say("1", Concat("More ", line));
  EXPECT_EQ(say("1", "And more!"), "often");
  for (const char* const line : {"Please stop.", "Now!", "Bye."}) EXPECT_EQ(say("2", line), "");
}

TEST_P(HostileClientTest, DeedsDoneAtOnceLoseNothingAndOneSentTwiceIsDoneOnce) {
  constexpr int kVisitors = 40;
  std::vector<std::string> ids;
  for (int i = 0; i < kVisitors; ++i) ids.push_back(Concat(100 + i));
  ASSERT_EQ(server.EnrolAll(ids), Done);
  std::vector<std::jthread> visitors;
  for (const std::string& id : ids) {
    visitors.emplace_back([this, id] {
      DeedCall visit = PlayerDeeds::RecordProfileView("4");
      visit.player = id;
      EXPECT_TRUE(HostedDocuments(server.ConnectionOf(id)).Perform(visit).IsDone());
    });
  }
  visitors.clear();
  EXPECT_EQ(Strings::Split(Stored("LBData/4")["ViewedUsers"].Text(), ',').size(), size_t(kVisitors));

  DeedCall claim = PlayerDeeds::ClaimLetter("7");
  claim.sender = "phone";
  claim.number = 1;
  const std::string headers = Concat("Authorization: Bearer ", server.ConnectionOf("9").sessionTokenFor("9", false),
                                     "\r\nPlayer: ", Crypto::ToBase64("9"), "\r\n");
  const std::string request = Post("deed", DocumentWire::Write(claim).ToText(), headers);
  for (int time = 0; time < 2; ++time) {
    const Json::Node answer = Json::Parse(RawClient(server.Address(), request).Answer().substr(4));
    EXPECT_EQ(answer["result"].Text(), "Done");
    EXPECT_EQ(answer["told"]["letter"]["messageText"].Text(), "Hello");
    EXPECT_FALSE(answer["told"].Has("why"));
  }
}

TEST_P(HostileClientTest, NobodySpoilsWhatOthersHaveToRead) {
  const std::string many(30'000, 'W');
  const std::string name(2000, '7');
  const auto with = [](std::string writes, std::string_view mark, const std::string& text) {
    return Strings::Replace(std::move(writes), mark, text);
  };
  const std::string recent = Stored("GlobalChat/2").GetFields().rbegin()->first;
  struct Spoiling {
    const char* what;
    const char* player;
    std::string writes;
  };
  const std::string joins = R"(, ["Merge", "LBData/9", {"TeamID": "11"}])";
  std::string flood;
  for (int i = 0; i < 3000; ++i) flood += Concat(i > 0 ? ", " : "", "\"", 1000 + i, "\": \"RequestToJoinTeamType:\"");
  const Spoiling refused[] = {
      {"members as a list", "9", R"(["Merge", "LBTeam/11", {"TeamUserIDs": ["4", "9"]}])" + joins},
      {"members as an object", "9", R"(["Merge", "LBTeam/11", {"TeamUserIDs": {"4": 1, "9": 1}}])" + joins},
      {"members between many commas", "9", R"(["Merge", "LBTeam/11", {"TeamUserIDs": "4,,,,,,,,,9"}])" + joins},
      {"a member who counts often", "2",
       R"(["Merge", "LBTeam/10", {"TeamUserIDs": "1,1,1,1,1"}], ["Merge", "LBData/2", {"TeamID": ""}])"},
      {"viewers as a list", "9", R"(["Merge", "LBData/1", {"ViewedUsers": ["2", "9"]}])"},
      {"claimers as a text", "9", R"(["Merge", "Inbox/7", {"claimedBy": "9"}])"},

      {"a life with a long name", "9", with(R"(["Merge", "LBLivesData/2", {"NAME": "9:Eve"}])", "NAME", name)},
      {"a long number among the helpers", "9",
       with(R"(["Update", "GlobalChat/2", {"RECENT": "{\"chatMessage\":\"1/3/{1_9:NAME},\"}"}])", "NAME", name)},
      {"a flood in a list", "9", with(R"(["Merge", "LBData/9", {"DisplayName": ["MANY"]}])", "MANY", many)},
      {"a flood in many fields", "9",
       with(R"(["Merge", "LBData/9", {"a": "MANY", "b": "MANY", "c": "MANY", "d": "MANY"}])", "MANY", many)},
      {"a flood of requests to a team", "9", with(R"(["Merge", "LBChat/10/Messages/9", {FLOOD}])", "FLOOD", flood)},
      {"a flood with a request to be friends", "9",
       with(R"(["Merge", "UserGameFriendDataBase/2", {"UserGameFriendsData":
       "{\"gameFriendRequests\":[{\"sentFromUser\":\"9\",\"x\":\"MANY\"}],\"gameFriends\":[]}"}])",
            "MANY", many)},
      {"a friend who was not asked", "9",
       R"(["Merge", "UserGameFriendDataBase/2", {"UserGameFriendsData":
       "{\"gameFriendRequests\":[],\"gameFriends\":[{\"userID\":\"9\",\"friendshipUniqueID\":\"g\"}]}"}])"},
  };
  for (const auto& [what, player, text] : refused) {
    const std::string writes = with(text, "RECENT", recent);
    EXPECT_EQ(Do({what, player, writes.c_str()}), Refused) << what;
  }
  // Cleo has asked to join the Bakers, and then joined another team. The Bakers' leader can't admit her any more.
  const auto perform = [&](const char* player, DeedCall deed) {
    deed.player = player;
    return players.at(player).Perform(deed).Why();
  };
  EXPECT_EQ(perform("3", TeamDeeds::Move("11")), "");
  EXPECT_EQ(perform("1", TeamDeeds::Admit("3", 400)), "elsewhere");
}

// Players who ask for an id already have a session token and accounts, but no player yet.
TEST_P(HostileClientTest, AnIdIsGivenWithItsOwnerAndNeverTwice) {
  const auto enter = [&](const std::string& whose, const std::string& by, const std::string& leaves = "") {
    NewPlayer player = TrialServer::EntryOf(whose);
    player.leaves = leaves;
    return HostedDocuments(server.ConnectionOf(by)).RegisterPlayer(player);
  };
  EXPECT_EQ(enter("new", "new"), "20");
  // Asks for an id again, as if the answer had been lost.
  EXPECT_EQ(enter("new", "new"), "20");
  EXPECT_EQ(enter("new", "9"), "");
  EXPECT_EQ(enter("9", "9", "2"), "");
  EXPECT_EQ(enter("new", "new", "20"), "21");
  EXPECT_TRUE(Stored("UniqueIDPlatformRoot/20")["Goolge"].Items().empty());
  // Player 18's manor is shared by "host" and "guest". When the guest leaves it, only the host may still read its save.
  Fields shared = TrialServer::EntryOf("guest").owner;
  shared["Goolge"] =
      FieldValue::List({shared["Goolge"].Items()[0], TrialServer::EntryOf("host").owner["Goolge"].Items()[0]});
  const DocumentWrite manor{WriteKind::Set, "UniqueIDPlatformRoot/18", shared};
  EXPECT_EQ(direct->Commit({.writes = {manor}}), Done);
  const auto mayRead = [&](const char* who) {
    return HostedDocuments(server.ConnectionOf(who)).Read({"UserGameProgressData/18/Data"}, "18").result == Found;
  };
  EXPECT_TRUE(mayRead("guest") && mayRead("host"));
  EXPECT_EQ(enter("guest", "guest", "18"), "22");
  // It takes the server a moment to notice that the guest has left.
  for (int wait = 0; wait < 100 && mayRead("guest"); ++wait) std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_FALSE(mayRead("guest"));
  EXPECT_TRUE(mayRead("host"));
  EXPECT_EQ(HostedDocuments(server.ConnectionOf("")).RegisterPlayer({{{"Device", "device of "}}}), "");
  EXPECT_EQ(Stored("UniqueIDRoot/UniqueIDDoc")["UniqueIDDocName"], 23);

  // An account that belongs to one player can't be added to another. Otherwise the next phone that signs in to it might
  // load the wrong player.
  direct->Commit({.writes = {{WriteKind::Set, "UniqueIDPlatformRoot/17", {{"Device", "device of new"}}}}});
  const FieldValue account = TrialServer::EntryOf("new").owner["Goolge"].Items()[0];
  const DocumentWrite second{WriteKind::Merge, "UniqueIDPlatformRoot/17", {{"Goolge", FieldValue::Union(account)}}};
  EXPECT_EQ(HostedDocuments(server.ConnectionOf("new")).Commit({.writes = {second}, .user = "17"}), Refused);
  direct->Commit({.writes = {{WriteKind::Set, "UniqueIDPlatformRoot/21", {}}}});
  EXPECT_EQ(HostedDocuments(server.ConnectionOf("new")).Commit({.writes = {second}, .user = "17"}), Done);

  const std::optional<DateTime> time = players.at("9").TellTime({});
  ASSERT_TRUE(time);
  EXPECT_NEAR(double(time->Unix()), double(Now().Unix()), 5);
}

}  // namespace
