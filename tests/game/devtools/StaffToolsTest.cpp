#include <gmock/gmock.h>

#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/Operator.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/web/FakeWeb.h"
#include "game/core/services/DebugClass.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/devtools/aids/ProgrammingDemos.h"
#include "game/devtools/cheats/CheatBase.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/devtools/panel/MansionViewTest.h"
#include "game/devtools/runner/OnlyLevelAutoPlay.h"
#include "game/devtools/sheets/OnlineSheets.h"
#include "game/devtools/staff/FirebaseTeamChatAdmin.h"
#include "game/devtools/staff/StaffPanels.h"
#include "game/devtools/staff/TestDataTools.h"
#include "game/devtools/story/GameAutoPlayer.h"
#include "game/liveops/dailytasks/DailyTaskMaster.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/teams/TeamMembership.h"
#include "tests/driver/Developer.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/Player.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/screens/CommunityRoad.h"
#include "tools/server/ContentServer.h"

namespace {

using namespace Developer;
using testing::ElementsAre;

constexpr char kTeam[] = "80000001";

std::shared_ptr<std::vector<std::string>> HearErrors() {
  const auto lines = std::make_shared<std::vector<std::string>>();
  Log::OnLine.Add(Forever(), [lines](LogKind kind, const std::string& line) {
    if (kind == LogKind::Error) lines->push_back(line);
  });
  return lines;
}

FirebaseTeamChatAdmin& AdminOfTheOwnPlayer(Game& game) {
  CommunityRoad::ComeHome(game, 30, true);
  auto& admin = GameObject::Create("Admin").Add<FirebaseTeamChatAdmin>();
  admin.Admin_UserId = CurrentUser::User()->ID;
  admin.Admin_TeamId = kTeam;
  return admin;
}

TEST(PlayersGame, HasNoWayToACheatAndNoneActs) {
  Play({.data = Player().Coins(70)}, [](Game& game) {
    FirebaseTeamChatAdmin& admin = AdminOfTheOwnPlayer(game);
    for (const char* const entry : {"cheatEntry/cheats", "staffSpot", "stopStory"})
      EXPECT_FALSE(game.Find(entry)) << entry;
    EXPECT_FALSE(Scenes::FindOne<TestForStaff>(true));

    auto* const view = PopupManager::Instance->Show("MansionPopupTest")->Object().GetFirstBelow<MansionViewTest>();
    const auto& cheats = game.Get<MyCheatManager>()->GetCheatList();
    view->SetCheat(**std::ranges::find(cheats, "ScoresTest", &CheatBase::GetCheatName));
    view->OnApplyCheatClicked();
    view->_RemoveCoinAmount();
    game.Step(2);
    EXPECT_FALSE(game.IsPopupOpen("MansionPopupTest"));

    // Even players who got the staff's screens to open could do nothing with them.
    GameObject& staff = *GameObject::Spawn("devtools/staff", Scenes::Find("MainCanvas"));
    staff.Find("keys")->Get<InputField>()->SetQuietly("5");
    staff.GetFirstBelow<SeasonPassCheatInputPanel>(true)->OnButtonClick_AddKeys();
    staff.Find("staffPanel")->SetActive(true);
    game.Tap("boosters");
    game.Tap("cafeKey");
    const auto errors = HearErrors();
    game.Tap("deleteId");
    staff.GetFirstBelow<TestForStaff>()->TurnOnOffDebugModule(true);
    EXPECT_FALSE(game.Find("staffPanel"));
    for (int tap = 0; tap < 6; ++tap) game.Tap("staffSpot");
    EXPECT_FALSE(game.Find("staffCode") || game.Find("staffSpot"));

    admin.AddUserInTeam_OnlyAdmin();
    admin.ChangeTeamLeader_OnlyAdmin();
    game.Get<GameAutoPlayer>()->Run();
    game.Advance(5);
    EXPECT_FALSE(game.Find("stopStory"));
    std::optional<CloudResult> answer;
    AsOperator().At("AssetBundle/Map").Set({{"version", 1}}).Then(&admin, [&](CloudResult result) { answer = result; });
    game.Advance(1);
    EXPECT_EQ(answer, CloudResult::Refused);
    EXPECT_EQ(AllUsers::GetUserDetail(admin.Admin_UserId)->TeamID, "");
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), 70);
    EXPECT_EQ(SeasonPassController::GetSeasonPassCollectedKeyCount(SeasonPassType::Cafe), 0);
    EXPECT_THAT(*errors, testing::IsEmpty());

    GameSteps::EnterLevel(game, 30);
    OnlyLevelAutoPlay::Instance->SwitchAutoPlay(true);
    EXPECT_FALSE(OnlyLevelAutoPlay::IsOn() || game.Find("openDebug") || game.Find("autoPanel"));
  });
}

TEST(PlayersGame, ShowsNothingAtTheDesignersDesk) {
  Play({.open = "Match3EditorScene"}, [](Game& game) {
    game.Advance(1);
    EXPECT_THAT(game.Texts(), testing::IsEmpty());
  });
}

