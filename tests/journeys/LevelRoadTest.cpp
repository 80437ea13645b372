#include <gtest/gtest.h>

#include "engine/audio/AudioSource.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/device/StandIns.h"
#include "engine/time/Clock.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/goals/Match3TargetItemsView.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/records/KovrinMatch3ResultsData.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DataManager.h"
#include "game/core/time/MyTimeManager.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/level/extramoves/LevelScreenExtraMoveHandler.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/lives/LivesPopup.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/success/LevelSuccessPopup.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/liveops/passes/SeasonPassData.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/LevelReportPort.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/screens/rating/RateUs.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tests/driver/Prizes.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/monetisation/AdPlay.h"
#include "tools/driver/Script.h"

namespace {

constexpr double kMinute = 60;
constexpr double kTapGuard = 2;

int Coins() { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); }
int Stars() { return DataStoreManager::GetAmount(ScoreTypeEnum::Star); }
int Lives() { return DataStoreManager::GetAmount(ScoreTypeEnum::Life); }
int Moves() { return Match3LimitsDataManager::Instance->GetRemainingMoves(); }
bool HasLifeTimer(Game& game) {
  return game.Get<MyTimeManager>()->activeEntryLogExists(LifeManager::Instance->Object(), LifeManager::TimerKey);
}

int OnBoard(std::initializer_list<DropItemType> kinds) {
  int count = 0;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (square.HasDropItem()) count += int(std::ranges::count(kinds, square.DropItem()->type));
  }
  return count;
}

void UntilHome(Game& game) {
  game.UntilScene("MainScene");
  game.Until("the curtain is open", [] { return !LoadingManager::Instance->IsLoading(); });
}

void Enter(Game& game) {
  LevelRoad::OpenDoor(game);
  game.Tap("LevelEnterPopup/play");
  LevelRoad::UntilPlaying(game);
}

void GiveUp(Game& game) {
  LevelRoad::RunOutOfMoves(game);
  // The popup warns on two pages of what the player will lose. With a season pass running, a third one warns of its
  // key.
  for (int tap = 0; tap < (GlobalVariable::IsSeasonPassOnGoing ? 3 : 2); ++tap) game.Tap("OutOfMovePopUp/close");
}

void LandCoin(Game& game) {
  Match3MyTargetItemManager& goals = *Match3MyTargetItemManager::Instance;
  const int coins = goals.targetsItemView->extraCoinAmount;
  goals.CreateCoinItemTween(SquarePos{0, 0}, CoinGiverTypeEnum::Bomb);
  game.Until("it has landed", [&] { return goals.targetsItemView->extraCoinAmount == coins + 1; });
  game.Step();
}

TEST(LevelRoad, AWinGivesTheLifeBackPaysOnceAndLeadsHome) {
  Play({.data = Player().Level(6).Coins(100)}, [](Game& game) {
    LevelRoad::GoHome(game);
    LevelRoad::Ads ads;
    Enter(game);
    EXPECT_EQ(Lives(), 4);
    LevelRoad::Win(game, 12);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 7);
    EXPECT_EQ(Lives(), 5);
    EXPECT_FALSE(HasLifeTimer(game));
    game.UntilShows("+42");
    EXPECT_EQ(Coins(), 142);
    EXPECT_EQ(Stars(), 1);
    EXPECT_FALSE(game.Find("mallet"));

    const auto popup = game.Get<LevelSuccessPopup>();
    popup->OnClosePanelClicked();
    EXPECT_TRUE(game.Find("rewards") && popup->Object().Find("continue")->IsActive());

    game.Tap("double");
    EXPECT_EQ(game.Text("coinsWon"), "+84");
    EXPECT_FALSE(game.Find("double"));
    game.Advance(1.5);
    game.Tap("continue");
    game.Advance(0.5);
    EXPECT_EQ(game.Text("coins"), "100");
    game.TapAt({10, 10});
    game.Until("the coins are counted", [&] { return game.Text("coins") == "184"; });
    UntilHome(game);
    EXPECT_EQ(Coins(), 184);
  });
}

TEST(LevelRoad, WhoHasWonIsStillAskedHowHeLikesTheGameAfterALoss) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    LevelRoad::GoHome(game);
    Enter(game);
    // As if the player had won the level before this one.
    RateUs::IsLevelCompleted = true;
    GiveUp(game);
    EXPECT_TRUE(RateUs::IsLevelCompleted);
  });
}

