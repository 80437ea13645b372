#include <gmock/gmock.h>

#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/secrethat/PickPlateItem.h"
#include "game/liveops/secrethat/SecretHatFreePlayPopUp.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/driver/HatPlay.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/monetisation/AdPlay.h"

namespace {

using namespace HatPlay;
using HatItems = std::vector<ItemAmountPair>;

int HatCoins() { return DataStoreManager::GetAmount(RewardableItemEnum::Coin); }

void SetHatCoins(Game& game, int coins) { game.Prefs().Set(DBKeys::CoinStorage, coins); }

void ArriveAtHat(Game& game, DateTime utc = InMarch(1)) { EventPlay::Arrive(game, "SecretHatEvent", utc); }

HatItems UnderTheHats() {
  HatItems items;
  for (int hat = 1; hat <= 4; ++hat) {
    items.push_back(Scenes::Find(Concat("place", hat))->GetFirstBelow<PickPlateItem>(true)->collectedReward);
  }
  return items;
}

TEST(SecretHat, EveryRungHidesOneCoinRewardAndAllButTheSafeOnesOneBunny) {
  Play({.data = Player().Level(38)}, [](Game& game) {
    GameSteps::GoHome(game);
    int bunniesPicked = 0;
    for (int pick = 0; pick < 1000; ++pick) {
      const int rung = pick % 40 + 1;
      if (rung == 1) Rules().ResetSecretHatData();
      const auto [picked, others] = Rules().GetReward();
      const HatItems all{picked, others[0], others[1], others[2]};
      const auto count = [&](RewardableItemEnum kind) {
        return std::ranges::count(all, kind, &ItemAmountPair::itemType);
      };
      EXPECT_EQ(count(RewardableItemEnum::Coin), 1) << rung;
      EXPECT_EQ(count(RewardableItemEnum::None), rung == 1 || rung % 5 == 0 ? 0 : 1) << rung;
      bunniesPicked += picked.itemType == RewardableItemEnum::None;
    }
    EXPECT_NEAR(bunniesPicked, 165, 40);
  });
}

TEST(SecretHat, TheTopPaysOnceEvenWithAKillAndTheFreeRunReturns) {
  const DataFolder data = Player().Level(38).Coins(50000);
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game);
    EXPECT_TRUE(Scenes::Find("hatButton/mark"));
    Begin(game);
    EXPECT_TRUE(game.Shows("No bunny here. Pick a hat!"));
    ClimbTo(game, 2);
    EXPECT_TRUE(game.Shows("Pick a hat. Mind the bunny!"));
    ClimbTo(game, 5);
    EXPECT_TRUE(game.Shows("No bunny here. Pick a hat!"));
    ClimbTo(game, 41);
    EXPECT_TRUE(game.Shows("Big win!"));
    HatItems expected = Rules().GetWonRewardList();
    for (ItemAmountPair& item : expected) item.amount += DataStoreManager::GetAmount(item.itemType);
    game.Back();
    game.Back();
    game.UntilPopup("RibbonRewardScreen");
    for (const ItemAmountPair& item : expected) EXPECT_EQ(DataStoreManager::GetAmount(item.itemType), item.amount);
    game.Prefs().Set("coins after the claim", HatCoins());
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game, InMarch(1, 20));
    EXPECT_EQ(HatCoins(), game.Prefs().GetInt("coins after the claim"));
    EXPECT_EQ(game.Prefs().GetInt("NumberOfNewGameTry"), 1);
    EXPECT_FALSE(Scenes::Find("hatButton/mark"));
    game.SetUtc(InMarch(2));
    EXPECT_TRUE(RewardClaimManger::IsClaimAvailable(AllEvents::Secret_Hat));
    // This reward screen pays yesterday's daily tasks.
    EventPlay::CollectReward(game);
    // The player uses the free run on another device while the window is open here.
    game.Tap("hatButton/face");
    ASSERT_TRUE(game.Find("SecretHatFreePlayPopUp/free"));
    Payouts::NoteClaimed("SecretHatRun", Payouts::Round::Today(), {});
    GameDelegates::RaiseOnDataSync();
    EXPECT_FALSE(game.Find("SecretHatFreePlayPopUp/free"));
    EXPECT_TRUE(game.Find("SecretHatFreePlayPopUp/paid"));
    Preferences::Delete("GivenOnce");
    game.Tap("SecretHatFreePlayPopUp/close");
    Begin(game);
    EXPECT_EQ(game.Prefs().GetInt("NumberOfNewGameTry"), 0);
    EXPECT_EQ(Rung(), 1);
  });
}

