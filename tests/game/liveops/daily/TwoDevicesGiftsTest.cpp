#include <gtest/gtest.h>

#include <fstream>

#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/liveops/badges/ExclamationIconManager.h"
#include "game/liveops/daily/GiftOfDay.h"
#include "game/liveops/endless/EndlessTreasureDataHandler.h"
#include "game/liveops/fortune/FortuneTracks.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/liveops/wheel/SpinnerEventHandler.h"
#include "game/ports/AchievementsPort.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/liveops/passes/Passes.h"
#include "tests/game/services/accounts/SharedCloud.h"

namespace {

void OpenGift(Game& game, const char* popup) {
  PopupManager::Instance->Show(popup);
  game.UntilPopup(popup);
  game.Advance(0.6);
}

void LeaveGift(Game& game, const char* popup) {
  game.Advance(3);
  if (game.IsPopupOpen("RibbonRewardScreen")) EventPlay::CollectReward(game);
  if (game.IsPopupOpen(popup)) game.Back();
  game.Advance(3);
}

void TakeCalendarsDay(Game& game) {
  OpenGift(game, "DailyRewardInitilizer");
  game.Tap("collect");
  LeaveGift(game, "DailyRewardInitilizer");
}

void TakeGiftOfTheDay(Game& game) {
  game.Prefs().Set(GiftOfDay::GiftOfDay_CurrentReward, 3);
  OpenGift(game, "PlayTimeRewardController");
  game.Tap("giftOfDay/take");
  LeaveGift(game, "PlayTimeRewardController");
}

void TakeFreeSpin(Game& game) {
  OpenGift(game, "JackpotSpinerPopUp");
  SpinWeelTypeClass row{ZUR_Spinner::Free, {}};
  for (int slot = 0; slot < 10; ++slot) row.list.push_back({{RewardableItemEnum::Unlimited_Life, 30}, 10});
  SpinnerEventHandler::instance->_ABTestingdata.list = {row};
  SpinnerEventHandler::instance->IsABTestingDataLoaded = true;
  game.Tap("free/spin");
  game.UntilPopup("RibbonRewardScreen", 20);
  LeaveGift(game, "JackpotSpinerPopUp");
}

void TakeFreeCoins(Game& game) {
  OpenGift(game, "FreeCoinsPopup");
  game.Tap("claim");
  LeaveGift(game, "FreeCoinsPopup");
}

void TakeThanksForTheUpdate(Game& game) {
  OpenGift(game, "UpdateClaimPopup");
  game.Tap("UpdateClaimPopup/claim");
  LeaveGift(game, "UpdateClaimPopup");
}

std::string Belongings() {
  std::string all = Concat(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), " coins");
  for (const BoosterKind& booster : BoosterKinds::All()) {
    all += Concat(", ", DataStoreManager::GetAmount(booster.type), " ", EnumName(booster.type));
  }
  return all;
}

void TakeFortunesChests(Game& game) {
  game.Prefs().Set(HenryFortune::HenryFortuneCurrentProgress, 999);
  FortuneTracks::Instance->ClaimReward({});
  FortuneTracks::Instance->ClaimAllPendingReward(FortuneType::CoinFortune);
}

void TakeHarvestsCell(Game& game) {
  game.Prefs().Set(DBKeys::HarvestCurrentProgress, 40);
  HarvestTrack::Claim(HarvestTrack::kMain, {});
}

void TakeTrophy(Game& game) {
  AchievementStaticClass::AddAmount(AchievementType::COMPLETE_LEVELS, 10, true);
  AchievementsPort::Get().OpenList();
  game.UntilQuiet();
  game.Tap("COMPLETE_LEVELS/action");
}

void TakeTreasuresCard(Game&) { EndlessTreasureDataHandler::Instance->PlayerConsumedOffer(SidePanels::MainPanel, {}); }

void TakeGrannysStep(Game& game) {
  game.Prefs().Set(DBKeys::GranyMissionCurrentProgress, 999);
  OpenGift(game, "GranyMissionPopUp");
  game.Tap("GranyMissionPopUp/continue");
}

void TakeHuntsPrize(Game& game) {
  game.Prefs().Set(DBKeys::DailyHuntCurrentProgress, 999);
  OpenGift(game, "DailyHuntPopUp");
  game.Tap("DailyHuntPopUp/claim");
}

void TakePassesRewards(Game& game) {
  Passes::SetKeys(12);
  OpenGift(game, Passes::kPanel);
  game.Back();
  game.Advance(3);
}