TEST(LevelRoad, AFreshInstallKeepsItsFirstWinThroughAKillBeforeThePopup) {
  DataFolder data;
  Play({.data = data}, [](Game& game) {
    FakeCloud::Current().SetRemoteValue("story_video", "false");
    GameSteps::PassStartScreen(game);
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(Lives(), 5);
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Advance(0.5);
    EXPECT_EQ(Coins(), 100);
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Play({.data = data}, [](Game& game) {
      GameSteps::GoHome(game);
      EXPECT_EQ(game.Prefs().GetInt("Level"), 2);
      EXPECT_EQ(Coins(), 130);
      EXPECT_EQ(Stars(), 1);
    });
  }
}

TEST(LevelRoad, WhoLosesTheFirstLevelIsOfferedMovesAndThenARetryWithoutSeeingAHome) {
  Play({}, [](Game& game) {
    FakeCloud::Current().SetRemoteValue("story_video", "false");
    GameSteps::PassStartScreen(game);
    LevelRoad::UntilPlaying(game);
    Match3TutorialController::Instance->EndTutorials();
    const LevelRoad::Shop shop;
    LevelRoad::RunOutOfMoves(game);
    game.Advance(1);
    EXPECT_TRUE(game.Find("RescuePack") && game.Find("playOn"));
    game.Tap("OutOfMovePopUp/close");
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("progressLost")) << "the first levels cost no life";
    game.Tap("OutOfMovePopUp/close");
    game.UntilPopup("LevelEnterPopup");
    game.Tap("LevelEnterPopup/close");
    game.Until("the way out begins", [] { return LoadingManager::Instance->IsLoading(); });
    game.Until("the curtain opens", [] { return !LoadingManager::Instance->IsLoading(); });
    EXPECT_EQ(Scenes::Active().Name(), "Match3Scene");
    LevelRoad::UntilPlaying(game);
  });
}

TEST(LevelRoad, APopupWithoutRewardsStillLeadsHome) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    GameSteps::EnterLevel(game, 2);
    game.Open("LevelSuccessPopup");
    game.Advance(1.5);
    game.Tap("continue");
    UntilHome(game);
  });
}

TEST(LevelRoad, TheBackKeyDeclinesMovesForAnAd) {
  Play({.data = Player().Level(21)}, [](Game& game) {
    LevelRoad::Ads ads;
    GameSteps::EnterLevel(game, 21);
    LevelRoad::UntilPlaying(game);
    const int allowance = Moves();
    GiveUp(game);
    game.Tap("retry");
    game.Until("the offer slides in", [&] { return game.Find("LevelStartExtraMovePopup/watch"); });
    game.Advance(kTapGuard);
    game.Back();
    LevelRoad::UntilPlaying(game);
    EXPECT_FALSE(game.Find("LevelStartExtraMovePopup"));
    EXPECT_EQ(Moves(), allowance);
  });
}

TEST(LevelRoad, GivingUpOffersARetryWithMovesOnceAndCountsAttempts) {
  Play({.data = Player().Level(21).Lives(3)}, [](Game& game) {
    LevelRoad::GoHome(game);
    LevelRoad::Ads ads;
    const auto attempts = [&] { return std::pair(game.Prefs().GetInt("1"), game.Prefs().GetInt("0")); };
    const float signHeight = Scenes::Find("NewItem/plate")->Position().y + 1;
    LevelRoad::OpenDoor(game);
    game.Advance(1);
    EXPECT_GT(Scenes::Find("NewItem/plate")->Position().y, signHeight);
    for (int press = 0; press < 2; ++press) game.Get<LevelEnterPopup>()->PlayButtonClicked();
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(attempts(), std::pair(21, 1));
    const int allowance = Moves();

    GiveUp(game);
    const auto saved = game.Get<DataManager>()->GetData<KovrinMatch3ResultsData>("Match3Results")->results;
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_EQ(std::pair(saved[0].isWin, saved[0].resultLevel), std::pair(0, 21));
    game.Tap("retry");
    game.Until("the offer slides in", [&] { return game.Find("LevelStartExtraMovePopup/watch"); });
    game.Tap("LevelStartExtraMovePopup/watch");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(Moves(), allowance + 5);
    EXPECT_EQ(attempts(), std::pair(21, 2));

    game.Advance(kTapGuard);
    const Vec2 gear = game.Reach("gear");
    game.TapAt(gear);
    game.TapAt(gear);
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("exit")) << "a double tap opens too";
    game.TapAt({10, 10});
    game.Advance(0.5);
    EXPECT_FALSE(game.Find("exit"));

    // The back key first puts the chosen tool away, then closes the menu. Only then it asks whether to leave the level.
    game.Tap("gear");
    game.Advance(0.5);
    MyMatch3BoosterManager::Instance->SetHammerBoosterSelection(true);
    game.Back();
    EXPECT_FALSE(MyMatch3BoosterManager::Instance->IsAnyToolArmed());
    EXPECT_TRUE(game.Find("exit"));
    game.Back();
    game.Advance(0.5);
    EXPECT_FALSE(game.Find("exit"));
    game.Back();
    game.UntilPopup("LevelQuitPopup");
    game.Advance(1);
    game.Back();
    game.Until("the question is gone", [] { return GameSteps::OpenPopups().empty(); });

    game.Tap("gear");
    game.Tap("exit");
    game.UntilPopup("LevelQuitPopup");
    // The first page warns that the season pass's key will be lost.
    game.Tap("LevelQuitPopup/leave");
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("progress/life"));
    game.Tap("LevelQuitPopup/leave");
    game.UntilPopup("LevelEnterPopup");
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_EQ(MyMatch3LevelResultTracker::Instance->GetAllResults().back().LevelResult, LevelResultType::Quit);
    LevelProgressPort::Get().JumpToLevel(24);
    game.Get<LevelEnterPopup>()->OnChangeLevel();
    game.Tap("retry");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(attempts(), std::pair(24, 1));

    EXPECT_EQ(Lives(), 0);
    GiveUp(game);
    UntilHome(game);
  });
}

