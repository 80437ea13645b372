#include "engine/ui/Button.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "game/social/teams/TeamBadge.h"
#include "game/social/teams/TeamBadgePopup.h"
#include "tests/game/social/teams/Teams.h"

namespace {

using testing::ElementsAre;

void FillForm(const std::string& name, const std::string& description, int badge) {
  CreateTeamPanel::THIS->TeamName->SetText(name);
  CreateTeamPanel::THIS->TeamDescription->SetText(description);
  CreateTeamPanel::THIS->SetChangeTeamIcon(badge);
}

TEST(TeamForm, FoundsATeamForItsPriceWhichAnotherGameThenFinds) {
  const SharedCloud cloud;
  Social::Enter(cloud.On("poppy", Social::Member()), [](Game& game) {
    Social::OpenCommunity(game);
    FillForm("Jam Tarts", "Help and have fun!", CreateTeamPanel::THIS->ChangeTeamIconIndex);
    game.Tap("create/create");
    Teams::ExpectToast(game, "Please select a team badge!");
    game.Tap("chooseBadge");
    game.UntilPopup("TeamBadgePopup");
    ASSERT_EQ(TeamBadgePopup::THIS->BadgeList.size(), 24u);
    TeamBadgePopup::THIS->BadgeList[6]->OnClick();
    game.Tap("choose");
    game.Tap("higher");

    game.Cloud().FailNext("Do");
    game.Tap("create/create");
    Teams::ExpectToast(game, "Server Error, Please Modify After sometimes!");
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), Social::kCoins);
    EXPECT_EQ(CurrentUser::User()->TeamID, "");

    game.Tap("create/create");
    CreateTeamPanel::THIS->CreateBtnClick();
    Teams::ExpectToast(game, "Congratulations, You have created a New team");
    const std::string id = game.Prefs().GetText("CurrentUser_TeamID");
    const Document team = Teams::Stored(game, id);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 0);
    EXPECT_EQ(team.GetFields().size(), 16u);
    const Fields expected = {{"Member", 1},    {"TeamScore", 25}, {"TeamUserIDs", "57"},
                             {"Leader", "57"}, {"TeamIcon", 7},   {"RequiredLevel", 11}};
    for (const auto& [key, value] : expected) EXPECT_EQ(team[key], value) << key;
    EXPECT_EQ(Teams::TeamOf(game, "57"), id);
    EXPECT_THAT(Teams::Notices(game, id, "57"), ElementsAre("StartNewTeamType"));
    EXPECT_EQ(Teams::OpenTab(), CommunityTabController::kChatTab);
  });
  Social::Enter(cloud.On("ben", Social::Member("58", "Ben")), [](Game& game) {
    Social::OpenCommunity(game);
    game.Tap("findTab");
    game.Tap("keyword");
    game.Type("jam tart\n");
    game.Tap("view");
    game.Tap("join");
    Teams::ExpectToast(game, "You Joined the Team");
    const Document team = Teams::Stored(game, Teams::TeamOf(game, "58"));
    EXPECT_EQ(team["TeamUserIDs"], "57,58");
    EXPECT_EQ(team["TeamScore"], 50);
    EXPECT_THAT(Teams::Notices(game, team.Id(), "58"), ElementsAre("JoinedTeamType"));
    EXPECT_EQ(Teams::OpenTab(), CommunityTabController::kChatTab);
  });
}

TEST(TeamForm, AKillBetweenTheFoundingAndItsPaymentCostsTheSameAndAFailureNothing) {
  for (const bool fails : {false, true}) {
    SCOPED_TRACE(fails);
    const SharedCloud cloud;
    const DataFolder data = Social::Member();
    Social::Enter(cloud.On("poppy", data), [&](Game& game) {
      Social::OpenCommunity(game);
      FillForm("Jam Tarts", "Help and have fun!", 7);
      if (fails) game.Cloud().FailNext("Do");
      CreateTeamPanel::THIS->CreateBtnClick();
      if (!fails) game.Until("the founding", [&] { return !Teams::TeamOf(game, "57").empty(); });
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), Social::kCoins);
      game.Kill();
    });
    for (int start = 0; start < 2; ++start) {
      Social::Enter(cloud.On("poppy", data), [&](Game& game) {
        EXPECT_EQ(Teams::TeamOf(game, "57").empty(), fails);
        EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), fails ? Social::kCoins : 0);
        EXPECT_FALSE(game.Prefs().Has("UnsettledClaims"));
      });
    }
  }
}

