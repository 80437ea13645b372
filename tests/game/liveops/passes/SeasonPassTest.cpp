#include <gmock/gmock.h>

#include "engine/device/Purchases.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/List.h"
#include "game/core/app/SceneNames.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/hud/events/MovebleItem.h"
#include "game/level/lives/LifeManager.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/panel/SessionStartList.h"
#include "game/liveops/passes/leaderboard/RecyclableScroller_CookPassLeaderBoard.h"
#include "game/liveops/passes/screens/SeasonPassHelpUIPanel.h"
#include "game/liveops/passes/screens/SeasonPassInfoPopUp.h"
#include "game/liveops/passes/screens/SeasonPassRewardCellUI.h"
#include "game/liveops/passes/screens/SeasonPassRewardsVerticleRecyclableScrollView.h"
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"
#include "game/liveops/shelf/RecyclableScroller_SeasonPassRewards.h"
#include "game/ports/EventOffersPort.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/services/monetisation/purchases/PendingOrder.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/Prizes.h"
#include "tests/game/liveops/passes/Passes.h"
#include "tests/game/social/chat/Chat.h"

namespace {

using testing::HasSubstr;
using testing::Not;

Player PassPlayer() { return Player().Level(21).Coins(0).Lives(3); }

DateTime InMarch2026(int day, int hour = 10) { return {2026, 3, day, hour, 0, 0, DateTime::Kind::Utc}; }

// Replaces all passes by smaller ones. A period lasts a week, from the 1st of March 2026 on. Each of the 30 steps needs
// one key, and pays 1 coin on the free track and 10 coins on the bought one. The chest is empty.
void UseSmallPasses() {
  static std::vector<std::shared_ptr<SeasonPassData>> held;
  for (const SeasonPassType type : kSeasonPassTypes) {
    SeasonPassData& pass = *held.emplace_back(SeasonPassData::Of(type));
    pass.seasonPassInitDate = "03/01/2026 00:00:00";
    pass.seasonPassDurationInDays = 7;
    pass.seasonPassChestRewardData = {};
    const auto shrink = [](SeasonPassRewardTargetData& step) {
      // The content server's sheet has no step with the id -1, so it can't replace this one.
      step = {-1, 1, {}};
      for (const auto& [track, coins] : {std::pair(SeasonPassState::NORMAL, 1), {SeasonPassState::PURCHASED, 10}}) {
        step.seasonPassRewardDatas.push_back(
            {track, SeasonPassRewardType::SINGLE, {{{RewardableItemEnum::Coin, coins}}}});
      }
    };
    shrink(pass.initialSeasonPassRewardTargetData);
    std::ranges::for_each(pass.seasonPassRewardTargetDatas, shrink);
  }
}

void PlaySmallPasses(const DataFolder& data, int day, const std::function<void(Game&)>& body) {
  Play({.data = data}, [&](Game& game) {
    game.SetUtc(InMarch2026(day));
    UseSmallPasses();
    LevelRoad::GoHome(game);
    body(game);
  });
}

std::string CollectedIds(Game& game) { return game.Prefs().GetText("SeasonPassCollectedRewardsIDs"); }

TEST(SeasonPass, PeriodsAndProgress) {
  SeasonPassData pass;
  pass.seasonPassInitDate = "03/01/2026 00:00:00";
  pass.seasonPassDurationInDays = 7;
  const std::pair<DateTime, const char*> periods[] = {{InMarch2026(16), "03/15/2026 00:00:00"},
                                                      {InMarch2026(22, 0).AddTicks(-1), "03/15/2026 00:00:00"},
                                                      {InMarch2026(22, 0), "03/22/2026 00:00:00"},
                                                      {InMarch2026(-2), "03/01/2026 00:00:00"}};
  for (const auto& [now, start] : periods) {
    pass.SetPeriodOf(now);
    EXPECT_EQ(pass.seasonPassStartTime, start);
  }

  pass.seasonPassRewardTargetDatas = {{1, 2, {}}, {2, 3, {}}};
  pass.totalEquivalentKeysForGoldenChest = 10;
  for (const auto& [keys, reached, progress, target] :
       {std::array{1, 0, 1, 2}, {2, 1, 0, 3}, {4, 1, 2, 3}, {5, 2, 0, 10}, {28, 2, 3, 10}}) {
    const SeasonPassStateData state(pass, keys);
    EXPECT_EQ(
        std::tuple(state.currentSeasonPassRewardIndex, state.currentSeasonPassProgress, state.nextSeasonPassTarget),
        std::tuple(reached, progress, target));
  }
}

TEST(SeasonPass, ItUnlocksScoresPaysOnceEndsAndStartsAfresh) {
  const DataFolder data = PassPlayer().Level(12).With("SeasonPassCollectedKeyCount", 6);
  PlaySmallPasses(data, 16, [](Game& game) {
    EXPECT_FALSE(game.Find("passButton"));
    EXPECT_FALSE(EventOffersPort::Get().IsSeasonPassRunning());
    game.Prefs().Set("Level", 21);
  });
  PlaySmallPasses(data, 16, [](Game& game) {
    EXPECT_EQ(game.Prefs().GetText("SeasonPassStartTime"), "03/15/2026 00:00:00");
    EXPECT_EQ(Scenes::Find("passButton")->Get<WeekMonthlyEventTimer>()->TimerString, "05d 13h");
    EXPECT_TRUE(game.Find("passButton/mark"));
    Passes::Open(game);
    EXPECT_TRUE(game.Find("step0/free/claim"));
    EXPECT_FALSE(game.Find("step1/free/claim"));
    game.Tap("step1/paid/frame");
    game.UntilShows("Activate the pass to get this reward!");
    game.Tap("SeasonPassUIPanel/close");

    Passes::SetKeys(1);
    GameSteps::EnterLevel(game, 21);
    LevelRoad::UntilPlaying(game);
    LevelRoad::Win(game);
    game.Advance(3);
    game.Tap("LevelSuccessPopup/continue");
    game.Until("the key flies", [] { return Scenes::FindOne<MovebleItem>(); }, 30);
    game.Advance(4);
    while (!GameSteps::OpenPopups().empty()) {
      game.Back();
      game.Advance(1);
    }
    for (const SeasonPassType type : kSeasonPassTypes) {
      EXPECT_EQ(SeasonPassController::GetSeasonPassCollectedKeyCount(type), 2);
    }

    Passes::Open(game);
    EXPECT_FALSE(game.Find("step2/free/claim")) << "the key is replayed first";
    game.Until("the replay's end", [] { return ProcessInputBlocker::Instance->CanInteractWithUi(); });
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    const Ref<Button> claim = game.Find("step2/free/claim")->Get<Button>();
    game.Tap("step2/free/claim");
    claim->OnClick.Raise();
    game.UntilPopup("RibbonRewardScreen");
    game.Kill();
  });
  PlaySmallPasses(data, 21, [](Game& game) {
    EXPECT_EQ(CollectedIds(game), "RURA#03/15/2026 00:00:00#2NORMAL");
    EXPECT_EQ(Passes::Coins(game), 1);
    // The player hadn't seen the reward before the kill, so it is shown now.
    EventPlay::CollectReward(game);
    Passes::Open(game);
    EXPECT_TRUE(game.Find("step2/free/tick"));
    EXPECT_FALSE(game.Find("step2/free/claim"));

    game.Tap("activate");
    game.UntilPopup("SeasonPassPurchasePopUp");
    game.Background(14 * 3600);
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen("SeasonPassPurchasePopUp"));
    EXPECT_EQ(game.Prefs().GetText("SeasonPassActiveID"), "RURA#03/22/2026 00:00:00#");
    EXPECT_TRUE(game.Find("step0/free/claim"));
    game.Tap("SeasonPassUIPanel/close");
    game.UntilPopup("RibbonRewardChestScreen");
    game.Kill();
  });
  PlaySmallPasses(data, 23, [](Game& game) {
    EXPECT_EQ(Passes::Coins(game), 3) << "steps 0 and 1 of the ended period, once";
    EXPECT_EQ(game.Prefs().GetText("SeasonPassActiveID"), "RURA#03/22/2026 00:00:00#");
    EXPECT_THAT(CollectedIds(game), Not(HasSubstr("03/22/2026")));
    EXPECT_EQ(Passes::Controller().GetTotalCollectedKeys(), 0);
  });
}