TEST(LevelRoad, OnlyALifeThatTheLevelHasTakenIsSaidToBeLost) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    LevelRoad::GoHome(game);
    for (const bool beginsFree : {true, false}) {
      if (beginsFree) UnlimitedTypeManager::Instance->Activate(UnlimitedTypeEnum::Life, 900);
      Enter(game);
      if (beginsFree) UnlimitedTypeManager::Instance->End(UnlimitedTypeEnum::Life);
      EXPECT_EQ(Lives(), beginsFree ? 5 : 4);
      game.Open("LevelQuitPopup");
      while (!game.Find("progress")) {
        game.Tap("LevelQuitPopup/leave");
        game.Advance(0.5);
      }
      EXPECT_EQ(game.Find("progress/life") != nullptr, !beginsFree);
      game.Tap("LevelQuitPopup/leave");
      game.Tap("LevelEnterPopup/close");
      UntilHome(game);
      EXPECT_EQ(Lives(), beginsFree ? 5 : 4);
    }
  });
}

TEST(LevelRoad, AfterThreeLossesABoosterIsRecommendedForTheLastLife) {
  Play({.data = Player().Level(40).Lives(2)}, [](Game& game) {
    LevelRoad::GoHome(game);
    LevelRoad::Ads ads;
    for (int loss = 0; loss < 2; ++loss)
      MyMatch3LevelResultTracker::Instance->OnMatch3LevelEnd(LevelResultType::Lose, 0, 20);
    Enter(game);
    EXPECT_EQ(Lives(), 1);
    GiveUp(game);
    game.UntilPopup("BoosterRecommendationMainPopup");
    game.Advance(1);
    game.Tap("BoosterRecommendationMainPopup/use");
    game.UntilPopup("LevelEnterPopup");
    game.Advance(5);
    EXPECT_TRUE(game.Get<LevelEnterPopup>()->Object().Get<AudioSource>()->IsPlaying()) << "silent after the jingle";
    game.Tap("retry");
    EXPECT_EQ(MyCandyLevelMaster::Instance->selectedBoostersToLoad.selectionsOfBooster.size(), 1u);
  });
}

