#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/fortune/FortuneTracks.h"
#include "game/liveops/fortune/HenryFortunePanelHandler.h"
#include "game/liveops/panel/SessionStartList.h"
#include "game/liveops/shelf/ChefFortuneRewardInfoPop.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/LevelRoad.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/accounts/SharedCloud.h"

namespace {

int FortuneCoins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

void ClearGreenCandies(int count) {
  for (int piece = 0; piece < count; ++piece)
    InGameEventsHandler::Instance->DropDestroyedCallbacks(DropItemType::GreenColor);
}

Player Balloonist(int level, int score) {
  return Player()
      .Level(35)
      .Coins(0)
      .With(HenryFortune::HenryFortuneFirstTimeOpen, 1)
      .With(HenryFortune::HenryFortuneCurrentLevelProgress, level)
      .With(HenryFortune::HenryFortuneCurrentProgress, score);
}

void OpenFortune(Game& game) {
  EventPlay::Arrive(game, "none", InMarch(5));
  game.Tap("fortuneButton/face");
  game.UntilPopup("HenryFortuneMainPopUp");
}

TEST(Fortune, CountsOnlyInItsDaysPaysAChestOnceAndComesAgain) {
  const DataFolder data = Player().Level(41);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(2));
    ClearGreenCandies(5);
    EXPECT_EQ(HenryFortune::GetScore(), 0);
    game.Prefs().Set(DBKeys::Level, 35);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(4));
    game.Tap("fortuneButton/face");
    game.Tap("HenryFortuneStartPopUp/start");
    game.UntilShows("0/100");
    EXPECT_TRUE(FortuneTracks::IsStartEntryAlreadyAdded());
    game.Tap("HenryFortuneMainPopUp/close");
    EventPlay::WinLevel(game, [] {
      ClearGreenCandies(100);
      EXPECT_EQ(InGameEventsHandler::Instance->PendingProgress(AllEvents::Henerys_Fortune), 100);
    });
    EXPECT_TRUE(game.Find("fortuneButton/mark"));
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    // If the player leaves while the balloon flies, the chest isn't paid, and waits for the next visit.
    game.Tap("fortuneButton/face");
    game.UntilShows("100/100");
    game.Back();
    game.Advance(2);
    EXPECT_EQ(HenryFortune::GetLevel(), 0);
    game.Tap("fortuneButton/face");
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(11));
    EXPECT_EQ(FortuneCoins(game), 30);
    EXPECT_TRUE(game.Find("fortuneButton/face"));
    game.Open("HenryFortuneMainPopUp");
    game.Advance(4);
    EXPECT_TRUE(game.Shows("0/200"));
    EXPECT_EQ(HenryFortune::GetLevel(), 1);
    game.Tap("HenryFortuneMainPopUp/help");
    game.UntilShows("3/11/2027 - 3/13/2027");
  });
}

TEST(Fortune, NeitherSellsNorPromisesAnythingAfterItsEndToWhoHasReachedNothing) {
  Play({.data = Balloonist(0, 0)}, [](Game& game) {
    OpenFortune(game);
    game.Tap("coinTab");
    EXPECT_TRUE(game.Find("buyCoin"));
    game.Open("HenryFortuneStartPopUp");
    game.UntilShows("Start");
    game.SetUtc(InMarch(7, 0, 0, 30));
    for (const bool isOpenedLate : {false, true}) {
      if (isOpenedLate) game.Open("HenryFortuneStartPopUp");
      game.Advance(2);
      EXPECT_FALSE(game.Shows("Start"));
      game.Tap("HenryFortuneStartPopUp/start");
      game.Advance(1);
      EXPECT_TRUE(game.Shows("This event has ended. See you next time!"));
      EXPECT_FALSE(game.Find("buyCoin"));
    }
  });
}

