/*
 * Runs the game with a prepared player, drives its windows by taps and event callbacks, and
 * compares the stored preferences, board and popups with what the win streak, the weekly blue
 * candy harvest and the booster bag should give. The streak and harvest totals live in the
 * player's preferences, so a test can seed them up front and read them back after a win, a loss or
 * a change of date. Tests that depend on the date set the clock before going home and later move
 * it to cross an event's end.
 */
#include "engine/objects/Template.h"
#include "engine/ui/Rect.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/core/items/AllEvents.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/harvest/BoosterHarvest.h"
#include "game/liveops/harvest/BoosterHarvestPopUp.h"
#include "game/liveops/harvest/BoosterHarvestStartCheck.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/BoardPlay.h"
#include "tests/driver/EventPlay.h"
#include "tests/game/liveops/Calendar.h"

namespace {

constexpr char kRushStreak[] = "BoosterRushWinStreak";
constexpr char kHarvested[] = "BoosterHarvestCurrentLevelProgress12";

// Returns how many propellers, bombs and multi-colour candies are on the board. A streak brings these.
std::array<int, 3> StreakGifts() {
  // Squares are numbered row by row over a 12 by 12 area, so square 13 is column 1, row 1. Squares
  // without a model or a piece are skipped, and the counts keep the order of kinds: propeller,
  // bomb, multi-colour.
  std::array<int, 3> counts{};
  const DropItemType kinds[] = {DropItemType::Propeller, DropItemType::Bomb, DropItemType::MultiColorBooster};
  for (int square = 0; square < 12 * 12; ++square) {
    const MyBoardItemSquareModel* const model = SquarePos{square % 12, square / 12}.squareItemModel();
    if (!model || !model->HasDropItem()) continue;
    for (int kind = 0; kind < 3; ++kind) counts[kind] += model->DropItem()->type == kinds[kind];
  }
  return counts;
}

TEST(BoosterRush, TheStreakBringsItsPowerUpsIntoTheLevelAndAWinAddsToIt) {
  // The gifts grow with the streak: none at 0, a propeller and a bomb at 2, and all three at 5.
  const struct {
    int streak;
    std::array<int, 3> gifts;
  } cases[] = {{0, {0, 0, 0}}, {2, {1, 1, 0}}, {5, {1, 1, 1}}};
  for (const auto& test : cases) {
    Play({.data = Player().Level(46).With(kRushStreak, test.streak)}, [&](Game& game) {
      game.SetUtc(InMarch(1));
      LevelRoad::GoHome(game);
      LevelRoad::OpenDoor(game);
      // The third basket's lock, counted from zero, is shown at streak 0 and gone from 2 on.
      EXPECT_EQ(game.Find("LevelEnterPopup/lock2") != nullptr, test.streak < 2);
      EXPECT_FALSE(game.Find("LevelEnterPopup/goals")) << "the streak stands in their place";
      game.Tap("LevelEnterPopup/play");
      LevelRoad::UntilPlaying(game);
      EXPECT_EQ(StreakGifts(), test.gifts) << test.streak;
      // Once play has begun, no gift may still wait to be dropped and no drop object may be left
      // in the scene.
      EXPECT_TRUE(DropCandyItemManager::Instance->OnSpawnZone.empty());
      EXPECT_FALSE(Scenes::Find("MainCanvas/drop"));
      LevelRoad::Win(game);
      EXPECT_EQ(game.Prefs().GetInt(kRushStreak), test.streak + 1);
      // The step rises only while the streak is below 3. A win takes 2 to 3 and sets the flag, but
      // 5 to 6 adds to the streak alone.
      EXPECT_EQ(BoosterRush::Instance->isBoosterRushStepIncreased, test.streak < 3);
    });
  }
}

TEST(BoosterRush, ThePopupShowsTheNewStepOnceAndALossEndsTheStreak) {
  Play({.data = Player().Level(46)}, [](Game& game) {
    game.SetUtc(InMarch(1));
    LevelRoad::GoHome(game);
    // Two counted wins at level 46 give the streak of 2 that the popup shows as 2/3.
    EventPlay::CountWin();
    EventPlay::CountWin();
    game.Open("BoosterRushMainPopUp");
    game.UntilShows("2/3");
    // Showing the popup uses up the flag, so the same step is not presented as new again.
    EXPECT_FALSE(BoosterRush::Instance->isBoosterRushStepIncreased);
    EXPECT_TRUE(RewardClaimManger::IsClaimAvailable(AllEvents::Booster_Rush));
    game.Tap("BoosterRushMainPopUp/continue");
    game.UntilPopup("LevelEnterPopup");
    game.SetUtc(InMarch(3));
    EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(AllEvents::Booster_Rush)) << "the next level has no basket";
    // The clock goes back into the event, so the loss and the win below are tested while it runs.
    game.SetUtc(InMarch(1));

    InGameEventsHandler::Instance->GameLossCallback();
    EXPECT_EQ(game.Prefs().GetInt(kRushStreak), 0);
    // A win at level 44 leaves the streak at 0, although the same call raised it at level 46.
    game.Prefs().Set("Level", 44);
    EventPlay::CountWin();
    EXPECT_EQ(game.Prefs().GetInt(kRushStreak), 0);
  });
}

