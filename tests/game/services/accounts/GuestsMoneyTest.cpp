#include <fstream>

#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/time/Clock.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/monetisation/boosters/BoosterPurchasePopup.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/Game.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/SignIn.h"

namespace {

using Wallet = std::map<std::string, int>;

constexpr char kTileHints[] = "powerUp_Hint";
constexpr int kFirstTileHints = 3;
constexpr int kDay = 24 * 60;

int Coins() { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); }

// Returns all balances, with the remaining minutes of timed items.
Wallet Owned() {
  Wallet owned = {{"coins", Coins()}, {kTileHints, SPrefs::GetInt(kTileHints, kFirstTileHints)}};
  for (const BoosterKind& booster : BoosterKinds::All())
    owned[EnumName(booster.type)] = DataStoreManager::GetAmount(booster.type);
  for (const auto& [item, kind] : DataStoreManager::TimedItems())
    owned[EnumName(item)] = DataStoreManager::GetAmount(item);
  return owned;
}

void Buy(Game& game, const char* product) {
  StandIns::AnswerNext("Purchases.Buy", "buy");
  Purchases::Current().Buy(product);
  game.Advance(5);
}

Player Rich() {
  Player player = Player().Level(30).Coins(90000).With("NotificationAllowedLevel", 99).With(kTileHints, 50);
  for (const BoosterKind& booster : BoosterKinds::All()) player.Boosters(booster.type, 400);
  return player;
}

// Things that are bought with real money, or with coins that were bought.
const struct {
  const char* what;
  void (*get)(Game&);
} kGoods[] = {
    {"a day of a VIP pass",
     [](Game& game) {
       Buy(game, "vip.3");
       game.SetUtc(Clock::Utc().AddDays(1));
       if (VIPOfferManager::Instance->CanCollectTodayReward()) VIPOfferManager::Instance->OpenDailyRewards();
     }},
    {"coins and endless lives", [](Game& game) { Buy(game, "bundle.1"); }},
    {"boosters for bought coins",
     [](Game& game) {
       const Ref<BoosterPurchasePopup> shop = BoosterPurchasePopup::Open(Match3BoosterType::Mallet);
       game.Advance(0.5);
       shop->BuyButtonClicked();
     }},
    {"a tile game's power-ups for bought coins",
     [](Game& /*game*/) {
       BoughtItems::RunCoinPurchase([] {
         DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -300);
         SPrefs::SetInt(kTileHints, kFirstTileHints + 2);
       });
     }},
    {"the prize of a bought spin",
     [](Game& game) {
       Buy(game, "spin.coin");
       game.Open("JackpotSpinerPopUp");
       game.UntilPopup("RibbonRewardScreen", 15);
       game.Advance(10);
     }},
    {"a step of a pass",
     [](Game& game) {
       Buy(game, "pass.magic");
       SeasonPassController::AddKeys(3);
       SeasonPassController::instance->SetCurrentType(SeasonPassType::Other);
       SeasonPassController::instance->CollectAllRewardsAndGetCollectionSummary();
     }},
};

TEST(GuestsMoney, IsAddedToTheAccountsBalance) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Rich()), [&](Game& game) {
    GameSteps::GoHome(game);
    DataStoreManager::SetAmount(RewardableItemEnum::Unlimited_Life, 3 * kDay);
    SignIn::As(game);
    game.Advance(7);
    std::ofstream noted(cloud.File("phone"));
    for (const auto& [what, amount] : Owned()) noted << amount << " ";
  });
  const DataFolder guest = Player().Level(2).Coins(0).With("NotificationAllowedLevel", 99);
  Play(cloud.On("tablet", guest), [&](Game& game) {
    GameSteps::GoHome(game);
    Wallet expected = Owned();
    std::ifstream noted(cloud.File("phone"));
    for (auto& [what, amount] : expected) noted >> amount;
    expected[EnumName(RewardableItemEnum::Unlimited_Life)] -= kDay;
    for (const auto& goods : kGoods) {
      const Wallet before = Owned();
      goods.get(game);
      const Wallet after = Owned();
      EXPECT_NE(before, after) << goods.what;
      for (auto& [what, amount] : expected) amount += after.at(what) - before.at(what);
      game.Advance(5);
    }
    SignIn::As(game);
    for (const auto& [what, amount] : Owned())
      EXPECT_NEAR(amount, expected.at(what), what.starts_with("Unl") ? 5 : 0) << what;
  });
}

TEST(GuestsMoney, OnlyBoughtGoodsAreAddedToTheAccount) {
  const SharedCloud cloud;
  const auto expectOwned = [](int coins, int minutes) {
    EXPECT_EQ(Coins(), coins);
    EXPECT_NEAR(DataStoreManager::GetAmount(RewardableItemEnum::Unlimited_Life), minutes, 5);
  };
  int number = 0;
  // Coins and lives that weren't bought are not added up: the larger balance holds.
  for (const auto& [coins, minutes, all, longest] :
       {std::tuple{3000, 90, 3000, 90}, {2900, 60, 3000, 90}, {2900, 60, 3000, 90}, {4000, 120, 4000, 120}}) {
    const DataFolder guest = Player().Level(30).Coins(coins).With("NotificationAllowedLevel", 99);
    Play(cloud.On(Concat("device", number++), guest), [&](Game& game) {
      GameSteps::GoHome(game);
      DataStoreManager::SetAmount(RewardableItemEnum::Unlimited_Life, minutes);
      const int gift = Coins() - coins;
      SignIn::As(game);
      expectOwned(all + gift, longest);
      game.Advance(5);
    });
  }
}

// The game is killed at each step of a sign-in, and the player signs in again twice. The bought coins must be added
// once.
TEST(GuestsMoney, ComesOnce) {
  constexpr int kStepsOfASignIn = 7;
  const auto begin = [](Game& game) {
    game.Cloud().SeedText(SharedCloud::kHazel);
    game.Step();
    MyLoginManager::Instance->Sign_InWithGoogle({});
    game.Tap("account0");
  };
  for (int steps = 0; steps <= kStepsOfASignIn; ++steps) {
    SCOPED_TRACE(steps);
    const SharedCloud cloud;
    const DataFolder guest = Player().Level(3).Coins(700).With("BoughtSinceCloudCopy", R"({"CoinsStorage":700})");
    const PlayOptions phone = cloud.On("phone", guest, "MiniLoginPopup");
    Play(phone, [&](Game& game) {
      begin(game);
      game.Step(steps);
      game.Kill();
    });
    Play(phone, [&](Game& game) {
      for (int time = 0; time < 2; ++time) {
        begin(game);
        game.Until("he is signed in", [] { return !MyLoginManager::Instance->IsBusy(); });
        EXPECT_EQ(Coins(), 5700);
        EXPECT_TRUE(BoughtItems::Unsaved().empty()) << "another account would have it too";
        MyLoginManager::Instance->Sign_OutFromGoogle({});
        game.Until("he is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
      }
    });
  }
}

}  // namespace
