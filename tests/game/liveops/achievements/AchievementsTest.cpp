#include <gtest/gtest.h>

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/liveops/common/EventClaim.h"
#include "game/ports/AchievementsPort.h"
#include "game/services/accounts/cloudsave/ClaimsMerge.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/SignIn.h"

namespace {

using Counters = AchievementStaticClass;
constexpr AchievementType kWins = AchievementType::COMPLETE_LEVELS;

// A player with these counters. At level 2, no window opens by itself.
Player Achiever(const std::string& counters, int level = 2) {
  return Player().Level(level).Coins(100).With("ProgressDictKey", counters);
}

AchievementPopupController& Trophies() { return *AchievementPopupController::instance; }

void OpenTrophyList(Game& game) {
  GameSteps::GoHome(game);
  AchievementsPort::Get().OpenList();
  game.UntilQuiet();
}

int RowOf(Game& game, const std::string& achievement) { return game.Find(achievement)->Sibling(); }

TEST(Achievements, AClaimIsPaidOnceThoughTheGameIsKilledWhileItsRewardShows) {
  const Player data = Achiever(R"({"COMPLETE_LEVELS":15})");
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    UserPanel::instance->ShowPanel();
    game.UntilQuiet();
    EXPECT_TRUE(game.Find("achievements/badge"));
    EXPECT_EQ(game.Find("tiles/achievements/label")->Get<Text>()->Alpha(), 1) << "an open tile is not pale";
    game.Tap("tiles/achievements");
    game.UntilShows("10 / 10");
    game.Tap("COMPLETE_LEVELS/action");
    game.UntilPopup("RibbonRewardScreen");
    game.Advance(1);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    OpenTrophyList(game);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::CoinStorage), 130);
    // The claimed tier has used up all wins. The next one starts at 0.
    EXPECT_EQ(Counters::GetAmount(kWins), 0);
    EXPECT_EQ(game.Text("COMPLETE_LEVELS/progress"), "0 / 15");
    EXPECT_FALSE(AchievementsPort::Get().HasClaimAvailable());
  });
}

TEST(Achievements, ClaimableRowsLeadAndAClaimedOneMovesBehindThem) {
  const Player data =
      Achiever(R"({"COMPLETE_LEVELS":10,"SPEND_STARS":15,"COMPLETE_TASKS":9,"USE_HAMMER_BOOSTERS":14})")
          .With(
              "AchievementDataKey",
              R"({"achivementProgressDatas":[{"type":3,"Claimed":[true,true]},{"type":4,"Claimed":[true,true,true,true]},)"
              R"({"type":13,"CurrentProgress":2,"Claimed":[true]}]})");
  Play({.data = data}, [](Game& game) {
    OpenTrophyList(game);
    EXPECT_EQ(RowOf(game, "COMPLETE_LEVELS"), 0);
    EXPECT_EQ(RowOf(game, "SPEND_STARS"), 1);
    EXPECT_LT(RowOf(game, "SPEND_COINS"), RowOf(game, "COMPLETE_TASKS"));
    EXPECT_EQ(game.Text("SPEND_COINS/progress"), "0 / 4,500");
    EXPECT_EQ(AchievementStaticClass::GetAmount(AchievementType::USE_HAMMER_BOOSTERS), 2);
    EXPECT_FALSE(game.Shows("Regular Customer"));

    game.Tap("COMPLETE_LEVELS/action");
    game.Tap("RibbonRewardScreen/done");
    game.UntilShows("0 / 15");
    game.UntilQuiet();
    EXPECT_EQ(RowOf(game, "COMPLETE_LEVELS"), 1);
    game.Tap("COMPLETE_LEVELS/action");
    game.UntilPopup("LevelEnterPopup");
    EXPECT_FALSE(Trophies().HasNewAchievementAvailable());
  });
}

TEST(Achievements, AWonEventCountsWithItsPayment) {
  Play({.data = Achiever("{}")}, [](Game& game) {
    GameSteps::GoHome(game);
    EventClaim{AllEvents::Car_Race, {{RewardableItemEnum::Coin, 10}}, "Car Race"}.Pay([] {}, {});
    EXPECT_EQ(Counters::GetAmount(AchievementType::COMPLETE_ANY_EVENTS), 1);
  });
}

