#include "engine/ui/Scroll.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/chat/screen/ViewTeamButtonController.h"
#include "tests/game/social/chat/Chat.h"

using testing::IsEmpty;

// What the rows of the team chat show, also if somebody has sent faulty messages.

namespace {

TEST(TeamChat, NobodyCanSpoilAnothersScreen) {
  Chat::Enter([](Game& game) {
    const std::string name = "@<size=900><b>X</b>";
    Chat::AddPlayer(game, "64", name);
    const std::pair<int64_t, FieldValue> kOddities[] = {{1, Concat("ChatType:", std::string(10'000, 'W'))},
                                                        {2, Concat("ChatType:a", std::string(400, '\n'), "b")},
                                                        {3, Fields{{"no", "text"}}},
                                                        {4, "RequestingHeartType:x/0/{"},
                                                        {5, "CookPassType:Coin/-9000/64"},
                                                        {INT64_MIN, "EmojiType:999"},
                                                        {Chat::Now(), "JoinedTeamType:x"},
                                                        {INT64_MAX, "ChatType:<color=red>@Lives</color>"}};
    Fields entries;
    for (const auto& [time, value] : kOddities) entries[Concat(time)] = value;
    Village::Operator().At(Chat::PathOf("64")).Merge(entries);
    game.Advance(0.5);
    EXPECT_EQ(Chat::Rows(game), 6);
    EXPECT_TRUE(game.Shows(name + " has joined the team"));
    EXPECT_TRUE(game.Shows("<color=red>@Lives</color>"));
    game.Tap("claim");
    game.Advance(0.5);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins);
    Scroll& scroll = game.Find("messages")->Get<List>()->GetScroll();
    EXPECT_LT(scroll.Range().y, 2200);
    scroll.SetVertical(1);
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("sticker"));
  });
}

TEST(TeamChat, AgesAreToldInTheirTwoLargestUnitsHoweverTheDevicesClockStands) {
  Play({.data = Social::Member()}, [](Game& game) {
    game.Cloud().SetServerAhead(-5 * 3600);
    Chat::Found(game);
    Chat::Open(game);
    const DateTime now = ServerClockPort::Get().CloudTime();
    ASSERT_GT(GameUtilities::Now(), now.AddHours(4));
    for (const auto& [seconds, text] : {std::pair(59, "60s ago"),
                                        {90, "1m 30s ago"},
                                        {3900, "1h 5m ago"},
                                        {51 * 3600, "2d 3h ago"},
                                        {-3605, "6s ago"}}) {
      EXPECT_EQ(MainMessage::GetPassedTime(now.AddSeconds(-seconds)), text);
    }
  });
}

TEST(TeamChat, TheViewTeamButtonShowsOneAtATimeForTwoSeconds) {
  Chat::Enter([](Game& game) {
    GameObject& place = *game.Find("messages");
    const size_t before = place.Children().size();
    for (int round = 0; round < 2; ++round) {
      ViewTeamButtonController::instance->ViewTeamClick(AllTeams::GetTeamDetail(Village::kTeam), place);
      game.Advance(1);
      ViewTeamButtonController::instance->ViewTeamClick(AllTeams::GetTeamDetail(Chat::kTeam), place);
      EXPECT_EQ(place.Children().size(), before + 1);
      game.Advance(1.1);
      EXPECT_EQ(place.Children().size(), before);
    }
    ViewTeamButtonController::instance->ViewTeamClick(AllTeams::GetTeamDetail(Village::kTeam), place);
    game.Tap("viewTeamButton");
    game.UntilPopup("AboutJoinTeamPopup");
    game.UntilShows(AllTeams::GetTeamDetail(Village::kTeam)->TeamName);
  });
}

TEST(TeamChat, AVandalsRecordAndNumbersSpoilNeitherScreenNorWallet) {
  const auto body = [](Game& game) {
    Social::AddVandal(game, "64", Chat::kTeam);
    int64_t time = Chat::Now();
    for (const char* const value :
         {"LeaveType:x", "RequestingHeartType:0/2147483647/", "CookPassType:Coin/2147483647/64"})
      Chat::Post(game, "64", ++time, value);
    Social::ExpectUnspoilt(game);
    game.Tap("claim");
    game.Advance(0.5);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 9999);
    Chat::Post(game, "64", ++time, Concat("ChatType:", std::string(10'000, 'W')));
    Chat::Post(game, "64", ++time, "RequestToJoinTeamType:x");
    Social::ExpectUnspoilt(game);
  };
  Chat::Enter(body, "57", "Private");
}

TEST(TeamChat, LongNamesAreShortenedInNotices) {
  Chat::Enter([](Game& game) {
    Chat::AddPlayer(game, "64", std::string(24, 'W'));
    for (const char* const notice : {"StartNewTeamType:x", "PromoteType:x", "LeaveType:x"}) {
      Chat::Post(game, "64", Chat::Now(), notice);
      game.Advance(1);
    }
    EXPECT_TRUE(game.Shows("WWWW… has been promoted by the leader"));
    EXPECT_THAT(FindBlemishes(), IsEmpty());
  });
}

}  // namespace