TEST(Fortune, AChestThatWaitsAfterTheEndIsReachedWithOnePress) {
  Play({.data = Balloonist(0, 120).With(HenryFortune::HenryFortuneFirstTimeOpen, 0)}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(8));
    game.Tap("fortuneButton/face");
    game.UntilPopup("RibbonRewardScreen");
    EXPECT_EQ(FortuneCoins(game), 30);
    EventPlay::CollectReward(game);
    // The player can still buy another track, which then pays its chest of the same level.
    game.Advance(1);
    EXPECT_TRUE(game.Find("coinNews"));
    game.Tap("coinTab");
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("buyCoin");
    EventPlay::CollectReward(game);
    EXPECT_EQ(FortuneCoins(game), 30 + 300);
  });
}

TEST(Fortune, AfterTheEndItsButtonStaysAsLongAsABoughtTracksChestWaits) {
  const DataFolder data =
      Balloonist(2, 0).With(HenryFortune::CoinFortunePurchased, 1).With(HenryFortune::CoinFortuneLastClaimed, 1);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(8));
    game.Tap("fortuneButton/face");
    game.UntilPopup("HenryFortuneMainPopUp");
    game.Tap("coinTab");
    EventPlay::CollectReward(game);
    EXPECT_EQ(FortuneCoins(game), 400);
    game.Advance(1);
    game.Tap("HenryFortuneMainPopUp/close");
    game.Advance(2);
    EXPECT_FALSE(game.Find("fortuneButton/face"));
  });
}

TEST(Fortune, ALevelCompletedOnABoughtTrackPaysBothChestsOnce) {
  Play({.data = Balloonist(0, 145).With(HenryFortune::CoinFortunePurchased, 1)}, [](Game& game) {
    OpenFortune(game);
    game.Tap("coinTab");
    game.UntilPopup("RibbonRewardScreen");
    EXPECT_EQ(FortuneCoins(game), 30);
    game.Advance(2);
    game.Tap("RibbonRewardScreen/done");
    game.Advance(2);
    EventPlay::CollectReward(game);
    game.Advance(4);
    EXPECT_EQ(FortuneCoins(game), 330);
    EXPECT_EQ(HenryFortune::GetLevel(), 1);
    EXPECT_EQ(HenryFortune::GetScore(), 0) << "the next chest needs its whole count";
  });
}

TEST(Fortune, TheProductDecidesTheTrackAndPaysAllReachedChestsSummed) {
  Play({.data = Balloonist(3, 0)}, [](Game& game) {
    OpenFortune(game);
    game.Tap("coinTab");
    game.Advance(1);
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.TapAt(game.PointOf("buyCoin"));
    game.Get<HenryFortunePanelHandler>()->HenryButtonClicked();
    game.UntilPopup("RibbonRewardScreen");
    EventPlay::CollectReward(game);
    EXPECT_EQ(FortuneCoins(game), 300 + 400 + 500);
    EXPECT_EQ(HenryFortune::GetLastClaimedLevel(FortuneType::CoinFortune), 3);
    EXPECT_FALSE(HenryFortune::IsFortunePurchased(FortuneType::BoosterFortune));
    EXPECT_FALSE(game.Find("buyCoin"));
  });
}

TEST(Fortune, AfterTheLastChestOnlyTheUnboughtTracksAreLeft) {
  Play({.data = Balloonist(9, 1500)}, [](Game& game) {
    OpenFortune(game);
    EventPlay::CollectReward(game);
    EXPECT_EQ(FortuneCoins(game), 500);
    EXPECT_TRUE(game.Prefs().Has("ChefFortuneCompleteKeyHenryFortune"));
    EXPECT_TRUE(FortuneTracks::IsCompleteEntryAlreadyAdded(FortuneType::HenryFortune));
    EXPECT_EQ(EventPlay::Reported(game, "Chef Fortune", "Target"),
              (std::vector<std::string>{"HenryFortune_Target_9", "HenryFortune_Completed"}));
    game.Tap("boosterTab");
    game.UntilShows("Activate it");
    EXPECT_EQ(FortuneTracks::ShareOf(0), 1);
    game.Tap("henryTab");
    game.Tap("HenryFortuneMainPopUp/finish");
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("HenryFortuneMainPopUp") || game.Find("fortuneButton/mark"));
  });
}