TEST(SeasonPass, AnEndedPeriodPaysWhatWasReachedOnThePassesThatWereBought) {
  Player data = PassPlayer().With("SeasonPassActiveID", "RURA#03/08/2026 00:00:00#");
  data.With("SeasonPassPurchaseIDs", "COIN#03/08/2026 00:00:00#")
      .With("SeasonPassCollectedRewardsIDs", "RURA#03/08/2026 00:00:00#1NORMAL")
      .With("SeasonPassCollectedKeyCount", 3)
      .With("CoinPassCollectedKeyCount", 41)
      .With("OtherPassCollectedKeyCount", 41);
  data.Level(30);
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch2026(30));
    UseSmallPasses();
    GameSteps::GoHome(game);
    game.UntilShows("Pass Rewards");
    EXPECT_EQ(Passes::Coins(game), 3 + 31 + 300 + 100);
    EXPECT_EQ(LifeManager::MaxLife, 5);
  });
  PlaySmallPasses(data, 30, [](Game& game) {
    EXPECT_EQ(Passes::Coins(game), 434);
    // As if the cloud had answered only after the list of windows for this start was complete.
    Passes::SetKeys(1);
    Passes::Controller().ShowEndedPeriod(Payouts::Pay(Passes::Controller().TakeEndedPeriod(), "Cafe Pass"));
    GameSteps::EnterLevel(game, 21);
    LevelRoad::UntilPlaying(game);
    LevelRoad::Win(game);
    game.Advance(3);
    game.Tap("LevelSuccessPopup/continue");
    game.UntilShows("Kept for you!", 30);
  });
}

TEST(SeasonPass, ThePurchaseOpensThePaidTrackFillsTheLivesAndGreetsTheTeam) {
  Play({.data = Social::Member().Lives(3)}, [](Game& game) {
    Chat::Found(game);
    Social::Arrive(game);
    Passes::SetKeys(2);
    Passes::Open(game);
    game.Tap("activate");
    StandIns::AnswerNext("Purchases.Buy", "decline");
    game.Tap("buyCafe");
    game.Tap("ShopPurchaseFailedPopUp/yes");
    EXPECT_FALSE(Passes::Controller().IsSeasonPassPurchased());

    Passes::Buy(game);
    EXPECT_EQ(LifeManager::Instance->GetLife(), 8);
    EXPECT_EQ(Passes::Coins(game), Social::kCoins + 500);
    EXPECT_TRUE(game.Find("step0/paid/tick") && game.Find("step1/paid/claim") && game.Find("step2/paid/claim"));
    EXPECT_FALSE(game.Find("step0/paid/claim") || game.Find("step3/paid/claim") || game.Find("step3/paid/lock"));
    EXPECT_FALSE(game.Find("activate"));
    EXPECT_THAT(Chat::Stored(game, "57"), testing::Contains("CookPassType:Coin/250/57"));

    game.Tap("CoinPass");
    game.Tap("activate");
    game.UntilPopup("SeasonPassPurchasePopUp");
    EXPECT_FALSE(game.Shows("8 lives instead of 5")) << "he has them";
    EXPECT_TRUE(game.Shows("A gift for your team"));
  });
}