TEST(Achievements, OnlyTheNextTierIsAnnounced) {
  const Player data =
      Achiever(R"({"USE_HAMMER_BOOSTERS":7,"USE_BOMB_AND_ROCKET_BOOSTERS":4,"USE_PROPELLER_BOOSTERS":4})")
          .With("AlreadyAchievedStringsKey", "/Achievement.title.Levels1")
          .With("AchievementDataKey",
                R"({"achivementProgressDatas":[{"type":0,"CurrentProgress":26,"Claimed":[true,true,false,false]}]})");
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    ASSERT_TRUE(Trophies().HasNewAchievementAvailable());
    EXPECT_EQ(Trophies().ClaimHeader, "Achievement.title.Levels");
    Trophies().AddAchievedString("Achievement.title.Levels", "2", false);
    ASSERT_TRUE(Trophies().HasNewAchievementAvailable());
    EXPECT_EQ(Trophies().ClaimHeader, "Achievement.title.Propellers");
    Trophies().AddAchievedString("Achievement.title.Propellers", "0", false);
    ASSERT_TRUE(Trophies().HasNewAchievementAvailable());
    EXPECT_EQ(Trophies().ClaimHeader, "Achievement.title.Mallets");
    Trophies().AddAchievedString("Achievement.title.Mallets", "0", false);
    EXPECT_FALSE(Trophies().HasNewAchievementAvailable()) << "though the counter is past other tiers' targets";
    EXPECT_TRUE(Trophies().StoreClaim(AchievementType::USE_HAMMER_BOOSTERS));
    EXPECT_FALSE(Trophies().StoreClaim(AchievementType::USE_BOMB_AND_ROCKET_BOOSTERS));
  });
}

TEST(Achievements, AWonLevelCountsAndItsTierIsAnnouncedOnce) {
  const Player data =
      Achiever(R"({"COMPLETE_LEVELS":9})", 5).With("AlreadyAchievedStringsKey", "/Achievement.title.Levels01");
  Play({.data = data}, [](Game& game) {
    GameSteps::EnterLevel(game, 5);
    AutoPlay::Win(game);
    game.UntilPopup("LevelSuccessPopup", 120);
    EXPECT_EQ(Counters::GetAmount(kWins), 10);
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup("AchievementPopAnimation");
    game.UntilShows("Sweet Success");
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen("AchievementPopAnimation"));
    EXPECT_EQ(game.Prefs().GetText("AlreadyAchievedStringsKey"),
              "/Achievement.title.Levels01/Achievement.title.Levels0");
    EXPECT_FALSE(Trophies().HasNewAchievementAvailable());
  });
}

TEST(Achievements, TheSessionsPopupsGoOnAfterOneThatReplacedTheAnnouncementOrItsList) {
  for (const bool fromList : {false, true}) {
    Play({.data = Achiever(R"({"COMPLETE_LEVELS":10})", 5)}, [&](Game& game) {
      PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(
          Forever(), [] { PopUpAutoOpenManager::Instance->InsertInQueue({"SupportPopup"}); });
      GameSteps::GoHome(game);
      game.UntilPopup("AchievementPopAnimation");
      if (fromList) game.Tap("AchievementPopAnimation/show");
      if (fromList) game.Advance(1);
      EXPECT_EQ(game.IsPopupOpen("AchievementPopup"), fromList);
      PopupManager::Instance->Show("StarInfoPopup", {.IsHidePreviousPopup = true});
      game.Advance(4);
      EXPECT_EQ(GameSteps::OpenPopups(), std::vector<std::string>{"StarInfoPopup"});
      PopupManager::Instance->HideActivePopup();
      game.UntilPopup("SupportPopup");
    });
  }
}

TEST(Achievements, TheDockAndTheInboxLeadToAClaim) {
  const Player data = Achiever(R"({"COMPLETE_LEVELS":10})", 6);
  for (const char* const button : {"dockTrophies", "inboxButton"}) {
    Play({.data = data}, [&](Game& game) {
      game.Prefs().Set("AlreadyAchievedStringsKey", "/Achievement.title.Levels0");
      LevelRoad::GoHome(game);
      EXPECT_TRUE(Scenes::Find(Concat(button, "/mark")));
      game.Tap(button);
      if (button == std::string_view("inboxButton")) game.Tap("collect Achievements/enter");
      game.UntilPopup("AchievementPopup");
    });
  }
}

TEST(Achievements, StoredCountersAreFoldedAndCountOn) {
  // Only a newer version of the game knows FEED_THE_CAT.
  const Player data = Achiever(R"({"USE_RAINBOW_BOOSTERS":4,"FEED_THE_CAT":3,"USE_MultiColorBooster_BOOSTERS":6})")
                          .With("ProgressDateDictKey", "{oh");
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(game.Prefs().GetText("ProgressDictKey"), R"({"USE_MultiColorBooster_BOOSTERS":10})");
    GameDelegates::RaiseOnMultipleBoosterUsed(Match3BoosterType::MultiColorBooster);
    GameDelegates::Raise_OnCoinsUsed(900);
    EXPECT_EQ(game.Prefs().GetText("ProgressDictKey"), R"({"SPEND_COINS":900,"USE_MultiColorBooster_BOOSTERS":11})");
  });
}