TEST(LevelRoad, AdsAndThenEverDearerCoinsBuyMoves) {
  Play({.data = Player().Level(6).Coins(0)}, [](Game& game) {
    LevelRoad::GoHome(game);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, Prizes::PriceOfMoves(0) + Prizes::PriceOfMoves(1));
    LevelRoad::Ads ads;
    LevelRoad::Shop shop;
    Enter(game);
    LevelRoad::RunOutOfMoves(game);
    EXPECT_FALSE(game.Find("playOn"));
    game.Tap("firstAd/watch");
    for (int ad = 0; ad < 2; ++ad) game.Tap("watchAgain");
    game.Get<OutOfMovePopUp>()->TryToCloseClicked();
    EXPECT_EQ(Moves(), 0);
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(Moves(), 6);

    for (const int left : {Prizes::PriceOfMoves(1), 0}) {
      game.Advance(kTapGuard);
      LevelRoad::RunOutOfMoves(game);
      game.Advance(1);
      game.TapAt(game.PointOf("playOn"));
      EXPECT_FALSE(game.Get<OutOfMovePopUp>()->IsAwaitingMoves()) << "a finger still busy with the board buys nothing";
      game.Tap("playOn");
      game.Advance(0.2);
      EXPECT_FALSE(game.Get<SidePanelPopUp>()->Object().Find("panels")->IsActive()) << "a second purse";
      for (int tap = 0; tap < 3; ++tap) game.Get<OutOfMovePopUp>()->TryToCloseClicked();
      EXPECT_FALSE(Group::AllowsInteraction(*game.Find("RescuePack/buy")));
      LevelRoad::UntilPlaying(game);
      EXPECT_EQ(std::pair(Moves(), Coins()), std::pair(5, left));
    }
    game.Advance(kTapGuard);
    LevelRoad::RunOutOfMoves(game);
    game.Tap("playOn");
    EXPECT_EQ(shop.opened, 1);

    // The player has watched an ad for a move, but hasn't collected it. The pack that is bought now must bring this
    // move too.
    OutOfMovePopUp::OutOfMoveRewardData::ResetOutOfMoveData();
    game.Get<OutOfMovePopUp>()->GiveAdWatchReward();
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("RescuePack/buy");
    game.Tap("RibbonRewardScreen/done");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(std::pair(Moves(), Coins()), std::pair(11, 2800));
    EXPECT_FALSE(UnusedPayment::IsNoted());
    EXPECT_TRUE(MyMatch3LevelResultTracker::Instance->GetAllResults().empty());

    GameSteps::EnterLevel(game, 6);
    LevelRoad::UntilPlaying(game);
    LevelRoad::RunOutOfMoves(game);
    EXPECT_TRUE(game.Find("firstAd/watch")) << "the last level's offer";
  });
}

TEST(LevelRoad, CoinsForMovesComeBackAfterAKillUntilTheMovesAreThere) {
  constexpr int kSavings = 9000;
  const DataFolder data = Player().Level(6).Coins(kSavings);
  for (const bool haveArrived : {false, true}) {
    Play({.data = data}, [&](Game& game) {
      LevelRoad::GoHome(game);
      Enter(game);
      Match3LimitsDataManager::Instance->TriggerMove();
      LevelRoad::RunOutOfMoves(game);
      game.Tap("playOn");
      if (haveArrived) LevelRoad::UntilPlaying(game);
      game.Advance(0.1);
      game.Kill();
    });
    for (int start = 0; start < 2; ++start) {
      Play({.data = data}, [&](Game& game) {
        LevelRoad::GoHome(game);
        // Check this before other popups open.
        game.Advance(2);
        EXPECT_EQ(Coins(), kSavings - (haveArrived ? Prizes::PriceOfMoves(0) : 0));
        EXPECT_EQ(game.Shows("Kept for you!") && game.Shows("Extra moves"), !haveArrived && start == 0);
      });
    }
  }
}

TEST(LevelRoad, WhatALevelHasCostIsSpentThoughTheGameIsClosedAndThatIsNoLoss) {
  for (const bool hasMoved : {false, true}) {
    const DataFolder data =
        Player().Level(15).Boosters(Match3BoosterType::MultiColorBooster, 1).With("CurrentWinStreak", 5);
    Play({.data = data}, [&](Game& game) {
      LevelRoad::GoHome(game);
      LevelRoad::OpenDoor(game);
      game.Prefs().Set("owned", DataStoreManager::GetAmount(Match3BoosterType::MultiColorBooster));
      game.Tap("multicolour");
      game.Tap("LevelEnterPopup/play");
      LevelRoad::UntilPlaying(game);
      if (hasMoved) Match3LimitsDataManager::Instance->TriggerMove();
      game.Advance(0.1);
      game.Kill();
    });
    Play({.data = data}, [](Game& game) {
      LevelRoad::GoHome(game);
      game.Advance(8);
      EXPECT_EQ(DataStoreManager::GetAmount(Match3BoosterType::MultiColorBooster), game.Prefs().GetInt("owned") - 1);
      EXPECT_EQ(Lives(), 4);
      EXPECT_EQ(game.Prefs().GetInt("CurrentWinStreak"), 5);
      EXPECT_TRUE(MyMatch3LevelResultTracker::Instance->GetAllResults().empty());
    });
  }
}

TEST(LevelRoad, BoughtPowerUpsLandOnTheBoard) {
  using enum DropItemType;
  Play({.data = Player().Level(6).Coins(0)}, [](Game& game) {
    LevelRoad::GoHome(game);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, Prizes::PriceOfMoves(3));
    Enter(game);
    OutOfMovePopUp::OutOfMoveRewardData::CurrentRewardNumber = 3;
    LevelRoad::RunOutOfMoves(game);
    game.Tap("playOn");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(std::pair(Moves(), Coins()), std::pair(7, 0));
    EXPECT_EQ(OnBoard({RocketHorizontal, RocketVertical}), 2);
    EXPECT_EQ(OnBoard({Bomb}), 1);
    EXPECT_EQ(OnBoard({MultiColorBooster}), 1);
    EXPECT_EQ(OutOfMovePopUp::OutOfMoveRewardData::CurrentRewardNumber, 3);
  });
}