TEST(SecretHat, ARunThatIsCutOffPaysItsPrizesUnlessTheBunnyHasThem) {
  const DataFolder data = Player().Level(38).Coins(1000);
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game);
    Begin(game);
    Pick(game, 2);
    game.Back();
    game.TapText("Collect and go");
    game.UntilPopup(kWin);
    ItemAmountPair won = Rules().GetWonRewardList().front();
    won.amount += DataStoreManager::GetAmount(won.itemType);
    game.Prefs().Set("expected", Json::Write(won));
    game.Advance(0.1);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game, InMarch(1, 13));
    const auto expected = Json::Read<ItemAmountPair>(game.Prefs().GetText("expected")).value();
    EXPECT_EQ(DataStoreManager::GetAmount(expected.itemType), expected.amount);
    game.UntilShows("Kept for you!");
    game.UntilShows("Secret Hat");
    game.Tap("done");
    game.Advance(3);
    SetHatCoins(game, 1000);
    Begin(game, "paid");
    EXPECT_TRUE(UnusedPayment::IsNoted());
    FindBunny(game);
    EXPECT_FALSE(UnusedPayment::IsNoted());
    game.Prefs().Set("coins", HatCoins());
    game.Advance(0.1);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game, InMarch(1, 14));
    game.Advance(3);
    EXPECT_EQ(HatCoins(), game.Prefs().GetInt("coins"));
    EXPECT_FALSE(game.Shows("Kept for you!"));
    SetHatCoins(game, 2000);
    Begin(game, "paid");
    FindBunny(game);
    const int before = HatCoins();
    game.Tap("pay");
    game.Advance(1);
    EXPECT_LT(HatCoins(), before);
    int won = 0;
    for (const ItemAmountPair& item : Rules().GetWonRewardList()) {
      if (item.itemType == RewardableItemEnum::Coin) won += item.amount;
    }
    game.Prefs().Set("coins", before + won);
    game.Advance(0.1);
    game.Kill();
  });
  // The player had paid coins to go on after the bunny, but the game was killed before they could lift a hat. So the
  // coins come back too.
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game, InMarch(1, 15));
    game.UntilShows("Kept for you!");
    EXPECT_FALSE(game.Shows("Secret Hat, Secret Hat"));
    EXPECT_EQ(HatCoins(), game.Prefs().GetInt("coins"));
    game.Tap("done");
    game.Advance(3);
    SetHatCoins(game, 5000);
    Begin(game, "paid");
    FindBunny(game);
    SetHatCoins(game, 0);
    game.Tap("pay");
    game.Tap("NotEnoughCoinPopUp/yes");
    game.Tap("coins1/buy");
    game.Tap("StoreCard/yes");
    game.Until("the coins are there", [] { return HatCoins() > 0; });
    game.Advance(0.1);
    game.Kill();
  });
  // The player had bought coins to go on after the bunny, and the game was killed then. The run's prizes are paid.
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game, InMarch(1, 16));
    game.UntilShows("Kept for you!");
    game.UntilShows("Secret Hat");
  });
}

TEST(SecretHat, WhatLiesUnderThePickedHatIsThePlayersAtOnce) {
  const DataFolder data = Player().Level(38).Coins(1000);
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game);
    Begin(game);
    game.Kill();
  });
  // No hat was lifted before the kill, so the player can begin the free run again.
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game);
    Begin(game);
    game.Tap("place3");
    game.Advance(0.2);
    ItemAmountPair won = UnderTheHats()[2];
    won.amount += DataStoreManager::GetAmount(won.itemType);
    game.Prefs().Set("expected", Json::Write(won));
    game.Advance(0.1);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    ArriveAtHat(game, InMarch(1, 13));
    const auto expected = Json::Read<ItemAmountPair>(game.Prefs().GetText("expected")).value();
    EXPECT_EQ(DataStoreManager::GetAmount(expected.itemType), expected.amount);
  });
}