TEST(SeasonPass, AnOpenOfferIsNotSoldAgainOnceAnotherDeviceHasBoughtThePass) {
  Play({.data = Social::Member().Lives(3)}, [](Game& game) {
    Social::Arrive(game);
    Passes::SetKeys(2);
    Passes::Open(game);
    game.Tap("activate");
    game.UntilPopup("SeasonPassPurchasePopUp");
    SeasonPassPlayerData bought = SeasonPassPlayerData::Stored();
    bought.purchasedSeasonPassIDs.push_back(Passes::Controller().CurrentPassData().SeasonPassTypeID());
    bought.SavePurchasedSeasonPassPlayerData();
    GameDelegates::RaiseOnDataSync();
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("SeasonPassPurchasePopUp"));
    EXPECT_FALSE(game.Find("activate"));
    EXPECT_TRUE(game.Find("step1/paid/claim"));
    EXPECT_EQ(LifeManager::Instance->GetLife(), 3) << "they were filled there";
  });
}

TEST(SeasonPass, EachPassHasItsOwnChestWhichPaysOnce) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    Passes::SetKeys(49);
    Passes::Open(game);
    game.Tap("CoinPass");
    game.Advance(0.5);
    EXPECT_EQ(game.Text("step30/free/claim"), "Buy");
    game.Tap("chestInfo");
    game.UntilShows("Activate the pass to get this reward!");
    Passes::Buy(game, "buyCoin");
    EXPECT_TRUE(game.Find("claimChest"));
    game.Tap("CafePass");
    game.Advance(0.5);
    EXPECT_FALSE(game.Find("claimChest"));
    game.Tap("CoinPass");
    game.Advance(0.5);

    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Back();
    game.UntilPopup("RibbonRewardChestScreen");
    EXPECT_EQ(Passes::Coins(game), 31 + 300);
    EXPECT_THAT(CollectedIds(game), Not(HasSubstr("RURA")));
    EXPECT_THAT(CollectedIds(game), Not(HasSubstr("CoinChest"))) << "its coins still grow";
    game.Advance(3);
    game.Tap("RibbonRewardChestScreen/done");
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen(Passes::kPanel));

    // For a pass that the player hasn't bought, the button at the chest sells the pass.
    Passes::Open(game);
    StandIns::AnswerNext("Purchases.Buy", "cancel");
    game.Tap("buyPass");
    game.Tap("ShopPurchaseFailedPopUp/close");
    game.Advance(1);
    EXPECT_FALSE(game.Find("buyPass"));
    game.Tap("CoinPass");
    game.Advance(0.5);
    game.Tap("CafePass");
    game.Advance(0.5);
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("buyPass");
    game.Tap("SeasonPassUIPanel/cart/done");
    game.Advance(3);
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Tap("claimChest");
    game.UntilPopup("SeasonPassSummaryPopUp");
    EXPECT_TRUE(game.Shows("431"));
    game.Tap("SeasonPassSummaryPopUp/continue");
    game.Advance(0.5);
    EXPECT_FALSE(game.Find("claimChest"));
    game.Tap("chestInfo");
    game.UntilShows("Already claimed");
    game.Tap("CoinPass");
    game.Advance(0.5);
    game.Tap("claimChest");
    game.Tap("SeasonPassSummaryPopUp/continue");
    game.Advance(0.5);
    game.Back();
    game.Advance(0.5);
    EXPECT_EQ(Passes::Coins(game), 431 + 100);
    EXPECT_FALSE(game.Find("passButton/mark"));
  });
}

TEST(SeasonPass, TheChestIsTakenOnceByItsButtonElseWhenThePeriodEnds) {
  constexpr int kSteps = 31 + 300;
  // In the last case, an earlier version of the game has already paid a part of the chest.
  for (const auto& [claims, taken, owed] : {std::tuple(true, 100, 0), {false, 0, 600}, {false, 0, 350}}) {
    const DataFolder data = PassPlayer();
    PlaySmallPasses(data, 16, [&](Game& game) {
      Passes::SetKeys(49);
      Passes::Open(game);
      Passes::Buy(game);
      game.Prefs().Set(DBKeys::CoinStorage, 0);
      if (claims) {
        EXPECT_TRUE(game.Find("nextCoins") && game.Shows("9/10"));
        game.Tap("claimChest");
        game.Tap("SeasonPassSummaryPopUp/continue");
        game.Advance(0.5);
        EXPECT_FALSE(game.Find("nextCoins") || game.Shows("9/10")) << "nothing more comes";
      } else {
        game.Back();
        EventPlay::CollectReward(game);
      }
      EXPECT_EQ(Passes::Coins(game), kSteps + taken);
      Passes::SetKeys(99);
      if (owed == 350) {
        const std::string chest = "RURA#03/15/2026 00:00:00#CoinChest";
        game.Prefs().Set("SeasonPassCollectedRewardsIDs", Concat(CollectedIds(game), "$", chest, "$", chest, "+250"));
      }
      if (claims) game.Back();
      game.Advance(1);
      Passes::Open(game);
      EXPECT_EQ(bool(game.Find("claimChest")), owed == 600);
      EXPECT_EQ(bool(game.Find("claimed")), owed != 600);
      game.Prefs().Set(DBKeys::CoinStorage, 0);
    });
    for (int start = 0; start < 2; ++start) {
      PlaySmallPasses(data, 23, [&](Game& game) { EXPECT_EQ(Passes::Coins(game), owed); });
    }
  }
}