TEST(LevelRoad, AnInterstitialStandsInForAMissingAd) {
  struct NoRewardedAd final : Tracked, AdsPort {
    NoRewardedAd() { StandIn(this); }
    bool Exists(AdProvider provider) const override { return provider == AdProvider::Admob; }
    bool CanShowInterstitial(AdProvider provider) override { return Exists(provider); }
    void ShowFallbackInterstitial(AdProvider, std::string_view, Callback<bool> closed) override { closed(true); }
  };
  Play({.data = Player().Level(6)}, [](Game& game) {
    LevelRoad::GoHome(game);
    NoRewardedAd ads;
    Enter(game);
    LevelRoad::RunOutOfMoves(game);
    game.Tap("firstAd/watch");
    game.Tap("watchAgain");
    game.Advance(0.5);
    EXPECT_EQ(game.Find("collect/gain/amount")->Get<Text>()->GetText(), "+3");
    game.Tap("OutOfMovePopUp/close");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(Moves(), 3);
  });
}

TEST(LevelRoad, TheFirstLevelsNeitherCostALifeNorThreatenOneAndTellWhatIsMissing) {
  Play({.data = Player().Level(5)}, [](Game& game) {
    LevelRoad::GoHome(game);
    Enter(game);
    EXPECT_EQ(Lives(), 5);
    LevelRoad::LeaveOneGoal(3);
    const GoalModelPtr goal = Match3MyTargetItemManager::Instance->GetUnfinishedTargets().front();
    LevelRoad::RunOutOfMoves(game);
    EXPECT_TRUE(game.Shows("Only 3 left!"));
    game.UntilShows(Concat(goal->current, " / ", goal->amount));
    EXPECT_TRUE(Script::Run(game, "twice OutOfMovePopUp/close").ok);
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("progressLost")) << "a double tap has given the level up";
    EXPECT_FALSE(game.Find("progress/life"));
  });
}

TEST(LevelRoad, WhatOpensByItselfWaitsForWhatThePlayerHasOpened) {
  Play({.data = Player().Level(30)}, [](Game& game) {
    GameSteps::EnterLevel(game, 30);
    for (const char* const popup : {"OutOfMovePopUp", "LevelSuccessPopup"}) {
      game.Open("VipOfferPopupController");
      Match3GameplayStateManager& level = *Match3GameplayStateManager::Instance;
      popup == std::string_view("OutOfMovePopUp") ? level.FailLevel() : level.ShowLevelSuccessPopup();
      game.Advance(4);
      EXPECT_FALSE(game.IsPopupOpen(popup));
      game.Tap("VipOfferPopupController/close");
      game.UntilPopup(popup);
      level.ContinueLevel();
      game.Advance(1);
    }
  });
}

TEST(LevelRoad, ABonusLevelKeepsItsStarThroughAKillAndOffersNoDoubling) {
  DataFolder data = Player().Level(20);
  Play({.data = data}, [](Game& game) {
    LevelRoad::GoHome(game);
    Enter(game);
    game.Open("LevelQuitPopup");
    while (!game.Find("progress")) {
      game.Tap("LevelQuitPopup/leave");
      game.Advance(0.5);
    }
    EXPECT_TRUE(game.Find("progressLost") && !game.Find("progress/life")) << "it has no goals";
    game.Tap("LevelQuitPopup/continue");
    game.Advance(1);
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Advance(0.1);
    game.Prefs().Set("to come", Moves() + int(PowerUpSquares::Uncovered().size()));
    LandCoin(game);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    LevelRoad::GoHome(game);
    EXPECT_EQ(std::pair(game.Prefs().GetInt("Level"), Stars()), std::pair(21, 1));
    EXPECT_EQ(Coins(), 100 + 30 + game.Prefs().GetInt("to come") + 1);
    LevelRoad::Ads ads;
    GameSteps::EnterLevel(game, 20);
    LevelRoad::UntilPlaying(game);
    LevelRoad::Win(game);
    EXPECT_EQ(Stars(), 2);
    EXPECT_FALSE(game.Find("double"));
  });
}