TEST(SecretHat, WhoWantsToLeaveDuringAPickIsAskedAfterItAndNobodyPicksAfterTheClaim) {
  Play({.data = Player().Level(38).Coins(0)}, [](Game& game) {
    ArriveAtHat(game);
    Begin(game);
    const Vec2 cross = game.PointOf(Concat(kStage, "/close")), hat = game.PointOf("place1");
    game.Tap("place1");
    for (int press = 0; press < 5; ++press) {
      game.Advance(0.4);
      press % 2 ? game.TapAt(cross) : game.Back();
      EXPECT_EQ(GameSteps::OpenPopups().back(), kStage) << press;
    }
    game.UntilPopup("SecretHatExitAndClaimPopup", 3);
    game.TapText("Play on");
    game.Advance(1);
    ASSERT_EQ(Rules().GetWonRewardList().size(), 1u);
    const ItemAmountPair won = Rules().GetWonRewardList()[0];
    const int before = DataStoreManager::GetAmount(won.itemType);

    game.Tap("help");
    game.Advance(1);
    game.Back();
    EXPECT_FALSE(game.Shows("Tap to"));
    game.Back();
    game.TapText("Collect and go");
    game.UntilPopup(kWin);
    game.Advance(1);
    EXPECT_FALSE(game.Shows("Big win!"));
    // One press claims the prizes. Until the stage has closed, this also taps a hat, which must do nothing.
    game.Tap(Concat(kWin, "/claim"));
    game.Until("the stage closes", [&] {
      if (GameSteps::OpenPopups() == std::vector<std::string>{kStage}) game.TapAt(hat);
      return !game.IsPopupOpen(kStage);
    });
    EXPECT_EQ(DataStoreManager::GetAmount(won.itemType), before + won.amount);
    EXPECT_THAT(Rules().GetWonRewardList(), testing::IsEmpty());
    game.Advance(1);
    EXPECT_THAT(EventPlay::Reported(game, "Pick Plate", "Target"),
                testing::ElementsAre("Target_1", "Target_2", "Target_3"))
        << "what lay under the other hats";
  });
}

TEST(SecretHat, AContinueKeepsTheRewardsAndCostsOnce) {
  Play({.data = Player().Level(38).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    game.Advance(3);
    while (!GameSteps::OpenPopups().empty()) game.Back(), game.Advance(1);
    Begin(game);
    FindBunny(game);
    const HatItems dealt = UnderTheHats();
    const int rung = Rung();
    game.Back();
    SetHatCoins(game, 99);
    game.Tap("pay");
    game.Tap("NotEnoughCoinPopUp/yes");
    game.UntilPopup("Shop_PopUp");
    game.Advance(1);
    while (GameSteps::OpenPopups().back() != kBunny) game.Back(), game.Advance(1);

    SetHatCoins(game, 100);
    const Vec2 giveUp = game.PointOf("giveUp");
    game.Tap("pay");
    game.TapAt(giveUp);
    game.Advance(1);
    ASSERT_EQ(GameSteps::OpenPopups().back(), kStage);
    EXPECT_EQ(HatCoins(), 0);
    game.TapAt(game.PointOf("place2"));
    game.Advance(2);
    EXPECT_FALSE(game.IsPopupOpen(kBunny));
    EXPECT_TRUE(Pick(game, 4));
    EXPECT_EQ(UnderTheHats(), dealt);
    EXPECT_EQ(Rung(), rung + 1);

    FindBunny(game);
    EXPECT_EQ(game.Text("pay/price"), "250");
    game.Tap("watch");
    game.Until("the ad has paid", [&] { return !game.IsPopupOpen(kBunny); });
    EXPECT_TRUE(Pick(game, 1));
    FindBunny(game);
    EXPECT_FALSE(game.Find("watch"));
    EXPECT_EQ(game.Text("pay/price"), "250");
    game.Tap("giveUp");
    game.Advance(1);
    EXPECT_THAT(GameSteps::OpenPopups(), testing::IsEmpty());
    EXPECT_EQ(HatCoins(), 0);
    EXPECT_EQ(game.Prefs().GetInt("NumberOfNewGameTry"), 1);
  });
}

TEST(SecretHat, ARunThatBeginsBeforeMidnightLeavesTheNextDaysFreeOne) {
  for (const bool isPaid : {false, true}) {
    Play({.data = Player().Level(38).Coins(5000)}, [isPaid](Game& game) {
      ArriveAtHat(game, InMarch(1, 23, 59));
      if (isPaid) SecretHat::UseFreePlay();
      Begin(game, isPaid ? "paid" : "free");
      game.SetUtc(InMarch(2, 0, 1));
      Pick(game, 2);
      EXPECT_TRUE(SecretHat::HasFreePlay()) << isPaid;
    });
  }
}