TEST(Fortune, TheServedSheetIsUsedAndEqualsTheBuiltInTrack) {
  Play({.data = Balloonist(0, 0)}, [](Game& game) {
    game.Begin();
    const auto track = Assets::Load<HenryFortuneData>("collections/fortune/main");
    const HenryFortuneData builtIn = *track;
    for (FortuneData& level : track->m_data) level = {level.chestNo, 1, {}};
    OpenFortune(game);
    for (int level = 0; level < builtIn.TotalLevels(); ++level) {
      EXPECT_EQ(track->TargetAmount(level), builtIn.TargetAmount(level));
      EXPECT_EQ(track->Rewards(level), builtIn.Rewards(level));
    }
  });
}

TEST(Fortune, ServedChestsReplaceItsOwnUnlessTheyAreEmpty) {
  HenryFortuneData track;
  track.m_data = {{0, 10, {{RewardableItemEnum::Coin, 1}}}, {1, 20, {{RewardableItemEnum::Coin, 2}}}};
  track.Apply({{.ChestNo = 0, .TargetCapCount = 5},
               {.ChestNo = 1, .TargetCapCount = 7, .list = {{RewardableItemEnum::Coin, 50}}}});
  EXPECT_EQ(track.TargetAmount(0), 10);
  EXPECT_EQ(track.TargetAmount(1), 7);
  EXPECT_EQ(track.SummedRewards(0, 9), std::vector{ItemAmountPair(RewardableItemEnum::Coin, 51)});
}

TEST(Fortune, ItsPopOutShowsAsManyRowsAsRewardsForTwoSeconds) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    GameObject& pop = *GameObject::Spawn("fortune/reward-pop", PopupManager::Instance->DefaultContainer());
    pop.Get<ChefFortuneRewardInfoPop>()->ShowPopup({}, {{RewardableItemEnum::Coin, 77}});
    game.Advance(2);
    EXPECT_TRUE(game.Shows("77"));
    EXPECT_FALSE(game.Find("line1"));
    game.Advance(0.3);
    EXPECT_EQ(pop.LocalScale().x, 0);
  });
}

TEST(Fortune, ALostLevelKeepsItsCandiesAndLeadsToTheChestsThatWait) {
  Play({.data = Balloonist(2, 0).With(HenryFortune::CoinFortunePurchased, 1)}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(5));
    SessionStartList::HasOfferedComfort = false;
    EventPlay::EnterLevel(game);
    ClearGreenCandies(17);
    LevelRoad::RunOutOfMoves(game);
    bool wasOnLossBoard = false;
    for (int page = 0; page < 5; ++page) {
      game.Advance(2);
      if (!game.IsPopupOpen("OutOfMovePopUp")) break;
      wasOnLossBoard |= game.Shows("+17");
      game.Tap("OutOfMovePopUp/close");
    }
    EXPECT_FALSE(wasOnLossBoard) << "they are not lost";
    game.UntilPopup("LevelEnterPopup");
    game.Advance(1);
    game.Back();
    game.UntilScene("MainScene", 30);
    game.UntilPopup("SeasonPassUIPanel", 30);
    PopupManager::Instance->HideActivePopup();
    game.UntilPopup("RibbonRewardScreen", 30);
    EventPlay::CollectReward(game);
    EXPECT_EQ(FortuneCoins(game), 300 + 400);
    game.UntilShows("17/");
    game.Back();
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("HenryFortuneMainPopUp"));
  });
}

TEST(Fortune, AWonLevelsCandiesFlyToItsButton) {
  Play({.data = Balloonist(0, 0)}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(5));
    EventPlay::EnterLevel(game);
    ClearGreenCandies(17);
    LevelRoad::Win(game);
    game.Advance(2);
    game.Tap("LevelSuccessPopup/continue");
    game.UntilScene("MainScene", 30);
    game.UntilShows("+17", 30);
  });
}