TEST(LevelRoad, ABonusLevelIsWonWithItsLastMoveWhateverStillFalls) {
  const DataFolder data = Player().Level(40).Coins(0).Lives(8).With(DBKeys::IsSeasonPassPurchased, 1);
  // On Saturdays the daily hunt counts stars.
  const DateTime saturday = InMarch(6);
  Play({.data = data}, [&](Game& game) {
    game.SetUtc(saturday);
    // The purchased pass gives the player room for 8 lives.
    game.Prefs().Set(DBKeys::SeasonPassPurchaseIDs, SeasonPassData::Of(SeasonPassType::Cafe)->TypeIDAt(saturday));
    LevelRoad::GoHome(game);
    Enter(game);
    Match3TutorialController::Instance->EndTutorials();
    game.Advance(1);
    game.Back();
    game.UntilPopup("LevelQuitPopup");
    game.Tap("LevelQuitPopup/continue");
    game.Advance(1);
    Match3LimitsDataManager::Instance->SetMovesLeft(1);
    Match3LimitsDataManager::Instance->TriggerMove();
    game.Step(2);
    EXPECT_FALSE(Match3GameplayStateManager::Instance->IsComplete());
    game.Back();
    game.Advance(0.05);
    EXPECT_FALSE(game.IsPopupOpen("LevelQuitPopup")) << "leaving would lose it";
    EXPECT_FALSE(Match3GameplayStateManager::Instance->IsComplete());
    LevelScreenExtraMoveHandler::Instance->AddExtraMoveFromSceneButton(2);
    LevelRoad::UntilPlaying(game);
    game.Back();
    game.Advance(0.05);
    EXPECT_EQ(Moves(), 2);
    EXPECT_FALSE(game.IsPopupOpen("LevelQuitPopup")) << "it would be lost, and paid at the next try";
    LandCoin(game);
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(saturday);
      LevelRoad::GoHome(game);
      game.Advance(1);
      EXPECT_EQ(std::tuple(game.Prefs().GetInt("Level"), Stars(), Coins(), Lives()), std::tuple(41, 1, 31, 8));
      EXPECT_EQ(game.Prefs().GetInt("WeaklyHuntCurrentProgress"), 1);
      EXPECT_EQ(game.Prefs().GetInt("CurrentWinStreak"), 1);
      EXPECT_TRUE(MyMatch3LevelResultTracker::Instance->GetAllResults().empty());
    });
  }
}

TEST(LevelRoad, TheCoinsOfTheMovesLeftAndTheEventsPointsSurviveAKillAtTheInstantOfTheWin) {
  const DataFolder data = Player().Level(12).Coins(0);
  // On Thursdays the daily hunt counts the moves that are left.
  const DateTime thursday = InMarch(4);
  Play({.data = data}, [&](Game& game) {
    game.SetUtc(thursday);
    GameSteps::EnterLevel(game, 12);
    LevelRoad::UntilPlaying(game);
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Step();
    game.Kill();
  });
  Play({.data = data}, [&](Game& game) {
    game.SetUtc(thursday);
    LevelRoad::GoHome(game);
    // The level pays 30 coins, and one more for each move that was left.
    EXPECT_GE(game.Prefs().GetInt("CoinsStorage"), 30 + 15);
    EXPECT_GE(game.Prefs().GetInt("WeaklyHuntCurrentProgress"), 15);
    EXPECT_EQ(game.Prefs().GetInt("SeasonPassCollectedKeyCount"), 1);
    game.Advance(4);
    EXPECT_TRUE(game.Shows("Kept for you!") && game.Shows("Level complete!"));
  });
}

TEST(LevelRoad, FromLevel21AnAdBringsTwoMovesOnceAndATouchSendsTheLastRibbonOff) {
  Play({.data = Player().Level(21)}, [](Game& game) {
    LevelRoad::GoHome(game);
    LevelRoad::Ads ads;
    Enter(game);
    const int allowance = Moves();
    Match3MyTargetItemManager& goals = *Match3MyTargetItemManager::Instance;
    std::vector<int> onTheirWay;
    for (const GoalModelPtr& goal : goals.GetUnfinishedTargets())
      onTheirWay.push_back(goals.CommitPairTarget(goal->match3targetItemType, goal->Remaining()));
    game.Tap("movesForAd");
    EXPECT_EQ(Moves(), allowance) << "the level is as good as won";
    for (const int piece : onTheirWay) goals.CancelCommit(piece);
    game.Advance(1);
    game.Tap("movesForAd");
    EXPECT_EQ(Moves(), allowance + 2);
    EXPECT_FALSE(game.Find("movesForAd"));

    Match3LimitsDataManager::Instance->SetMovesLeft(0);
    const double wonAt = Clock::SinceStart();
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.UntilShows("Level complete!");
    game.Advance(0.5);
    game.TapAt({10, 10});
    game.UntilPopup("LevelSuccessPopup");
    EXPECT_LT(Clock::SinceStart() - wonAt, 3);
  });
}