TEST(SecretHat, FurtherRunsCostCoinsUntilLocalMidnight) {
  Device device;
  device.timeZone = "Asia/Tokyo";
  Play({.data = Player().Level(38).Coins(499), .device = device}, [](Game& game) {
    ArriveAtHat(game, InMarch(1, 12, 29));
    const auto leave = [&] {
      game.Back();
      game.Tap("SecretHatExitPopup/no");
      game.Advance(1);
    };
    game.Tap("inboxButton");
    game.Advance(1);
    game.Find("NewsFeedPopUp")->Find("collect Secret_Hat")->GetFirstBelow<Button>()->OnClick.Raise();
    game.Tap("free");
    game.Back();
    game.UntilPopup(kStage);
    game.Advance(1);
    leave();

    game.Tap("hatButton/face");
    EXPECT_EQ(game.Text("clock/time"), "02h 30m");
    game.Tap("paid");
    game.UntilPopup("Shop_PopUp");
    game.Advance(1);
    game.Back();
    SetHatCoins(game, 500);
    Begin(game, "paid");
    EXPECT_EQ(HatCoins(), 0);
    EXPECT_EQ(game.Prefs().GetInt("PickPlateRestartCounter"), 1);
    leave();

    game.SetUtc(InMarch(1, 14, 59, 50));
    game.Tap("hatButton/face");
    game.UntilShows("700");
    game.UntilShows("00m 05s");
    SetHatCoins(game, 700);
    game.Until("it is free", [] { return SecretHat::HasFreePlay(); });
    ASSERT_TRUE(game.Find("paid")) << "the countdown looks once in a second";
    game.Get<SecretHatFreePlayPopUp>()->CoinButtonClicked();
    EXPECT_TRUE(game.Find("free"));
    EXPECT_EQ(HatCoins(), 700);
  });
}

TEST(SecretHat, YesterdaysRunsMakeNoneDearerThoughTodaysFreeOneWasPlayedOnAnotherDevice) {
  Play({.data = Player().Level(38).Coins(0)}, [](Game& game) {
    ArriveAtHat(game);
    game.Tap("hatButton/face");
    game.Advance(1);
    game.Back();
    for (int run = 0; run < 4; ++run) Rules().GiveUp();
    game.SetUtc(InMarch(2));
    Payouts::NoteClaimed("SecretHatRun", Payouts::Round::Today(), {});
    game.Advance(1);
    game.Tap("hatButton/face");
    game.UntilShows("400");
    // A run that is played on this device today makes the next one more expensive.
    game.Back();
    Rules().GiveUp();
    game.Advance(1);
    game.Tap("hatButton/face");
    game.UntilShows("500");
  });
}

TEST(SecretHat, CountdownIsRightAfterTravelOrAWrongClock) {
  const struct {
    const char* what;
    const char* zone;
    DateTime played;
    const char* laterZone;
    DateTime looked;
    double hours;
  } cases[] = {
      {"west, into the day before", "Asia/Tokyo", InMarch(1, 16), "America/Los_Angeles", InMarch(2, 1), 14},
      {"east", "America/Los_Angeles", InMarch(2, 4), "Asia/Tokyo", InMarch(2, 5), 3},
      {"a clock that was days ahead", "UTC", InMarch(9, 10), "UTC", InMarch(2, 10), 14},
      {"on the day that was played ahead", "UTC", InMarch(9, 10), "UTC", InMarch(9, 8), 16},
  };
  Play({.data = Player().Level(38)}, [&](Game& game) {
    GameSteps::GoHome(game);
    Device device = Device::Current();
    const auto arrive = [&](const char* zone, DateTime utc) {
      device.timeZone = zone;
      Device::Change(device);
      game.SetUtc(utc);
    };
    for (const auto& each : cases) {
      Preferences::Delete("GivenOnce");
      Preferences::Delete(SecretHat::PickPlateTime);
      arrive(each.zone, each.played);
      SecretHat::UseFreePlay();
      arrive(each.laterZone, each.looked);
      EXPECT_FALSE(SecretHat::HasFreePlay()) << each.what;
      EXPECT_NEAR(SecretHat::TimeToFreePlay().TotalHours(), each.hours, 0.1) << each.what;
      game.SetUtc(each.looked.AddHours(each.hours - 0.1));
      EXPECT_FALSE(SecretHat::HasFreePlay()) << each.what;
      game.SetUtc(each.looked.AddHours(each.hours + 0.1));
      EXPECT_TRUE(SecretHat::HasFreePlay()) << each.what;
    }
  });
}

}  // namespace