TEST(TeamForm, AFoundingWhoseAnswerWasLostIsNoFailureAndPaidOnce) {
  const DataFolder data = Social::Member();
  const SharedCloud cloud;
  Social::Enter(cloud.On("poppy", data), [](Game& game) {
    Social::OpenCommunity(game);
    FillForm("Jam Tarts", "Help and have fun!", 7);
    game.Cloud().FailNext("Do");
    CreateTeamPanel::THIS->CreateBtnClick();
    const std::string note = game.Prefs().GetText("UnsettledClaims");
    const std::string id = note.substr(note.rfind(' ') + 1);
    Teams::Plant(game, id, {{"57"}}, {{"TeamName", "Jam Tarts"}});
    Teams::ExpectToast(game, "Congratulations, You have created a New team");
    EXPECT_EQ(Teams::TeamOf(game, "57"), id);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 0);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 700);
  });
  Social::Enter(cloud.On("poppy", data), [](Game& game) { EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 700); });
}

TEST(TeamForm, AGuestIsToldToSignInAndNoFormOutlivesARestart) {
  const DataFolder data = Player().Level(Social::kLevel).Coins(Social::kCoins);
  Play({.data = data}, [](Game& game) {
    LevelRoad::GoHome(game);
    Social::OpenCommunity(game);
    FillForm("Jam Tarts", "Help and have fun!", 7);
    game.Tap("create/create");
    Teams::ExpectToast(game, "Please log-In first!");
    EXPECT_EQ(CreateTeamPanel::THIS->TeamName->GetText(), "Jam Tarts");
  });
  Play({.data = data}, [](Game& game) {
    LevelRoad::GoHome(game);
    Social::OpenCommunity(game);
    EXPECT_EQ(CreateTeamPanel::THIS->TeamName->GetText(), "");
  });
}

TEST(TeamForm, AtThePlayersOwnLevelMoreCanBePressedAndDoesNothing) {
  Social::Enter({.data = Social::Member().Level(11)}, [](Game& game) {
    Social::OpenCommunity(game);
    EXPECT_EQ(game.Text("requiredLevel"), "10");
    for (int press = 0; press < 3; ++press) game.Tap("higher");
    EXPECT_EQ(game.Text("requiredLevel"), "11");
    game.Tap("lower");
    EXPECT_EQ(game.Text("requiredLevel"), "10");
    EXPECT_FALSE(game.Find("lower")->Get<Button>()->IsInteractable());
    CreateTeamPanel::THIS->SetRequiredLevel(30);
    EXPECT_TRUE(game.Find("higher")->Get<Button>()->IsInteractable());
    EXPECT_FALSE(game.Find("lower")->Get<Button>()->IsInteractable()) << "what a former leader asked for stands";
  });
}