TEST(BoosterRush, GivingUpOrLeavingWarnsOfTheStreakAndTheRetryHasNoBasket) {
  // Both ways out of a level must behave alike: leaving through the gear menu, and closing the
  // offer after the moves run out.
  for (const bool leaves : {false, true}) {
    Play({.data = Player().Level(46).With(kRushStreak, 3)}, [&](Game& game) {
      game.SetUtc(InMarch(1));
      LevelRoad::GoHome(game);
      LevelRoad::OpenDoor(game);
      game.Tap("LevelEnterPopup/play");
      LevelRoad::UntilPlaying(game);
      if (leaves) {
        game.Advance(1);
        game.Tap("gear");
        game.Tap("exit");
      } else {
        LevelRoad::RunOutOfMoves(game);
        game.Tap("OutOfMovePopUp/close");
      }
      game.UntilShows("You will lose your streak and its basket!");
      // Two warnings follow each other. The streak is still 3 before each tap, and only the second
      // tap costs it.
      for (int warning = 0; warning < 2; ++warning) {
        EXPECT_EQ(game.Prefs().GetInt(kRushStreak), 3);
        game.Tap(leaves ? "LevelQuitPopup/leave" : "OutOfMovePopUp/close");
      }
      game.UntilPopup("LevelEnterPopup");
      EXPECT_EQ(game.Prefs().GetInt(kRushStreak), 0);
      game.Tap("retry");
      LevelRoad::UntilPlaying(game);
      // The extra parentheses keep the macro from splitting the array at its commas.
      EXPECT_EQ(StreakGifts(), (std::array{0, 0, 0}));
    });
  }
}

TEST(BoosterRush, AtItsEndTheOpenLevelsWindowShowsTheGoalsInPlaceOfTheBaskets) {
  Play({.data = Player().Level(46).With(kRushStreak, 2)}, [](Game& game) {
    game.SetUtc(InMarch(1));
    LevelRoad::GoHome(game);
    LevelRoad::OpenDoor(game);
    EXPECT_TRUE(game.Shows("Booster Rush"));
    // The event ends while the window is already open, so the window has to change without being
    // opened again.
    game.SetUtc(InMarch(2));
    game.UntilShows("Your goals");
    EXPECT_FALSE(game.Shows("Booster Rush"));
  });
}

TEST(BoosterRush, PlayNeedsALevelAndALife) {
  const struct {
    int level, lives;
    const char* popup;
  } cases[] = {{46, 0, "LivesPopup"}, {LevelBeyondTheLast(), 5, "ComingSoonLevelPopup"}};
  for (const auto& test : cases) {
    Play({.data = Player().Level(test.level).Lives(test.lives)}, [&](Game& game) {
      LevelRoad::GoHome(game);
      game.Open("BoosterRushMainPopUp");
      game.Tap("BoosterRushMainPopUp/continue");
      game.UntilPopup(test.popup);
      // Closing the popup that stopped the player must not bring the rush popup back.
      game.Tap(Concat(test.popup, "/close"));
      game.Advance(1);
      EXPECT_FALSE(PopupManager::Instance->IsAnyPopupOpen()) << test.popup;
    });
  }
}