TEST(LevelRoad, ALevelWhoseLastMoveComesToRestBehindAnAdGoesOnWithItsMoves) {
  constexpr int kOrdinaryLevel = 21;
  constexpr int kBonusLevel = 40;
  Play({.data = Player().Level(kOrdinaryLevel).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    StandIns::AnswerAlways("Ads.Show", "");
    for (const int level : {kOrdinaryLevel, kBonusLevel}) {
      GameSteps::EnterLevel(game, level);
      LevelRoad::UntilPlaying(game);
      Match3TutorialController::Instance->EndTutorials();
      game.Tap("movesForAd");
      Match3LimitsDataManager::Instance->SetMovesLeft(1);
      Match3LimitsDataManager::Instance->TriggerMove();
      game.UntilShows("Reward earned!");
      game.Advance(5);
      game.Tap("edges/close");
      game.Advance(3);
      EXPECT_EQ(std::pair(Moves(), game.IsPopupOpen("OutOfMovePopUp")), std::pair(2, false)) << level;
      EXPECT_FALSE(Match3GameplayStateManager::Instance->HasEnded()) << level;
    }
  });
}

TEST(LevelRoad, AnAdsMovesThatArriveWhilePlayOnIsBeingPaidComeOnTop) {
  Play({.data = Player().Level(21).Coins(1000)}, [](Game& game) {
    LevelRoad::GoHome(game);
    Enter(game);
    LevelRoad::RunOutOfMoves(game);
    game.Tap("playOn");
    LevelScreenExtraMoveHandler::Instance->AddExtraMoveFromSceneButton(2);
    game.Until("the paid moves arrive", [] { return Moves() == 7; }, 5);
    game.Until("the offer goes", [&] { return !game.IsPopupOpen("OutOfMovePopUp"); }, 3);
  });
}

TEST(LevelRoad, TheWinReportTellsOfTheAttempt) {
  struct Reports final : Tracked, LevelReportPort {
    Reports() { StandIn(this); }
    void WinEvent(const EventParameters& parameters) override { win = {parameters.begin(), parameters.end()}; }
    std::map<std::string, std::string> win;
  };
  Play({.data = Player().Level(12)}, [](Game& game) {
    LevelRoad::GoHome(game);
    Reports reports;
    Enter(game);
    const std::string allowance = Concat(Moves());
    LevelRoad::Win(game, 12);
    const std::pair<std::string, std::string> expected[] = {
        {"Levelno", "12"},         {"Levelstartattempts", "1"}, {"Initialmoves", allowance}, {"coin", "42"},
        {"T1_Name", "WaterMelon"}, {"T2_Name", "SimpleBox"},    {"LevelComplete", "1"}};
    for (const auto& [key, value] : expected) EXPECT_EQ(reports.win[key], value) << key;
    EXPECT_FALSE(reports.win.contains("T3_Name"));
  });
}

TEST(LevelRoad, TheDoorAsksForALifeAndHandsOverTheBoosters) {
  using enum Match3BoosterType;
  Play({.data = Player().Level(15).Lives(1).Coins(LivesPopup::kRefillPrice - 1).Boosters(MultiColorBooster, 1)},
       [](Game& game) {
         LevelRoad::GoHome(game);
         LevelRoad::Shop shop;
         LevelRoad::OpenDoor(game);
         DataStoreManager::SetAmount(ScoreTypeEnum::Life, -1);
         game.Tap("LevelEnterPopup/play");
         game.Tap("refill");
         EXPECT_EQ(std::pair(shop.opened, Lives()), std::pair(1, 0));
         EXPECT_FALSE(game.Prefs().Has("1"));
         DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 1);
         DataStoreManager::SetAmount(ScoreTypeEnum::Life, 1);
         game.Tap("refill/whyGrey");
         game.UntilShows("You can refill when all your lives are gone.");
         EXPECT_EQ(std::pair(Coins(), Lives()), std::pair(LivesPopup::kRefillPrice, 1));
         DataStoreManager::SetAmount(ScoreTypeEnum::Life, -1);
         game.Tap("refill");
         EXPECT_EQ(std::pair(Coins(), Lives()), std::pair(0, 5));

         DataStoreManager::SetAmount(ScoreTypeEnum::Life, -5);
         for (const auto kind : {UnlimitedTypeEnum::Life, UnlimitedTypeEnum::BombAndRocket})
           UnlimitedTypeManager::Instance->Activate(kind, 30);
         game.Tap("multicolour");
         game.Tap("propellers");
         game.UntilShows("unlocks at level 16");
         game.Advance(kTapGuard);
         game.Tap("LevelEnterPopup/play");
         const auto& chosen = MyCandyLevelMaster::Instance->selectedBoostersToLoad.selectionsOfBooster;
         ASSERT_EQ(chosen.size(), 2u);
         EXPECT_TRUE(*chosen.Find(BombAndRocket));
         EXPECT_FALSE(*chosen.Find(MultiColorBooster));
         LevelRoad::UntilPlaying(game);
         EXPECT_EQ(Lives(), 0);
         EXPECT_EQ(OnBoard({DropItemType::MultiColorBooster}), 1);
         EXPECT_EQ(OnBoard({DropItemType::Bomb}), 1);
       });
}