TEST(SeasonPass, AfterAClockThatWasAheadThePassGoesOnAndTheRestOfItsChestIsPaidAtItsEnd) {
  constexpr double kWeek = 7 * 24 * 3600;
  const DataFolder data = PassPlayer().With("SeasonPassPurchaseIDs", std::string("RURA#03/15/2026 00:00:00#"));
  const struct {
    double after;
    int keysBefore, keys, coins;
  } starts[] = {{0, 0, 49, 0},
                {2 * kWeek, 0, 2, 331 + 100},
                {-2 * kWeek, 49, 99, 0},
                {2 * kWeek, 2, 2, 500},
                {-2 * kWeek, 99, 99, 0}};
  for (const auto& start : starts) {
    Play({.data = data, .after = start.after}, [&](Game& game) {
      game.SetOnline(false);
      if (start.after == 0) game.SetUtc(InMarch2026(16));
      UseSmallPasses();
      game.Prefs().Set(DBKeys::CoinStorage, 0);
      LevelRoad::GoHome(game);
      game.Advance(1);
      EXPECT_EQ(Passes::Coins(game), start.coins);
      EXPECT_EQ(Passes::Controller().GetTotalCollectedKeys(), start.keysBefore);
      EXPECT_EQ(Passes::Controller().IsSeasonPassPurchased(), start.after <= 0);
      Passes::SetKeys(start.keys);
      game.Advance(0.1);
    });
  }
}

TEST(SeasonPass, WithAClockThatIsBehindThePeriodGoesOn) {
  constexpr double kWeek = 7 * 24 * 3600;
  const DataFolder data = PassPlayer();
  for (const double after : {0.0, -kWeek, -kWeek, 2 * kWeek}) {
    Play({.data = data, .after = after}, [&](Game& game) {
      SCOPED_TRACE(after);
      game.SetOnline(false);
      if (after == 0) game.SetUtc(InMarch2026(16));
      UseSmallPasses();
      LevelRoad::GoHome(game);
      game.Advance(1);
      SeasonPassController& passes = Passes::Controller();
      if (after == 0) {
        Passes::SetKeys(5);
        passes.CollectAllRewardsAndGetCollectionSummary();
        game.Advance(0.1);
        return;
      }
      EXPECT_TRUE(passes.IsSeasonPassPeriodActive());
      EXPECT_FALSE(passes.CanCollectAnyRewardFromAnyPass()) << "its steps are paid";
      if (!passes.IsSeasonPassPurchased()) {
        EXPECT_LT(after, 0);
        SeasonPassController::OnSeasonPassPurchased(SeasonPassType::Cafe, {});
        passes.CollectAllRewardsAndGetCollectionSummary();
      }
      game.Advance(0.1);
    });
  }
}

TEST(SeasonPass, OfTwoDevicesOnlyOneIsPaidTheEndedPeriod) {
  const SharedCloud cloud;
  const auto device = [] {
    return SignedIn(PassPlayer())
        .With("SeasonPassActiveID", "RURA#03/15/2026 00:00:00#")
        .With("SeasonPassCollectedKeyCount", 3);
  };
  const DataFolder phone = device();
  const DataFolder tablet = device();
  const auto start = [&](const char* name, const DataFolder& data, int coins) {
    Play(cloud.On(name, data), [&](Game& game) {
      game.SetUtc(InMarch2026(23));
      UseSmallPasses();
      LevelRoad::GoHome(game);
      game.Advance(6);
      EXPECT_EQ(Passes::Coins(game), coins) << name;
      EXPECT_EQ(game.Prefs().GetText("SeasonPassActiveID"), "RURA#03/22/2026 00:00:00#") << name;
    });
  };
  start("phone", phone, 4);
  start("tablet", tablet, 4);
  start("phone", phone, 4);
}

TEST(SeasonPass, TheProductDecidesThePassWhereverTheStoreAnswers) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    const auto ask = [&](const char* tab, const char* button) {
      Passes::Open(game);
      game.Tap(tab);
      game.Tap("activate");
      game.Tap(button);
      game.Until("the store asks", [&] { return game.Find("yes"); });
    };
    ask("OtherPass", "buyOther");
    Scenes::LoadNow(SceneNames::kMain);
    game.Advance(3);
    game.Tap("yes");
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetText("SeasonPassPurchaseIDs"), "MAGIC#03/15/2026 00:00:00#");
    EXPECT_FALSE(Passes::Controller().IsSeasonPassPurchased());
    EXPECT_EQ(LifeManager::Instance->GetLife(), 8);

    // The player buys a pass in a level, after the next period has begun.
    GameSteps::EnterLevel(game, 21);
    game.SetUtc(InMarch2026(23));
    StandIns::AnswerNext("Purchases.Buy", "buy");
    Purchases::Current().Buy("pass.cafe", {});
    game.Advance(2);
    Scenes::LoadNow(SceneNames::kMain);
    game.Advance(1);
    EXPECT_TRUE(Passes::Controller().IsSeasonPassPurchased());
    EXPECT_THAT(CollectedIds(game), HasSubstr("RURA#03/22/2026 00:00:00#0PURCHASED"));
  });
}