TEST(StaffPanel, OpensToTheCodeOfTheSettingsOnly) {
  Play({.data = Player().Level(40).Coins(0)}, [](Game& game) {
    ComeHome(game);
    for (const char* const wrong : {"1111", "x"}) {
      EnterStaffCode(game, wrong);
      EXPECT_FALSE(game.Find("staffPanel") || game.Find("staffSpot"));
      game.Get<TestForStaff>()->Object().SetActive(true);
      Scenes::Find("staffCode")->SetActive(false);
    }
    const Ref<TestForStaff> entry = game.Get<TestForStaff>();
    entry->CorrectPassword.reset();
    entry->Object().GetFirstBelow<InputField>(true)->SetQuietly("0");
    entry->CheckForCorrectPassword();
    EXPECT_FALSE(game.Find("staffPanel"));
    entry->Object().SetActive(true);

    EnterStaffCode(game, "2468");
    game.Tap("boosters");
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), 50000);
    game.Tap("cafeKey");
    game.Tap("passPanel");
    Type(game, *game.Find("passWindow/keys")->Get<InputField>(), "4");
    game.Tap("addKeys");
    EXPECT_EQ(SeasonPassController::GetSeasonPassCollectedKeyCount(SeasonPassType::Cafe), 5);
    game.Tap("clearPasses");
    EXPECT_EQ(SeasonPassController::GetSeasonPassCollectedKeyCount(SeasonPassType::Cafe), 0);
  });
}

TEST(StaffPanel, TheAdminMovesAPlayerThroughATeam) {
  Play({}, [](Game& game) {
    FirebaseTeamChatAdmin& admin = AdminOfTheOwnPlayer(game);
    System::SetDevelopmentBuild(true);
    const int members = AllTeams::GetTeamDetail(kTeam)->Member;
    admin.RemoveUserFromTeam_OnlyAdmin();
    admin.ChangeTeamLeader_OnlyAdmin();
    game.Advance(2);
    EXPECT_EQ(AllTeams::GetTeamDetail(kTeam)->Leader, admin.Admin_UserId);
    admin.AddUserInTeam_OnlyAdmin();
    game.Advance(2);
    EXPECT_EQ(AllTeams::GetTeamDetail(kTeam)->Member, members + 1);
    admin.RemoveUserFromTeam_OnlyAdmin();
    game.Advance(2);
    EXPECT_EQ(AllTeams::GetTeamDetail(kTeam)->Member, members);

    for (const auto& [id, user] : AllUsers::Users()) {
      if (id != admin.Admin_UserId && AllTeams::GetTeamMembers(kTeam).size() < 30) user->TeamID = kTeam;
    }
    admin.AddUserInTeam_OnlyAdmin();
    EXPECT_EQ(AllUsers::GetUserDetail(admin.Admin_UserId)->TeamID, "");
  });
}

TEST(StaffPanel, ItsButtonsMoveAnotherPlayerLinkAccountsAndDeleteAnId) {
  Play({}, [](Game& game) {
    System::SetDevelopmentBuild(true);
    CommunityRoad::ComeHome(game, 30, true);
    ClearScreen(game);
    EnterStaffCode(game, "2468");
    const auto fill = [&](const char* field, const std::string& text) {
      Type(game, *game.Find(field)->Get<InputField>(), text);
    };
    const auto press = [&](const char* button) {
      game.Tap(button);
      game.Advance(2);
    };
    const std::string other = std::ranges::find_if(AllUsers::Users(), [](const auto& user) {
                                return user.first != CurrentUser::User()->ID && user.second->TeamID != kTeam;
                              })->first;
    fill("userId", other);
    fill("teamId", kTeam);
    press("makeLeader");
    EXPECT_EQ(game.Cloud().Peek("FBLeaderBoardNew/LeaderBoard/LBData/" + other)["TeamID"].Text(), kTeam);
    EXPECT_EQ(game.Cloud().Peek(Concat("FBLeaderBoardNew/LeaderBoard/LBTeam/", kTeam))["Leader"].Text(), other);

    const auto lines = HearErrors();
    press("thirdAccount");
    press("printIds");
    EXPECT_THAT(*lines, testing::Contains("Platform Val : tester-3"));
    game.Cloud().SeedText(R"({ "UniqueIDPlatformRoot/77": { "Facebook": "somebody" } })");
    fill("uniqueId", "77");
    press("deleteId");
    EXPECT_THAT(*lines, testing::Contains("Id Deleted77"));
    EXPECT_FALSE(game.Cloud().Peek("UniqueIDPlatformRoot/77").IsFound());
    press("atlasPanel");
    EXPECT_THAT(*lines, testing::Contains(testing::HasSubstr(" ===> ui/")));
  });
}