// The player claims all gifts on the tablet, while it can't reach the cloud, and claims them again on the phone.
TEST(TwoDevicesInFront, EachGiftOfTheDayIsInTheWalletOnceHoweverManyTookIt) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", SignedIn(Player().Level(14).Coins(1000)));
  const PlayOptions tablet = cloud.On("tablet", SignedIn(Player().Level(14).Coins(1000)));
  const auto arrive = [](Game& game) {
    GameSteps::GoHome(game);
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(2);
  };
  const auto takeAll = [](Game& game) {
    for (const auto take : {TakeCalendarsDay, TakeGiftOfTheDay, TakeFreeSpin, TakeFreeCoins, TakeThanksForTheUpdate}) {
      const std::string before = Belongings();
      const int minutes = DataStoreManager::GetAmount(RewardableItemEnum::Unlimited_Life);
      take(game);
      EXPECT_TRUE(Belongings() != before || DataStoreManager::GetAmount(RewardableItemEnum::Unlimited_Life) > minutes);
    }
  };
  for (const PlayOptions& device : {phone, tablet, phone}) Play(device, arrive);
  Play(tablet, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Cloud().GoOffline();
    takeAll(game);
  });
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    takeAll(game);
    arrive(game);
    std::ofstream(cloud.File("purse")) << Belongings();
  });
  for (const PlayOptions& device : {tablet, phone, tablet}) {
    Play(device, [&](Game& game) {
      arrive(game);
      EXPECT_EQ(Belongings(), ReadWholeFile(cloud.File("purse")).value_or("")) << device.device.id;
      EXPECT_LE(DataStoreManager::GetAmount(RewardableItemEnum::Unlimited_Life), 30) << device.device.id;
      // The main screen must show the same number of coins.
      EXPECT_EQ(Strings::Replace(game.Text("topRight/coins/amount"), ",", ""),
                Concat(DataStoreManager::GetAmount(ScoreTypeEnum::Coin)));
      EXPECT_NE(game.Text("topLeft/lives/amount"), "Full") << device.device.id;
      EXPECT_TRUE(SpinnerEventHandler::IsTimerRunning());
    });
  }
  // A further device must not mark gifts that the player has already claimed.
  Play(cloud.On("laptop", SignedIn(Player().Level(14))), [&](Game& game) {
    arrive(game);
    for (const AllEvents taken : {AllEvents::Daily_Reward, AllEvents::Spinner, AllEvents::Free_coin})
      EXPECT_FALSE(ExclamationIconManager::instance->GetEventStatusFromLookup(taken).first) << EnumName(taken);
  });
}

// Both devices are offline, and the player claims the same event prizes on each. Prizes that are bought, or that each
// device wins by itself, are left out.
TEST(TwoDevicesInFront, EachChestOfTheEventsIsInTheWalletOnceThoughHeHasOpenedItOnBoth) {
  const SharedCloud cloud;
  const auto owner = [] {
    return SignedIn(Player().Level(64).Coins(1000).With(HenryFortune::CoinFortunePurchased, 1));
  };
  const PlayOptions phone = cloud.On("phone", owner());
  const PlayOptions tablet = cloud.On("tablet", owner());
  const auto arrive = [](Game& game) {
    for (int visit = 0; visit < 2; ++visit) {
      game.SetUtc(InMarch(2));
      GameSteps::GoHome(game);
      game.Advance(3);
    }
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(2);
  };
  for (const PlayOptions& device : {phone, tablet, phone}) Play(device, arrive);
  for (const PlayOptions& device : {phone, tablet}) {
    Play(device, [&](Game& game) {
      game.SetOnline(false);
      game.SetUtc(InMarch(2));
      GameSteps::GoHome(game);
      for (const auto take : {TakeFortunesChests, TakeHarvestsCell, TakeTreasuresCard, TakeTrophy, TakeGrannysStep,
                              TakeHuntsPrize, TakePassesRewards}) {
        const std::string before = Belongings();
        take(game);
        EXPECT_NE(Belongings(), before);
        game.Advance(3);
        for (; !GameSteps::OpenPopups().empty(); game.Advance(1)) PopupManager::Instance->HideActivePopup();
      }
      std::ofstream(cloud.File("purse")) << Belongings();
      game.Kill();
    });
  }
  for (const PlayOptions& device : {phone, tablet, phone}) {
    Play(device, [&](Game& game) {
      arrive(game);
      EXPECT_EQ(Belongings(), ReadWholeFile(cloud.File("purse")).value_or("")) << device.device.id;
    });
  }
}

}  // namespace