TEST(SeasonPass, PassBoughtAtTheEndPaysItsStepsOrCountsForTheNext) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    const auto buyAsItEnds = [&](int day, int keysMeanwhile) {
      game.Tap("CoinPass");
      game.Tap("activate");
      game.Tap("buyCoin");
      game.Until("the store asks", [&] { return game.Find("yes"); });
      Passes::SetKeys(keysMeanwhile);
      game.SetUtc(InMarch2026(day));
      game.Tap("yes");
    };
    Passes::SetKeys(3);
    Passes::Open(game);
    buyAsItEnds(23, 5);
    EventPlay::CollectReward(game);
    EXPECT_EQ(Passes::Coins(game), 6 + 1000 + 6 + 50) << "both tracks of the pass, and the cafe's free one";
    EXPECT_FALSE(game.Shows("Activated"));

    buyAsItEnds(30, 0);
    game.Tap("SeasonPassUIPanel/cart/done");
    game.Advance(3);
    EXPECT_TRUE(game.Shows("Coin Pass"));
    EXPECT_TRUE(game.Shows("Activated")) << "he had reached nothing before";
    EXPECT_TRUE(game.Shows("0/1"));
    const SeasonPassPanelUIData shown = SeasonPassUIPanel::ShownData();
    EXPECT_EQ(shown.currentSeasonPassRewardIndex, 0);

    // The player goes to pay for this period's pass, which another device has already bought. When the store delivers,
    // the period is over and its steps are paid. So the purchase brings coins of the same price instead.
    Passes::SetKeys(3);
    PendingOrder::Note("pass.coin", 3);
    game.SetUtc(InMarch2026(30).AddDays(7));
    Passes::Controller().OnSeasonPassButtonClick({});
    const int coins = Passes::Coins(game);
    StandIns::AnswerNext("Purchases.Buy", "buy");
    Purchases::Current().Buy("pass.coin");
    game.Advance(1);
    EXPECT_EQ(Passes::Coins(game), coins + Prizes::CoinsOfProduct("coins.4"));
  });
}

TEST(SeasonPass, AnOpenPanelGoesOnInTheNextPeriod) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    Passes::SetKeys(3);
    game.SetUtc(InMarch2026(21, 22).AddSeconds(-10));
    Passes::Open(game);
    EXPECT_EQ(SeasonPassUIPanel::ShownData().currentSeasonPassRewardIndex, 3);
    // Two hours pass in a single frame, as when the device sleeps.
    game.LongFrame(2 * 3600);
    game.Advance(15);
    EXPECT_EQ(SeasonPassUIPanel::ShownData().currentSeasonPassRewardIndex, 0);
    EXPECT_TRUE(game.Shows("06d 23h"));
    EXPECT_EQ(Passes::Coins(game), 4) << "what the ended one had reached";
    game.Tap("corners/help");
    game.UntilShows("3/22/2026");
    game.UntilShows("3/28/2026");
    game.Advance(2);
    game.Back();
    game.Tap("activate");
    game.UntilPopup("SeasonPassPurchasePopUp");
  });
}

TEST(SeasonPass, AKeyThatIsWonAfterThePeriodsEndCountsInTheNextOne) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    Passes::SetKeys(2);
    game.SetUtc(InMarch2026(22, 0));
    EventPlay::CountWin();
    Passes::Open(game);
    EXPECT_EQ(Passes::Controller().GetTotalCollectedKeys(), 1);
  });
}

TEST(SeasonPass, RoundsEndPaymentIsShownAfterThePanelCloses) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    GameSteps::EnterLevel(game, 21);
    LevelRoad::UntilPlaying(game);
    LevelRoad::Win(game);
    game.Advance(3);
    game.Tap("LevelSuccessPopup/continue");
    game.SetUtc(InMarch2026(22, 0).AddSeconds(-60));
    game.UntilScene("MainScene", 30);
    game.Until("the list is over", [] { return PopUpAutoOpenManager::Instance->IsListDecided(); }, 30);
    for (int closed = 0; closed < 4; ++closed, game.Advance(1)) PopupManager::Instance->HideActivePopup();
    Passes::Open(game);
    game.Advance(60);
    game.Tap("SeasonPassUIPanel/close");
    game.UntilShows("Kept for you!");
  });
}

TEST(SeasonPass, OpenedWhileTheCloudIsAskedForTheNextPeriodItShowsThatPeriodsSteps) {
  const SharedCloud cloud;
  Play(cloud.On("phone", SignedIn(PassPlayer())), [](Game& game) {
    game.SetUtc(InMarch2026(16));
    UseSmallPasses();
    LevelRoad::GoHome(game);
    Passes::SetKeys(3);
    game.SetUtc(InMarch2026(23));
    Passes::Open(game);
    game.Advance(5);
    EXPECT_TRUE(game.Shows("0/1"));
    EXPECT_EQ(Passes::Coins(game), 4) << "what the ended one had reached";
    game.Tap("claim");
    game.UntilShows("Pass Rewards");
  });
}