TEST(StaffPanel, AContestsScreenChangesTheScoreAndEndsIt) {
  Play({.data = Player().Level(60)}, [](Game& game) {
    EventPlay::Arrive(game, "SpringSeasonEvent", {2027, 3, 5, 12, 0, 0, DateTime::Kind::Utc});
    ClearScreen(game);
    System::SetDevelopmentBuild(true);
    CommonEventController& contest = CommonEventController::Of(CommonEventController::EventType::SpringSession);
    contest.ActivateEvent(true);
    PopupManager::Instance->Show(contest.MainPopupName());
    game.Tap("addScore");
    EXPECT_EQ(game.Prefs().GetInt(contest.EventScoreKey), 10);
    game.Tap("endEvent");
    EXPECT_FALSE(contest.IsTodaysData());
  });
}

TEST(StaffPanel, TheScreensOfEventsAndGiftsHaveTheirTestButtons) {
  const std::pair<const char*, std::vector<const char*>> screens[] = {
      {"DailyRewardInitilizer", {"nextGift"}},
      {"PlayTimeRewardController", {"addTime", "removeWait"}},
      {"AchievementPopup", {"addProgress"}},
      {"SeasonPassUIPanel", {"clearPass"}},
      {"TeamTournamentMainPopUp", {"addPoint", "removePoint"}},
      {"DavazuzevIveza_PlayerAreaPopup", {"lastMinute", "firstDuel", "setScore"}},
      {"FrozenQuestMainPopUp", {"addWin", "hourEarlier", "addTime", "clearQuest"}}};
  Play({.data = SignedIn(Player().Level(60))}, [&](Game& game) {
    ComeHome(game);
    APIHandler::THIS->LoadAllUser({});
    game.Until("players and teams", APIHandler::IsLoadedUsersAndTeams);
    TeamMembership::Move(kTeam);
    game.Until("he has a team", [] { return CurrentUser::User()->TeamID == kTeam; });
    ClearScreen(game);
    System::SetDevelopmentBuild(true);
    for (const auto& [popup, buttons] : screens) {
      game.Open(popup);
      for (const char* const button : buttons) game.Tap(Concat(popup, "/", button));
      ClearScreen(game);
    }
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::DavazuzevIvezaScore), 5);

    PopupManager::Instance->Show<DailyTaskMaster>({.IsInScene = true});
    game.Tap("DailyTaskMaster/addProgress");
    ClearScreen(game);

    DebugClass::DebugMessageWithColor("A line in yellow", "yellow");
    for (int tap = 0; tap < 5; ++tap) game.Tap("logSpot");
    EXPECT_TRUE(game.Find("logWindow"));
    EXPECT_TRUE(game.Shows("A line in yellow"));
    EXPECT_FALSE(game.Shows("<color=")) << "the log's colours are shown, not written";
  });
}

TEST(DesignersDesk, ReadsAndWritesTheOnlineSheet) {
  Play(Desk(), [](Game& game) {
    const ContentServer server;
    game.Web().Forward("https://content.test/", server.Address());
    SheetDataSo settings = game.Get<DemoSheet>()->SheetDataSo;
    settings.EndLimit = "B2";
    std::optional<OnlineSheet> sheet;
    GoogleSheetGetData::UpdateStats(settings, {Forever(), [&](const OnlineSheet& read) { sheet = read; }}, false);
    game.Until("the sheet is read", [&] { return sheet.has_value(); }, 600);
    EXPECT_EQ(sheet->Cell("1", "Moves"), "20");
    EXPECT_EQ(sheet->Cell("2", "Moves"), std::nullopt);

    const auto untilPosted = [&](long count) {
      game.Until(
          "the row is posted",
          [&] { return std::ranges::count(server.Requested(), "POST /sheets/demo/Moves.csv") == count; }, 600);
    };
    game.TapText("Write sheet");
    untilPosted(1);
    GoogleSheetSetData::AppendToSheet(settings, {"3", "a, \"b\""});
    untilPosted(2);
    GoogleSheetSetData::WriteToSheet(settings, {"far"}, "B6");
    untilPosted(3);
    settings.EndLimit = "C9";
    sheet.reset();
    GoogleSheetGetData::UpdateStats(settings, {Forever(), [&](const OnlineSheet& read) { sheet = read; }}, false);
    game.Until("the sheet is read again", [&] { return sheet.has_value(); }, 600);
    std::vector<std::string> rows;
    for (const SheetRow& row : sheet->rows) rows.push_back(Strings::Join(row.cells, "|"));
    EXPECT_THAT(rows, ElementsAre("Olivia|10|10.5", "1|20", "2|22", "3|a, \"b\"", "", "|far"));
  });
}

TEST(DesignersDesk, HasItsDemosAndPrintsStoredLevels) {
  Play(Desk(), [](Game& game) {
    game.Advance(2);
    const auto lines = HearErrors();
    for (const char* const button : {"Publish", "Unsubscribe", "Publish"}) game.TapText(button);
    FirebaseAllUserScriptable{{{7, R"([{"Level":12,"Coins":3}])"}, {8, R"([{"Level":1}])"}}}.DisplayData();
    EXPECT_THAT(*lines, ElementsAre("Event1Executed", "Event2Executed", "Event1Executed", "UserID : 7 Level=> 12"));
  });
}

}  // namespace