TEST(LevelRoad, EntryPopupUpdatesItsBoosterCounts) {
  using enum Match3BoosterType;
  Play({.data = Player().Level(15).Boosters(BombAndRocket, 1)}, [](Game& game) {
    LevelRoad::GoHome(game);
    LevelRoad::OpenDoor(game);
    game.Advance(1);
    game.Open("ComingSoonLevelPopup");
    for (const auto booster : {BombAndRocket, DoublePropellers}) DataStoreManager::SetAmount(booster, 3);
    UnlimitedTypeManager::Instance->Activate(UnlimitedTypeEnum::MultiColorBooster, 300);
    game.TapText("OK");
    game.UntilShows("Pick your boosters");
    game.Until("they are counted", [&] { return game.Text("bombAndRocket/amount") == "4"; }, 3);
    EXPECT_TRUE(game.Find("multicolour/timeLeft"));
    game.Tap("propellers");
    game.UntilShows("unlocks at level 16");

    game.Tap("bombAndRocket");
    DataStoreManager::SetAmount(BombAndRocket, -DataStoreManager::GetAmount(BombAndRocket));
    GameDelegates::RaiseOnDataSync();
    game.Advance(1);
    game.Tap("LevelEnterPopup/play");
    const auto& chosen = MyCandyLevelMaster::Instance->selectedBoostersToLoad.selectionsOfBooster;
    EXPECT_FALSE(chosen.Find(BombAndRocket));
  });
}

TEST(LevelRoad, BeyondTheLastLevelTheDoorGivesWayToTheNotice) {
  // An older release or the server has stored that the game ends at level 1. That must not stop the player at level 2.
  Play({.data = Player().Level(2).With("MaxLevelInBuild", 1)}, [](Game& game) {
    GameSteps::GoHome(game);
    LevelRoad::OpenDoor(game);
    LevelProgressPort::Get().JumpToLevel(MyCandyLevelMaster::Instance->GetMaxLevelCount(CandyLevelTypeEnum::MainUser) +
                                         1);
    game.Tap("LevelEnterPopup/play");
    game.UntilPopup("ComingSoonLevelPopup");
    game.Advance(1);
    EXPECT_FALSE(game.Find("LevelEnterPopup"));
    EXPECT_NEAR(game.Find("play")->LocalScale().x, 1, 0.05);
    EXPECT_EQ(Scenes::Active().Name(), "MainScene");
  });
}

TEST(Lives, GrowWhileTheGameIsClosedOrAway) {
  DataFolder data = Player().Level(2).Lives(2);
  const auto expect = [](Game& game, int lives, double minutesLeft) {
    EXPECT_EQ(Lives(), lives);
    EXPECT_NEAR(LifeManager::Instance->GetNextUpdateRemainingTime(), minutesLeft * kMinute, 45);
    EXPECT_EQ(HasLifeTimer(game), lives < 5);
  };
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(LifeManager::Instance->SpendLife(1, 0, 5), 2);
    EXPECT_EQ(LifeManager::Instance->SpendLife(3, 0, 6), -1);
    EXPECT_EQ(LifeManager::Instance->SpendLife(1, 0, 6), 1);
  });
  Play({.data = data, .after = 95 * kMinute}, [&](Game& game) {
    GameSteps::GoHome(game);
    expect(game, 4, 25);
    LifeManager::Instance->SpendLife(4, 0, 6);
    game.Background(40 * kMinute);
    game.Advance(1);
    expect(game, 1, 15);
  });
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    expect(game, 1, 15);
  });
  Play({.data = data, .after = 600 * kMinute}, [&](Game& game) {
    GameSteps::GoHome(game);
    expect(game, 5, 0);
  });
}

}  // namespace