TEST(SeasonPass, KeysOfTheEndedPeriodOpenNothingWhileTheCloudIsAskedForTheNext) {
  constexpr int kAllSteps = 30;
  for (const bool isOpenOverNight : {false, true}) {
    SCOPED_TRACE(isOpenOverNight);
    const SharedCloud cloud;
    Play(cloud.On("phone", SignedIn(PassPlayer())), [&](Game& game) {
      game.SetUtc(InMarch2026(16));
      UseSmallPasses();
      LevelRoad::GoHome(game);
      game.SetUtc(InMarch2026(21, 20));
      if (isOpenOverNight) Passes::Open(game);
      Passes::SetKeys(kAllSteps);
      game.Cloud().SetDelay(4);
      game.SetInBackground(true);
      game.SetUtc(InMarch2026(22, 8));
      game.SetInBackground(false);
      isOpenOverNight ? game.Advance(2.5) : Passes::Open(game);
      EXPECT_TRUE(game.Shows("0/1"));
      game.Back();
      game.Advance(0.5);
      EXPECT_EQ(Passes::Coins(game), 1) << "the initial step needs no key";
      game.Advance(15);
      EXPECT_EQ(Passes::Coins(game), 1 + 1 + kAllSteps) << "what the ended one had reached";
      EXPECT_FALSE(game.Prefs().Has("SeasonPassCompleteTime")) << "no step of the next one is reached";
    });
  }
}

TEST(SeasonPass, APurchaseThatTheCloudMissedOutlivesTheNextSync) {
  const DataFolder data = Social::Member();
  const auto expectKept = [](Game& game) {
    const auto sync = FirebaseDataSync::SyncDatabase({}, false);
    game.Until("the sync", [&] { return !sync.IsPending(); });
    Passes::Controller().UpdateSeasonPassStateData();
    EXPECT_TRUE(Passes::Controller().IsSeasonPassPurchased());
    EXPECT_THAT(CollectedIds(game), HasSubstr("#0PURCHASED"));
    EXPECT_EQ(Passes::Controller().GetTotalCollectedKeys(), 5);
  };
  PlaySmallPasses(data, 16, [&](Game& game) {
    game.Prefs().Set("SeasonPassPurchaseIDs", "RURA#03/01/2026 00:00:00#");
    const auto sync = FirebaseDataSync::SyncDatabase({}, false);
    game.Until("the sync", [&] { return !sync.IsPending(); });
    game.Cloud().GoOffline();
    Passes::SetKeys(5);
    Passes::Open(game);
    Passes::Buy(game);
    EXPECT_EQ(
        SharedCloud::Progress("57", "GameOtherStringData")["GameOtherStringDataPrefixSeasonPassPurchaseIDs"].Text(),
        "RURA#03/01/2026 00:00:00#");
    game.Kill();
  });
  PlaySmallPasses(data, 17, expectKept);
}

TEST(SeasonPass, KeysFromTheCloudCountOnlyInTheirPeriod) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    game.SetUtc(InMarch2026(23));
    const std::string marker = "GameOtherStringDataPrefix";
    const auto id = [](int day) { return Format("RURA#03/{0:00}/2026 00:00:00#", day); };
    // The device has 7 keys of the period that begins on the 15th. In the cloud save, the document of texts and the
    // document of numbers can belong to different periods.
    for (const auto& [textsDay, keysDay, keys, mergedDay, mergedKeys] : {std::array{8, 8, 50, 15, 7},
                                                                         {15, 8, 50, 15, 7},
                                                                         {15, 15, 3, 15, 7},
                                                                         {8, 15, 9, 15, 9},
                                                                         {22, 22, 2, 22, 2},
                                                                         {22, 15, 9, 22, 0}}) {
      game.Prefs().Set("SeasonPassActiveID", id(15));
      Passes::SetKeys(7);
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({{{marker + "SeasonPassActiveID", id(textsDay)}},
                                                          {{marker + "SeasonPassActiveID", id(keysDay)},
                                                           {marker + "CoinPassCollectedKeyCount", keys},
                                                           {"CoinPassCollectedKeyCount", keys}}});
      EXPECT_EQ(game.Prefs().GetText("SeasonPassActiveID"), id(mergedDay)) << textsDay << " " << keysDay;
      EXPECT_EQ(game.Prefs().GetInt("CoinPassCollectedKeyCount"), mergedKeys) << textsDay << " " << keysDay;
    }
  });
}

TEST(SeasonPass, KeysThatTwoDevicesHaveWonApartAreAddedUp) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    game.SetUtc(InMarch2026(23));
    game.Prefs().Set("SeasonPassActiveID", "RURA#03/22/2026 00:00:00#");
    const auto copyWith = [](int keys) {
      Passes::SetKeys(keys);
      return DataToWriteOnServer::GetGameOtherIntData();
    };
    LastSync::NoteShares(copyWith(2));
    const Fields theirs = copyWith(5);
    Passes::SetKeys(3);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({theirs});
    EXPECT_EQ(game.Prefs().GetInt("SeasonPassCollectedKeyCount"), 6);
  });
}

TEST(SeasonPass, PassBoughtElsewhereIsPaidAfterTheNextRoundBegan) {
  PlaySmallPasses(PassPlayer(), 21, [](Game& game) {
    const auto copy = [] {
      return std::vector{DataToWriteOnServer::GetGameOtherIntData(), DataToWriteOnServer::GetGameOtherStringData()};
    };
    Passes::SetKeys(5);
    const std::vector<Fields> met = copy();
    std::ranges::for_each(met, &LastSync::NoteShares);
    game.Prefs().Set(DBKeys::SeasonPassPurchaseIDs, Passes::Controller().CurrentPassData().SeasonPassTypeID());
    game.Prefs().Set(DBKeys::IsSeasonPassPurchased, 1);
    const std::vector<Fields> bought = copy();
    game.Prefs().Set(DBKeys::SeasonPassPurchaseIDs, "");
    game.Prefs().Set(DBKeys::IsSeasonPassPurchased, 0);

    game.SetUtc(InMarch2026(22));
    Passes::Controller().OnSeasonPassButtonClick({});
    EXPECT_EQ(Passes::Coins(game), 6) << "the free steps";
    for (const int pass : {1, 2}) {
      FirebaseDatabaseOperations::WriteOnlineDataToLocal(bought);
      EXPECT_EQ(Passes::Coins(game), 6 + 50) << pass;
    }
    EXPECT_EQ(game.Prefs().GetInt("SeasonPassCollectedKeyCount"), 0);
  });
}