TEST(TeamForm, ReportsTheFirstOfSeveralMistakes) {
  struct Case {
    int coins, level;
    std::string name, description;
    std::string refusal;
  };
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::OpenCommunity(game);
    const Case cases[] = {
        {Social::kCoins - 1, 9, "", "", "You don't have enough Coins to create Team!"},
        {Social::kCoins, 9, "", "", "Please reach level 10 first!"},
        {Social::kCoins, 10, "", "Hi all \U0001F600", "Some of these characters can't be used!"},
        {Social::kCoins, 11, " ", " ", "Some of these characters can't be used!"},
        {Social::kCoins, 11, "   ", "Hi all", "Invalid characters in the team name!"},
        {Social::kCoins, 11, "\u2065\uFFF0\u2065", "Hi all", "Invalid characters in the team name!"},
        {Social::kCoins, 11, "null", "Hi all", "Invalid characters in the team name!"},
        {Social::kCoins, 11, "", "Hi all", "The team name needs at least 3 characters."},
        {Social::kCoins, 11, "Buns", "Hi", "The description needs at least 5 characters."},
        {Social::kCoins, 11, std::string(13, 'a'), "Hi all", "The team name must have 3 to 12 characters."},
        {Social::kCoins, 11, "Buns", std::string(31, 'a'), "The description must have 5 to 30 characters."},
        {Social::kCoins, 11, std::string(12, 'a') + " ", std::string(30, 'a') + " ", "Please select a team badge!"}};
    for (const Case& each : cases) {
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, each.coins - Chat::Coins(game));
      FillForm(each.name, each.description, 0);
      CurrentUser::User()->ReachLevel = each.level;
      CreateTeamPanel::THIS->CreateBtnClick();
      Teams::ExpectToast(game, each.refusal);
      EXPECT_FALSE(TeamViews::HasSurrogates(CreateTeamPanel::THIS->TeamDescription->GetText()));
    }
    EXPECT_EQ(Teams::TeamOf(game, "57"), "");
  });
}

TEST(TeamForm, TheLeadersEditKeepsWhoHasJoinedMeanwhileAndDropsTheRequests) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"57"}, {"61"}}, {{"TeamType", "Private"}});
    Chat::Plant(game, "FBLeaderBoardNew/LeaderBoard/LBChat/7/Messages/70", {{"100", "RequestToJoinTeamType:-"}});
    Chat::Open(game);
    game.Tap("teamInfo");
    game.Tap("edit");
    game.Tap("change");
    Teams::ExpectToast(game, "Please Modify TeamDetails!");
    game.Tap("typeNext");
    Village::Operator().At(Teams::PathOf("7")).Update({{"TeamUserIDs", "57,61,62"}, {"Member", 3}});
    CreateTeamPanel::THIS->ModifyBtnClick();
    Teams::ExpectToast(game, "Team has been Modified Sucessfully");
    EXPECT_EQ(Teams::Stored(game, "7")["TeamType"], "Public");
    EXPECT_EQ(Teams::Stored(game, "7")["TeamUserIDs"], "57,61,62");
    EXPECT_THAT(Teams::Notices(game, "7", "70"), ElementsAre());
    EXPECT_THAT(Teams::Notices(game, "7", "57"), ElementsAre("ModifyTeamType"));
    EXPECT_FALSE(game.IsPopupOpen("EditTeamPopup"));
  });
}

TEST(TeamForm, AnEditByWhoHasJustLostTheTeamTellsHimSo) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"57"}, {"61"}});
    Chat::Open(game);
    game.Tap("teamInfo");
    game.Tap("edit");
    game.Tap("typeNext");
    Village::Operator().At(Teams::PathOf("7")).Update({{"Leader", "61"}});
    CreateTeamPanel::THIS->ModifyBtnClick();
    Teams::ExpectToast(game, "teams.leadsNoMore");
    EXPECT_EQ(Teams::Stored(game, "7")["TeamType"], "Public");
  });
}

TEST(TeamForm, AMemberIsNeitherOfferedNorGrantedAnEdit) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}, {"57"}});
    Chat::Open(game);
    game.Tap("teamCard/banner");
    game.UntilPopup("AboutLeaveTeamPopup");
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("leave"));
    EXPECT_FALSE(game.Find("edit"));
    game.Get<PopupManager>()->Show("EditTeamPopup");
    FillForm("Mine now", "Hello there", 3);
    game.Tap("change");
    Teams::ExpectToast(game, "teams.onlyLeader");

    // The database also refuses to let a member change or delete the team.
    const DocumentRef team = game.Cloud().Other("57").At(Teams::PathOf("7"));
    const std::vector writes = {team.Update({{"TeamName", "Mine now"}}), team.Update({{"CoLeader", "57"}}),
                                team.Delete()};
    game.Step(4);
    for (const Promise<CloudResult>& write : writes) EXPECT_EQ(*write.Value(), CloudResult::Refused);
  });
}

}  // namespace