TEST(BoosterHarvest, ItsDatesAreWrittenAsThePlayerReadsThem) {
  Play({.data = Player().Level(12).With(kHarvested, 30), .language = "de"}, [](Game& game) {
    game.SetUtc(InMarch(3));
    LevelRoad::GoHome(game);
    game.Tap("harvestButton/face");
    game.UntilPopup("BoosterHarvestFirstTimePopUp");
    game.Advance(1);
    game.Tap("BoosterHarvestFirstTimePopUp/help");
    // German puts the day first. The week runs from the 1st to the 7th, its last full day.
    game.UntilShows("01.03.2027");
    EXPECT_TRUE(game.Shows("07.03.2027"));
  });
}

TEST(BoosterHarvest, TheIntroductionCountsDownAndLeadsToATrackThatStaysDuringAClaim) {
  // The player has gathered all candies for the first prize already.
  Play({.data = Player().Level(12).With(kHarvested, 40)}, [](Game& game) {
    // The week ends at midnight, 10 minutes 30 seconds from here. The spare half minute keeps the
    // minute at 10 while the popup opens, and 60 seconds later it reads 09.
    game.SetUtc(InMarch(7, 23, 49, 30));
    LevelRoad::GoHome(game);
    game.Tap("harvestButton/face");
    game.UntilPopup("BoosterHarvestFirstTimePopUp");
    EXPECT_THAT(game.Text("BoosterHarvestFirstTimePopUp/clock/time"), testing::StartsWith("10m "));
    game.Advance(60);
    EXPECT_THAT(game.Text("BoosterHarvestFirstTimePopUp/clock/time"), testing::StartsWith("09m "));
    game.Tap("barrow");
    game.Advance(1);
    EXPECT_NE(game.Text("prizes/prize0/amount"), "");
    game.Tap("BoosterHarvestFirstTimePopUp/help");
    game.UntilShows("3/1/2027");
    EXPECT_TRUE(game.Shows("3/7/2027"));
    game.Tap("HintShowManager/calendar");
    game.UntilShows("Event calendar");
    game.Advance(1);
    // Back closes the newest popup first: the calendar, then the hint beneath it.
    for (const char* const popup : {"CalenderManager", "HintShowManager"}) {
      game.Back();
      game.Advance(1);
      EXPECT_FALSE(game.IsPopupOpen(popup));
    }

    EXPECT_EQ(EventPlay::Reported(game, "Dish Harvest", "Event_Start").size(), 1u);
    game.Tap("BoosterHarvestFirstTimePopUp/play");
    game.UntilPopup("BoosterHarvestPopUp");
    game.Advance(0.6);
    // The handler is called directly while the prize is still unclaimed, and the popup must ignore
    // it. After the claim, Back closes it.
    game.Get<BoosterHarvestPopUp>()->OnEscapePressed();
    EXPECT_TRUE(game.IsPopupOpen("BoosterHarvestPopUp"));
    EventPlay::CollectReward(game);
    game.Advance(2);
    game.Back();
    game.Advance(1);
    EXPECT_FALSE(PopupManager::Instance->IsAnyPopupOpen());

    // About 23:51 plus 11 minutes passes midnight, so the new week ends on the 15th.
    game.Background(11 * 60);
    game.Advance(2);
    // The next week has begun while the game was running.
    EXPECT_EQ(game.Prefs().GetText("HarvestActiveStatus"), "Yes");
    EXPECT_EQ(game.Prefs().GetText("HarvestEndDate"), "2027-03-15 00:00:00");
    EXPECT_TRUE(game.Find("harvestButton"));
  });
}