TEST(SeasonPass, TheServedSheetIsTheBuiltInTableAndWinsOverIt) {
  Play({.data = PassPlayer()}, [](Game& game) {
    const SeasonPassData builtIn = *SeasonPassData::Of(SeasonPassType::Cafe);
    LevelRoad::GoHome(game);
    Scenes::LoadNow(SceneNames::kMain);
    ASSERT_TRUE(Passes::Controller().IsABTestingDataLoaded);
    const SeasonPassData& pass = Passes::Controller().CurrentPassData();
    for (size_t i = 0; i < builtIn.seasonPassRewardTargetDatas.size(); ++i) {
      const SeasonPassRewardTargetData& step = builtIn.seasonPassRewardTargetDatas[i];
      EXPECT_EQ(step._passRewardTarget(pass.SidePanels), step.passRewardTarget);
      for (const SeasonPassRewardData& reward : step.seasonPassRewardDatas) {
        EXPECT_EQ(pass.ItemsOf(pass.seasonPassRewardTargetDatas[i], reward.seasonPassState), reward.reward.giveRewards);
      }
    }
    Passes::Controller()._ABTestingdata._PassList[0].TargetList[1].PassRewardTarget = 5;
    EXPECT_EQ(pass.GetTotalRequiredRewardKeys(), 64);
  });
}

TEST(SeasonPass, OpensFromLivesShopAndAfterALostLevel) {
  Play({.data = PassPlayer().Level(50)}, [](Game& game) {
    game.SetUtc(InMarch2026(16));
    LevelRoad::GoHome(game);
    EXPECT_TRUE(EventOffersPort::Get().CanOpenEvent("BoosterRushMainPopUp"));
    EXPECT_FALSE(EventOffersPort::Get().CanOpenEvent("NoSuchPopup"));
    for (const auto& [popup, button] : {std::pair("FullLives", "FullLives/pass"), {"Shop_PopUp", "passOffer"}}) {
      game.Open(popup);
      game.Tap(button);
      game.UntilShows("A gift for your team, once you join one");
      game.Tap("SeasonPassPurchasePopUp/close");
      game.Advance(0.5);
    }
    PopUpAutoOpenManager::IsLevelFailed = true;
    PopUpAutoOpenManager::Instance->CheckForAutoOpenPopups();
    for (int closed = 0; closed < 6 && !game.IsPopupOpen(Passes::kPanel); ++closed) {
      game.Back();
      game.Advance(1);
    }
    EXPECT_TRUE(game.IsPopupOpen(Passes::kPanel));
  });
}

TEST(SeasonPass, AfterALostLevelItShowsWhatWaitsAndOnceTheWheel) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    Passes::SetKeys(3);
    SessionStartList::HasOfferedComfort = false;
    const std::vector<std::string> comforts = {Passes::kPanel, "JackpotSpinerPopUp"};
    for (const std::string& expected : {comforts[0] + comforts[1], comforts[0]}) {
      PopUpAutoOpenManager::IsLevelFailed = true;
      PopUpAutoOpenManager::Instance->CheckForAutoOpenPopups();
      std::string seen;
      for (int look = 0; look < 8; ++look) {
        game.Advance(1);
        for (const std::string& popup : GameSteps::OpenPopups()) {
          if (std::ranges::count(comforts, popup)) seen += popup;
        }
        PopupManager::Instance->HideActivePopup();
      }
      EXPECT_EQ(seen, expected);
    }
  });
}

TEST(SeasonPass, AWrongClockNeitherPaysNorTakesTheKeys) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    Passes::SetKeys(3);
    Passes::Open(game);
    game.Tap("step2/free/claim");
    EventPlay::CollectReward(game);
    EXPECT_THAT(EventPlay::Reported(game, "Cook Pass", "Target"),
                testing::ElementsAre("MainPanel_Started", "MainPanel_NORMAL_Target_2"));
    EventPlay::SetClockByHand(game);
    game.SetUtc(InMarch2026(30));
    game.Back();
    Scenes::LoadNow(SceneNames::kMain);
    game.Advance(1);
    EXPECT_EQ(Passes::Coins(game), 1);
    EXPECT_EQ(Passes::Controller().GetTotalCollectedKeys(), 3);
  });
}

// The panel opens on the latest steps. Rewards that wait before them must not stay out of sight for good.
TEST(SeasonPass, OnceTheLatestRewardsAreTakenTheOlderOnesCome) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    Passes::SetKeys(12);
    Passes::Open(game);
    const auto take = [&](const std::string& step) {
      game.Tap(step + "/free/claim");
      game.Tap("RibbonRewardScreen/done");
      game.Advance(2);
    };
    const auto inSight = [&](const std::string& step) { return game.Find(step + "/free/claim") != nullptr; };
    EXPECT_FALSE(inSight("step0"));
    take("step11");
    EXPECT_FALSE(inSight("step0")) << "the twelfth is still to be taken";
    take("step12");
    EXPECT_TRUE(inSight("step0"));
    game.Tap("SeasonPassUIPanel/close");
    game.Advance(2);
    Passes::Open(game);
    EXPECT_TRUE(inSight("step0"));
  });
}

