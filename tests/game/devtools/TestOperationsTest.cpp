#include <gmock/gmock.h>

#include "engine/objects/Log.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/devtools/aids/SceneOperations.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/social/inbox/InboxHandler.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/Developer.h"
#include "tests/driver/Player.h"
#include "tests/driver/TeamEventPlay.h"
#include "tests/game/liveops/Calendar.h"

// Tests operations that have no button. Developers run them by "OperationTest" in the cheat panel, or by the driver's
// command `operate`.

namespace {

struct Press {
  std::string operation;
  std::string fields;
  // Must become true within 5 seconds.
  std::function<bool(Game&)> hasWorked;
};

std::vector<std::string>& Heard() {
  static std::vector<std::string> lines;
  return lines;
}

auto Says(const std::string& text) {
  return [=](Game& game) { return game.Shows(text); };
}

auto SaysJust(const std::string& text) {
  return [=](Game& game) { return std::ranges::count(game.Texts(), text) > 0; };
}

auto Stores(const std::string& key, int value) {
  return [=](Game& game) { return game.Prefs().Has(key) && game.Prefs().GetInt(key) == value; };
}

auto Forgets(const std::string& key) {
  return [=](Game& game) { return !game.Prefs().Has(key); };
}

auto Opens(const std::string& popup) {
  return [=](Game& game) { return game.IsPopupOpen(popup); };
}

auto Logs(const std::string& line) {
  return [=](Game&) { return std::ranges::find(Heard(), line) != Heard().end(); };
}

void PressAll(Game& game, const std::vector<Press>& presses) {
  static const bool isHearing = [] {
    Log::OnLine.Add(Forever(), [](LogKind, const std::string& line) { Heard().push_back(line); });
    return true;
  }();
  ASSERT_TRUE(isHearing);
  for (const Press& press : presses) {
    Heard().clear();
    ASSERT_EQ(SceneOperations::Run(press.operation, press.fields), "") << press.operation << "\n" << game.Describe();
    try {
      game.Until("it has worked", [&] { return press.hasWorked(game); }, 5);
    } catch (const DriverFailure& failure) {
      ADD_FAILURE() << press.operation << ": " << failure.what();
    }
  }
}

void OnScreen(Game& game, const std::string& popup, const std::vector<Press>& presses) {
  PopupManager::Instance->Show(popup, {.IsInScene = popup == "DailyTaskMaster"});
  game.Advance(1);
  PressAll(game, presses);
  Developer::ClearScreen(game);
}

PlayOptions Desk() {
  return {.data = Player().Level(30).Stars(9).WithAds().Prepare([] { System::SetDevelopmentBuild(true); }),
          .faults = Allow};
}

TEST(TestOperations, MainScreenOperationsWork) {
  Play(Desk(), [](Game& game) {
    TeamEventPlay::Arrive(game, "none", InMarch(5));
    const auto keys = [](int count) {
      return [=](Game&) { return SeasonPassController::GetSeasonPassCollectedKeyCount(SeasonPassType::Coin) == count; };
    };
    const auto isUnlimited = [](bool wanted) {
      return [=](Game&) { return UnlimitedTypeManager::Instance->IsUnLimitedLifeRunning() == wanted; };
    };
    const auto hasLetter = [](Game&) {
      return std::ranges::count(InboxHandler::instance->inboxMessages, "Hello there", &InboxMessage::messageText) == 1;
    };
    PressAll(game,
             {
                 {"AllEventCollectionEffectManager._CheatTestAnimation", "",
                  Logs("<color=yellow>Move TestCompleted</color>")},
                 {"CacheAssetBundlesController.PrintActiveArea", "", Logs("1")},
                 {"CacheAssetBundlesController.DebugActiveQuestID", "", Logs("ActiveQuest : 1")},
                 {"DownloadCanvasScript.CheckAreaCache", "TestCheckAreaCacheID=1", Logs("Area is Cached Area : 1")},
                 {"DownloadCanvasScript.CheckAreaCache", "TestCheckAreaCacheID=4", Logs("Area not cached : 4")},
                 {"APIHandler.TestAddUser", "", Logs("username : found user in firebase , name Poppy")},
                 {"InboxHandler.SendDummyMessage", R"(dummyMessage={"messageText": "Hello there", "sendTo": ["57"]})",
                  Says("Message sent!")},
                 {"InboxHandler.ReadMyInbox", "", hasLetter},
                 {"LevelCompleteAds._Cheat_TimeToShowAd", "", Says("You Can Now watch ad after level complete")},
                 {"LevelCompleteAds._Cheat_TimeToLoadAd", "", Says("Level Complete ad started Loading")},
                 {"SeasonPassController.AddSeasonPassKeys_Tst", "keysToAdd=4", keys(4)},
                 {"SeasonPassController.ClearSeasonPassPlayerData", "", keys(0)},
                 {"DavazuzevIvezaController._CheatSetScore(7)", "", Stores("DavazuzevIvezaScore", 7)},
                 {"DavazuzevIvezaController._ClearFirstTimeActiveInWeek", "", Forgets("IsActivateOnceInAWeek")},
                 {"FrozenQuestEvent.Tst_AddTime", "", [](Game&) { return GameTimeRecord::TimeSinceStart >= 3000; }},
                 {"UnlimitedTypeManager.ADDData", "unlimitedTypeEnum=Life duration=60", isUnlimited(true)},
                 {"UnlimitedTypeManager.ResetData", "", isUnlimited(false)},
                 {"ScratchTemplateGenerator.DebugCurrentTaskNumber", "", Logs("-1")},
                 {"MyMapTask.Validate", "", Logs("Found....")},
                 {"MakeOverUIButtonsManager.MakeSalonUnlocked", "", Says("Hair")},
                 {"MakeOverUIButtonsManager.MakeSalonLocked", "", [](Game& game) { return !game.Shows("Hair"); }},
                 {"TeamModuleScriptable.TestUsersGenerator", "",
                  [](Game&) { return APIHandler::THIS->teamModuleScriptable->AllUserList.size() == 10; }},
                 {"TeamModuleScriptable.GenerateDummyTeams", "",
                  [](Game&) { return !APIHandler::THIS->teamModuleScriptable->AllTeamList.empty(); }},
                 {"TeamModuleScriptable.LoadUsersAndTeamsOnServer", "", Logs("<color=green>TeamAdded</color>")},
                 {"OfflineAdHandler.ShowBannerSquareAdForTest", "", Says("Shortcake Street")},
                 {"SceneButtonsUI.AchievementTestAnim", "", Opens("AchievementPopAnimation")},
             });
    game.Advance(2);
    EXPECT_FALSE(game.IsPopupOpen("SaveTroublePopup")) << "inventing players has ended the sign-in";
  });
}

TEST(TestOperations, PopupOperationsWork) {
  Play(Desk(), [](Game& game) {
    TeamEventPlay::Arrive(game, "none", InMarch(2));
    game.Prefs().Set("Level", 60);
    TeamEventPlay::ComeHome(game, "SpringSeasonEvent", InMarch(5));
    // The events of the new day only begin when the player comes home again.
    LoadingManager::Instance->LoadMainScene();
    TeamEventPlay::ComeHome(game, "SpringSeasonEvent", InMarch(5));
    OnScreen(game, "PlayTimeRewardController",
             {{"PlayTimeRewardController.AddTime", "", [](Game&) { return GameTimeRecord::TimeSinceStart >= 3000; }},
              {"GiftOfDay._cheatRemoveTimer", "", Says("Removed Gift of day timer")}});
    OnScreen(game, "JackpotSpinerPopUp",
             {{"SpinnerEventHandler._Cheat_RemoveSpinnerTime", "", Says("Removed Spin Timer")}});
    OnScreen(game, "RateUs", {{"RateUs.ResetKeysForTest", "", Forgets("RateUsShowTime")}});
    OnScreen(game, "SeasonPassSummaryPopUp", {{"SeasonPassCollectionSummaryView.OnTestAnimation", "", Says("100")}});
    OnScreen(game, "GranyMissionPopUp",
             {{"GranyMissionPopUp.OnClickOnTestButton", "", Says("10/20")},
              {"GranyMissionPopUp.SetGrannyMissionLastReward", "", Says("Step 24 of 24")}});
    OnScreen(game, "AchievementPopup",
             {{"AchievementPopupController.Tst_AddProgress", "Tst_Progress=7", Says("7 / 10")}});
    OnScreen(game, "TeamTournamentMainPopUp",
             {{"TeamTournamentMainPopUp.TestAdd1Score", "", Stores("TeamTournamentScore", 1)},
              {"TeamTournamentMainPopUp.TestRemove1Score", "", Stores("TeamTournamentScore", 0)},
              {"TeamTournamentMainPopUp.TestFinish", "",
               [](Game& game) { return !game.IsPopupOpen("TeamTournamentMainPopUp"); }}});
    OnScreen(game, "SpringSeasonPlayAreaPopUp",
             {{"CommonEventTestModule.TestAddScore", "", Stores("SpringScore", 10)},
              {"CommonEventTestModule.TestRemoveScore", "", Stores("SpringScore", 0)},
              {"CommonEventTestModule.TestFinishedEvent", "",
               [](Game& game) { return !game.IsPopupOpen("SpringSeasonPlayAreaPopUp"); }}});
    OnScreen(game, "StarLeaguePlayAreaPopup",
             {{"StarLeaguePlayAreaPopup.TestAddScore(5)", "", Says("Your rank: 1")},
              {"StarLeaguePlayAreaPopup.TestAddScore(-5)", "", Stores("StarLeagueScore", 0)},
              {"StarLeaguePlayAreaPopup.TestFinish", "", Says("The final standings!")}});
    OnScreen(game, "LevelEnterPopup",
             {{"LevelEnterPopup.TestUnlimited", "", Says("01h 00m")},
              {"LevelEnterBoosterItem.Test", "", Stores("MultiColorBooster_UnlockedEffect", 1)},
              {"LevelEnterBoosterItem.TestEffectCheck", "", Logs("Unlock effect of MultiColorBooster")}});
    OnScreen(game, "HenryFortuneMainPopUp", {{"HenryFortuneMainPopUp.ResetHenry", "", [](Game& game) {
                                                return !game.IsPopupOpen("HenryFortuneMainPopUp");
                                              }}});
    OnScreen(game, "TeamQuestMainPopUp",
             {{"TeamQuestMainPopUpUIAnimation.Tst_PlayProgressAnimation", "Tst_TargetUI=1 Tst_AddVal=6", Says("8/10")},
              {"TeamQuestTestView.Hide", "", [](Game& game) { return !game.Shows("Last step"); }},
              {"TeamQuestTestView.Show", "", Says("Last step")}});
    OnScreen(game, "FreeCoinsPopup", {{"FreeCoinLogic._cheat_DeleteKey", "", Says("Updated key")}});
    OnScreen(game, "DailyTaskMaster",
             {{"DailyTaskMaster.Test", "TestType=GreenCandy", SaysJust("5")},
              {"AchivementButtonTemplate.TestAddProgress", "", SaysJust("6")}});
    OnScreen(game, "TasksPopup",
             {{"EpisodeGiftBoxDetail.PlaceLastGiftBoxIndex(2)", "",
               [](Game&) { return EpisodeGiftBoxDetail::LastGiftBoxIndex == 2; }},
              {"EpisodeGiftBoxDetail.GiveRewardTest", "", Opens("RibbonRewardChestScreen")}});
    OnScreen(
        game, "TasksPopup",
        {{"TasksTab.DoRandomTask", "", [](Game&) { return DataStoreManager::GetAmount(ScoreTypeEnum::Star) == 8; }}});
    OnScreen(game, "DailyRewardInitilizer",
             {{"DailyRewardInitilizer.AddCheatDay", "_cheatDay=3", Stores("DailyRewardDayIndex", 3)}});
  });
}

// Tests templates that only appear at certain stages of the game, and components that no content uses yet.
TEST(TestOperations, OperationsOfRareObjectsWork) {
  Play(Desk(), [](Game& game) {
    TeamEventPlay::Arrive(game, "none", InMarch(5));
    GameObject& canvas = *Scenes::Find("MainCanvas");
    GameObject* const card = GameObject::Spawn("mansion/episode-card", &canvas);
    PressAll(game, {{"MansionEpisodeAbout.TestIncreaseArea", "", Stores("ActiveAreaNo", 2)},
                    {"MansionEpisodeAbout.TestDecreaseArea", "", Stores("ActiveAreaNo", 1)},
                    {"MansionEpisodeAbout.OpenDownload", "", Logs("Open Downlaod Popup")}});
    card->Destroy();
    GameObject* const row = GameObject::Spawn("tasks/row", &canvas);
    row->Find("steps")->SetActive(true);
    PressAll(game, {{"TaskItemSlider.Test2", "", Says("0/2")},
                    {"TaskItemSlider.Test3", "", Says("1/3")},
                    {"MultiTaskBoxChecker.Test3", "", Says("1/3")}});
    row->Destroy();
    GameObject::Spawn("Prefabs/TransitionEffect/SomeTimeLater", &canvas);
    PressAll(game, {{"SomeTimeLaterTransEffect.TestHide", "", Says("Some time later")}});
    for (const char* const type : {"EventProgressFetcher", "DebugTracker", "ExceptionManager", "BackButton"})
      GameObject::Create(type, &canvas).Add(*TypeInfo::Find(type));
    PressAll(game,
             {{"EventProgressFetcher._CheatAddStreak", "", Stores("CurrentWinStreak", 5)},
              {"DebugTracker.DebugMsg(here)", "", Logs("here")},
              {"ExceptionManager.TestError", "", [](Game&) { return true; }},
              {"BackButton.BackToEditor", "", [](Game&) { return Scenes::Active().Name() == "Match3EditorScene"; }}});
  });
}

TEST(TestOperations, LevelOperationsWork) {
  Play(Desk(), [](Game& game) {
    GameSteps::EnterLevel(game, 30);
    PressAll(game, {{"Match3BoosterItem.TestKey", "", Stores("Mallet_UnlockedEffect", 1)},
                    {"Match3BoosterItem.TestEffectCheck", "", Stores("Mallet_UnlockedEffect", 2)},
                    {"Match3GameplayStateManager.DebugFail", "", Opens("OutOfMovePopUp")}});
    GameSteps::EnterLevel(game, 31);
    PressAll(game, {{"Match3GameplayStateManager.DebugEnd", "", Stores("Level", 32)}});
  });
}

}  // namespace