TEST(BoosterHarvest, CountsBlueCandiesThroughItsWeekAndBeginsAnewOnMonday) {
  Play({.data = Player().Level(46)}, [](Game& game) {
    game.SetUtc(InMarch(2));
    LevelRoad::GoHome(game);
    // Reports one destroyed piece and returns the stored total after it, so an unchanged number
    // means the piece did not count.
    const auto harvest = [&](DropItemType piece) {
      InGameEventsHandler::Instance->DropDestroyedCallbacks(piece);
      return game.Prefs().GetInt(kHarvested);
    };
    BoosterHarvestStartCheck& check = *BoosterHarvestStartCheck::Instance;
    // While the status is No, even a blue candy adds nothing.
    game.Prefs().Set("HarvestActiveStatus", "No");
    EXPECT_EQ(harvest(DropItemType::BlueColor), 0);

    check.StartThisEvent();
    // The end is the first moment after the week, Monday at midnight, whereas the player is shown
    // the 7th.
    EXPECT_EQ(game.Prefs().GetText("HarvestEndDate"), "2027-03-08 00:00:00");
    EXPECT_EQ(harvest(DropItemType::RedColor), 0);
    EXPECT_EQ(harvest(DropItemType::BlueColor), 1);
    EXPECT_EQ(LevelEventsPort::Get().PendingProgress(AllEvents::Booster_Harvest), 1);
    EXPECT_FALSE(BoosterHarvest::CanCollectReward());

    game.Tap("harvestButton/face");
    game.UntilPopup("BoosterHarvestFirstTimePopUp");
    EXPECT_NE(game.Text("BoosterHarvestFirstTimePopUp/task").find(" 40 blue sweets to win"), std::string::npos);
    EXPECT_FALSE(BoosterHarvest::CanOpenFirstTime());

    // Cell 27 yields -2 in place of a target, and the blue candy then leaves the total at 1.
    game.Prefs().Set("HarvestActiveCellID", 27);
    EXPECT_EQ(BoosterHarvest::CurrentTargetAmount(), -2);
    EXPECT_EQ(harvest(DropItemType::BlueColor), 1);
    // Starting the event again within the week keeps the cell. On the 8th it returns to 1 and the
    // total is cleared.
    for (const auto& [day, cell] : {std::pair{7, 27}, {8, 1}}) {
      game.SetUtc(InMarch(day));
      game.Advance(1.5);
      check.StartThisEvent();
      EXPECT_EQ(game.Prefs().GetInt("HarvestActiveCellID"), cell) << day;
    }
    EXPECT_EQ(game.Prefs().GetInt(kHarvested), 0);
    EXPECT_EQ(game.Prefs().GetText("HarvestEndDate"), "2027-03-15 00:00:00");

    // A level goes on past the end of the week. Candies that are gathered after the end count for the next week, which
    // begins when the player comes home.
    EXPECT_EQ(harvest(DropItemType::BlueColor), 1);
    const auto earned = [] { return LevelEventsPort::Get().PendingProgress(AllEvents::Booster_Harvest); };
    // The pending count drops to 0 as soon as the week is over, before the next one is started.
    game.SetUtc(InMarch(15));
    EXPECT_EQ(earned(), 0);
    // The stored total stays at the old week's 1, while the three candies gather in the pending
    // count.
    for (int piece = 0; piece < 3; ++piece) EXPECT_EQ(harvest(DropItemType::BlueColor), 1);
    EXPECT_EQ(earned(), 3);
    // The new week takes over those three as its total, and they remain pending too.
    check.StartThisEvent();
    EXPECT_EQ(game.Prefs().GetInt(kHarvested), 3);
    EXPECT_EQ(earned(), 3);
  });
}

TEST(BoosterBackpack, ShowsTheWalletMakesRoomForABannerAndGoesBackStepByStep) {
  Play({.data = Player().Level(20)}, [](Game& game) {
    LevelRoad::GoHome(game);
    // SetAmount is given the difference to 7 as an amount to add: with 3 mallets held it would be
    // 4.
    DataStoreManager::SetAmount(Match3BoosterType::Mallet, 7 - DataStoreManager::GetAmount(Match3BoosterType::Mallet));
    game.Open("BoosterBagpackPopUp");
    EXPECT_EQ(game.Text("Mallet/amount"), "7");
    // The banner appears while the popup is open, and its main part must move at once.
    GameDelegates::Raise_OnBannerAdDisplay(true);
    EXPECT_EQ(game.Find("BoosterBagpackPopUp/main")->Get<Rect>()->AnchoredPosition(), Vec2(50, -22));
    game.Tap("Mallet/info");
    game.Advance(0.5);
    EXPECT_FALSE(game.Text("BoosterBagpackPopUp/description").empty());
    // The first Back closes only the description, the second the popup itself.
    for (const bool staysOpen : {true, false}) {
      game.Back();
      game.Advance(1);
      EXPECT_EQ(game.IsPopupOpen("BoosterBagpackPopUp"), staysOpen);
    }
  });
}

}  // namespace