TEST(SeasonPass, ShopButtonCallbacksAndRewardListWork) {
  PlaySmallPasses(PassPlayer(), 16, [](Game& game) {
    SeasonPassController& passes = Passes::Controller();
    game.Open("Shop_PopUp");
    passes.DeactivateShopPassIAPButton();
    EXPECT_FALSE(game.Find("passOffer"));
    game.Back();
    game.Advance(1);

    int calls = 0;
    const Callback<> count(&passes, [&] { ++calls; });
    passes.OnSeasonPassButtonClick(count);
    passes.OnSeasonPassCloseButtonClick();
    SeasonPassController::WaitAndCallFunction(0.5f, count);
    EXPECT_EQ(calls, 1);
    game.Advance(1);
    EXPECT_EQ(calls, 2);

    SeasonPassUIPanel& panel = *passes.seasonPassPanel;
    for (const auto& [items, signs] : {std::pair(1, 0), {3, 2}, {4, 2}, {5, 3}}) {
      EXPECT_EQ(panel.seasonPassInfoPopUp->GetPlusSignCount(items), signs) << items;
    }
    EXPECT_GT(panel.seasonPassInfoPopUp->GetTotalWidthAndHeight().y, 0);
    int last = 0;
    panel.rewardsScrollView->RegisterCellTransferAction(&passes,
                                                        [&](Rect&, int index) { last = std::max(last, index); });
    panel.rewardsScrollView->SnapToCurrentOpenLevel(SeasonPassPanelUIData(30));
    game.Step();
    panel.rewardsScrollView->UnregisterCellTransferAction(&passes);
    EXPECT_EQ(last, 29);

    Template::Parse("plain", R"({ "name": "plain", "size": [900, 740], "scroll": "horizontal", "list": "passes/step",
      "components": { "RecyclableScroller_SeasonPassRewards": { "_recyclableScrollRect": "#" } } })")
        ->Spawn(&panel.Object());
    game.Advance(0.2);
    EXPECT_EQ(RecyclableScroller_SeasonPassRewards::THIS->GetItemCount(), 30);
    const GameObject* const third = RecyclableScroller_SeasonPassRewards::THIS->Object().Get<List>()->CellAt(2);
    ASSERT_TRUE(third);
    EXPECT_EQ(third->Get<SeasonPassRewardCellUI>()->GetRewardDataTargetIndex(), 2);

    passes.OnSeasonPassHelpButtonClick();
    game.Advance(1);
    EXPECT_GT(game.Get<SeasonPassHintUIAnimation>()->GetAnimationTime(), 0);
  });
}

TEST(SeasonPass, TheRankingNeedsAKeyAndEndsItsSearchAmongFewPlayers) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    using Rows = RecyclableScroller_CookPassLeaderBoard;
    Passes::Open(game);
    game.Tap("ranking");
    game.UntilShows("Collect pass keys");
    EXPECT_FALSE(game.IsPopupOpen("CookPass_LBPopupController"));

    Passes::SetKeys(500);
    game.Tap("ranking");
    game.UntilShows("Poppy");
    const std::vector<UserPtr>& rows = game.Get<Rows>()->_contactList;
    // The other players' passes began in December, so the ranking can't list anybody from the last two months. It shows
    // players near this player's level instead, with the keys that they had then.
    EXPECT_EQ(rows.size(), 21u);
    EXPECT_EQ(rows.front()->ID, "57");
    EXPECT_GT(rows[1]->SeasonPassCollectedKeyCount, 0);
    EXPECT_TRUE(std::ranges::is_sorted(rows, std::greater(), &LBUserDetail::SeasonPassCollectedKeyCount));

    game.Get<Rows>()->IsActive(false);
    game.Step();
    EXPECT_FALSE(game.Shows("Poppy"));
    game.Get<Rows>()->IsActive(true);
    EXPECT_EQ(rows.size(), 21u);
    EXPECT_TRUE(Rows::IsNearer(25, 25, 0) && Rows::IsNearer(25, 27, 3) && !Rows::IsNearer(25, 22, 3));

    const std::pair<const char*, bool> starts[] = {
        {"03/01/2026 00:00:00", true}, {"01/31/2026 00:00:00", true}, {"12/31/2025 00:00:00", false}, {"", false}};
    for (const auto& [start, isListed] : starts) EXPECT_EQ(Rows::IsLastOrCurrentMonth(start), isListed) << start;
    game.SetUtc({2027, 1, 9, 12, 0, 0, DateTime::Kind::Utc});
    EXPECT_TRUE(Rows::IsLastOrCurrentMonth("11/30/2026 00:00:00"));
    EXPECT_FALSE(Rows::IsLastOrCurrentMonth("03/01/2026 00:00:00"));

    AllUsers::UserMap few;
    for (const auto& [id, level] : {std::pair("far", 900), {"57", 25}, {"near", 24}}) {
      few[id] = std::make_shared<LBUserDetail>();
      few[id]->ID = id;
      few[id]->ReachLevel = level;
    }
    AllUsers::SetUsers(few);
    EXPECT_THAT(Rows::GetNearerUsers(25, 20), testing::ElementsAre("near", "far"));
  });
}

}  // namespace