TEST(Fortune, ItsButtonShowsTheSweetsOfAWinWhoseShowWasCutOff) {
  const DataFolder data = Balloonist(3, 20);
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(5));
    GameSteps::EnterLevel(game, 35);
    LevelRoad::UntilPlaying(game);
    ClearGreenCandies(17);
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Step();
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(5));
    LevelRoad::GoHome(game);
    game.Tap("RibbonRewardChestScreen/done");
    game.Advance(2.5);
    EXPECT_EQ(HenryFortune::GetScore(), 37);
    EXPECT_FLOAT_EQ(game.Find("fortuneButton/left/filled")->Get<Image>()->Fill(),
                    FortuneTracks::ShareOf(HenryFortune::GetScore()));
  });
}

TEST(Fortune, ABoughtTrackAndItsChestsMoveToASecondDevice) {
  const SharedCloud cloud;
  const DataFolder phone = SignedIn(Balloonist(3, 20));
  const DataFolder tablet = SignedIn(Balloonist(1, 90));
  const auto arrive = [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(5));
    game.Until("his record", CurrentUser::IsCurrentUserLoaded, 30);
    game.Advance(2);
  };
  Play(cloud.On("phone", phone), [&](Game& game) {
    arrive(game);
    game.Tap("fortuneButton/face");
    game.Tap("coinTab");
    game.Advance(1);
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("buyCoin");
    EventPlay::CollectReward(game);
    game.Advance(1);
    game.Kill();
  });
  Play(cloud.On("tablet", tablet), [&](Game& game) {
    arrive(game);
    EXPECT_EQ(std::pair(HenryFortune::GetLevel(), HenryFortune::GetScore()), std::pair(3, 20));
    EXPECT_TRUE(HenryFortune::IsFortunePurchased(FortuneType::CoinFortune));
    EXPECT_FALSE(HenryFortune::IsFortunePurchased(FortuneType::BoosterFortune) ||
                 HenryFortune::IsAnyRewardClaimPending());
  });
}

TEST(Fortune, ChestClaimedElsewhereDuringTheFlightIsNotPaidAgain) {
  Play({.data = Balloonist(0, 120)}, [](Game& game) {
    OpenFortune(game);
    game.UntilShows("100/100");
    game.Advance(0.4);
    game.Prefs().Set(DBKeys::HenryFortuneEvent, std::string(R"({"level":1,"score":0})"));
    GameDelegates::RaiseOnUserDataChanged();
    game.Advance(6);
    EXPECT_EQ(FortuneCoins(game), 0);
    EXPECT_EQ(HenryFortune::GetLevel(), 1);
    EXPECT_FALSE(game.IsPopupOpen("RibbonRewardScreen"));
    EXPECT_TRUE(game.Shows("0/200"));
    game.Tap("HenryFortuneMainPopUp/close");
  });
}

TEST(Fortune, ATrackThatTheOtherDeviceHasBoughtIsNotSoldInAnOpenWindow) {
  Play({.data = Balloonist(0, 0)}, [](Game& game) {
    OpenFortune(game);
    game.Tap("coinTab");
    EXPECT_TRUE(game.Find("buyCoin"));
    game.Prefs().Set(DBKeys::HenryFortuneEvent, std::string(R"({"isCoinBought":true})"));
    GameDelegates::RaiseOnUserDataChanged();
    game.Advance(1);
    EXPECT_FALSE(game.Find("buyCoin"));
    EXPECT_EQ(IsBought(*ShopProduct::Find("fortune.coin")), true) << "the store's checkout stays shut";
  });
}

TEST(Fortune, ATrackBoughtBeforeTheFirstChestPaysNothingYet) {
  Play({.data = Balloonist(0, 0)}, [](Game& game) {
    OpenFortune(game);
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("boosterTab");
    game.Tap("buyBooster");
    game.UntilShows("Thank you for your purchase!");
    game.Advance(4);
    EXPECT_TRUE(HenryFortune::IsFortunePurchased(FortuneType::BoosterFortune));
    EXPECT_FALSE(game.Find("buyBooster") || game.IsPopupOpen("RibbonRewardScreen"));
    game.Tap("HenryFortuneMainPopUp/close");
  });
}

}  // namespace