TEST(Achievements, WhenAllIsClaimedTheNextOpeningStartsAgain) {
  Play({.data = Achiever(R"({"COMPLETE_LEVELS":7})")}, [](Game& game) {
    GameSteps::GoHome(game);
    for (auto& record : Trophies().achievementProgressClass.achivementProgressDatas) record.Claimed.flip();
    Trophies().OpenPopup();
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("AchievementPopup"));
    EXPECT_EQ(Counters::GetAmount(kWins), 0);
    EXPECT_EQ(Trophies().RecordOf(kWins)->ClaimedInARow(), 0);
  });
}

TEST(Achievements, ByItselfTheListOpensOnce) {
  Play({.data = Achiever("{}")}, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_TRUE(AchievementPopupController::IsFirstTimeUnlocked());
    int closed = 0;
    Trophies().InitialPanelOpenCall({&Trophies(), [&] { ++closed; }});
    for (const int expected : {0, 1, 1}) {
      EXPECT_EQ(closed, expected);
      EXPECT_EQ(AchievementPopupController::IsFirstTimeUnlocked(), closed == 0);
      if (closed > 0) Trophies().OpenPopup();
      game.Advance(1);
      game.Back();
      game.Advance(1);
    }
  });
}

TEST(Achievements, OpeningTheAnnouncementMarksTheListAsSeen) {
  Play({.data = Achiever(R"({"COMPLETE_LEVELS":10})", 5)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Tap("AchievementPopAnimation/show");
    game.Advance(1);
    EXPECT_TRUE(AchievementPopupController::IsFirstTimeUnlocked());
    game.Back();
    game.Advance(1);
    EXPECT_FALSE(AchievementPopupController::IsFirstTimeUnlocked());
  });
}

// Another device has claimed a tier, and counted on. What this device had counted for the same tier must not count for
// the next one.
TEST(Achievements, AfterAClaimOnTheOtherDeviceWhatWasCountedForItIsUsedUp) {
  Play({.data = Achiever(R"({"COMPLETE_LEVELS":12})")}, [](Game& game) {
    GameSteps::GoHome(game);
    const std::string own = game.Prefs().GetText("AchievementDataKey");
    const std::string claimed =
        R"({"achivementProgressDatas":[{"type":0,"CurrentProgress":3,"Claimed":[true,false,false,false]}]})";
    GameSteps::EnterLevel(game, 2);
    game.Prefs().Set("AchievementDataKey", ClaimsMerge::MergeAchievements(own, claimed));
    GameDelegates::RaiseOnLevelWin();
    EXPECT_EQ(Counters::GetAmount(kWins), 4);
    OpenTrophyList(game);
    EXPECT_EQ(game.Text("COMPLETE_LEVELS/progress"), "4 / 15");
  });
}

TEST(Achievements, TheCloudsCopyMendsUnreadableRecordsAndGoesWithTheAccount) {
  Play({.data = Achiever(R"({"COMPLETE_LEVELS":10,"SPEND_STARS":3})")}, [](Game& game) {
    GameSteps::GoHome(game);
    ASSERT_TRUE(Trophies().StoreClaim(kWins));
    SignIn::As(game);
    UserManager::UpdatedUserIfRequire();
    game.Advance(2);
    SPrefs::SetString("AchievementDataKey", "{oh");
    Trophies().Initlized();
    EXPECT_EQ(Trophies().RecordOf(kWins)->ClaimedInARow(), 1);
    EXPECT_NE(CurrentUser::User()->ProgressDictKey.find(R"("SPEND_STARS":3)"), std::string::npos);

    const std::string account = game.Prefs().GetText(DBKeys::Login_UserID);
    Container::Process().Get<DataDeletion>()->Start();
    SignIn::AwaitRestart(game);
    EXPECT_EQ(Counters::GetAmount(AchievementType::SPEND_STARS), 0);
    const auto record = UserManager::GetUserFromServerByID(account);
    std::optional<bool> exists;
    record.Then(Container::Process().Get<DataDeletion>(),
                [&](const std::optional<UserPtr>& user) { exists = user != UserPtr(); });
    game.Until("the cloud answers", [&] { return exists.has_value(); });
    EXPECT_FALSE(*exists);
  });
}

}  // namespace
