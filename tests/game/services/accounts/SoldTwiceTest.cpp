#include <fstream>

#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/files/UserFiles.h"
#include "engine/time/Clock.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/Game.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/SignIn.h"

namespace {

int Coins() { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); }

void Buy(Game& game, const char* product) {
  StandIns::AnswerNext("Purchases.Buy", "buy");
  Purchases::Current().Buy(product);
  game.Until("he has it", [&] { return IsBought(*ShopProduct::Find(product)) == true; });
}

void BeAtHome(Game& game) {
  GameSteps::GoHome(game);
  if (!MyLoginManager::IsLoggedIn()) SignIn::As(game);
  game.Advance(7);
}

Player Owner(int coins) { return Player().Level(31).Coins(coins).With("NotificationAllowedLevel", 99); }

// The player buys the same thing on two devices that haven't synced. After the sync both devices have it, and the
// second purchase is refunded in coins.
class SoldTwice : public testing::Test {
 protected:
  void ExpectOnBoth(int coins) {
    for (const PlayOptions& device : {phone, tablet, phone}) {
      Play(device, [&](Game& game) {
        BeAtHome(game);
        EXPECT_EQ(Coins(), coins);
      });
    }
  }

  const SharedCloud cloud;
  const DataFolder phoneData = Owner(50000);
  const DataFolder tabletData = Owner(0);
  const PlayOptions phone = cloud.On("phone", phoneData);
  const PlayOptions tablet = cloud.On("tablet", tabletData);
};

class SoldToAGuest : public SoldTwice, public testing::WithParamInterface<std::tuple<const char*, int, int, bool>> {};

// The refund includes the coins that the second purchase itself has brought.
TEST_P(SoldToAGuest, DuplicateOfTheAccountsPurchaseIsRefundedOnce) {
  const auto& [product, brought, price, isKilled] = GetParam();
  Play(phone, [&](Game& game) {
    BeAtHome(game);
    Buy(game, product);
    game.Advance(7);
  });
  Play(tablet, [&](Game& game) {
    GameSteps::GoHome(game);
    Buy(game, product);
    game.Advance(5);
    if (isKilled) GameDelegates::OnDataSync.Add(Forever(), [&] { game.Kill(); });
    SignIn::As(game);
    game.Advance(7);
    EXPECT_FALSE(isKilled);
  });
  if (isKilled) Play(tablet, &BeAtHome);
  ExpectOnBoth(50000 + brought + price);
}

INSTANTIATE_TEST_SUITE_P(, SoldToAGuest,
                         testing::Values(std::tuple("pass.cafe", 500, 5600, true),
                                         std::tuple("pass.magic", 0, 12000, false),
                                         std::tuple("harvest.premium", 0, 12000, true),
                                         std::tuple("fortune.coin", 0, 5600, false),
                                         std::tuple("vip.3", 12100, 26000, true)));

TEST_F(SoldTwice, PurchaseOnTwoUnsyncedDevicesIsRefundedInCoins) {
  for (const PlayOptions& device : {phone, tablet}) Play(device, &BeAtHome);
  Play(phone, [](Game& game) {
    BeAtHome(game);
    Buy(game, "pass.cafe");
    game.Kill();
  });
  Play(tablet, [](Game& game) {
    BeAtHome(game);
    Buy(game, "pass.cafe");
    game.Advance(7);
  });
  ExpectOnBoth(50000 + 500 + 5600);
}

TEST_F(SoldTwice, DuplicateTrackKeepsTheFurtherDevicesPrizes) {
  constexpr int kOfFurther = 260;
  // The phone is signed in to the account, the tablet isn't yet. So the coins of the free track count only if they were
  // won on the phone.
  for (const auto& [sweetsOfPhone, coins] : {std::pair(100, 50000), {250, 50020}}) {
    SCOPED_TRACE(sweetsOfPhone);
    const SharedCloud cloud;
    const PlayOptions phone = cloud.On("phone", Owner(50000));
    const PlayOptions tablet = cloud.On("tablet", Owner(0));
    const auto buy = [](Game& game, int sweets) {
      SPrefs::SetInt(DBKeys::HarvestCurrentProgress, sweets);
      HarvestTrack::Claim(HarvestTrack::kMain, {});
      Buy(game, "harvest.coin");
      game.Advance(7);
    };
    Play(phone, [&, sweets = sweetsOfPhone](Game& game) {
      BeAtHome(game);
      buy(game, sweets);
    });
    Play(tablet, [&, sweets = 350 - sweetsOfPhone](Game& game) {
      GameSteps::GoHome(game);
      buy(game, sweets);
    });
    for (const PlayOptions& device : {tablet, phone, tablet}) {
      Play(device, [&, coins = coins](Game& game) {
        BeAtHome(game);
        EXPECT_EQ(Coins(), coins + kOfFurther + 5600);
      });
    }
  }
}

// The store offers one purchase to both devices. On the second one it is delivered in the same frame as other
// purchases.
TEST_F(SoldTwice, OnePurchaseOfferedToBothDevicesIsNotRefunded) {
  constexpr int kPacks = 3;
  for (const PlayOptions& device : {phone, tablet}) Play(device, &BeAtHome);
  Play(phone, [](Game& game) {
    BeAtHome(game);
    Buy(game, "pass.cafe");
    for (int pack = 0; pack < kPacks; ++pack) {
      StandIns::AnswerNext("Purchases.Buy", "buy");
      Purchases::Current().Buy("coins.1");
      game.Advance(3);
    }
    game.Advance(7);
  });
  const auto orders = [](const DataFolder& data) { return data.Path() / "device" / "orders.json"; };
  std::filesystem::create_directories(orders(tabletData).parent_path());
  std::ofstream(orders(tabletData)) << Strings::Replace(*ReadWholeFile(orders(phoneData)), "\"open\": false",
                                                        "\"open\": true");
  Play(tablet, [](Game& game) {
    game.SetOnline(false);
    GameSteps::GoHome(game);
    game.Until("it is delivered there too", [] { return IsBought(*ShopProduct::Find("pass.cafe")) == true; }, 30);
    game.SetOnline(true);
    game.Advance(10);
  });
  ExpectOnBoth(50000 + 500 + kPacks * 1000);
}

// Buys three products that the player doesn't own. On the second visit their round is over, so they can be bought
// again.
void BuyAgain(Game& game) {
  for (const char* const product : {"pass.cafe", "harvest.coin", "vip.1"}) {
    EXPECT_NE(IsBought(*ShopProduct::Find(product)), true) << product;
    Buy(game, product);
    game.Advance(3);
  }
}

void ExpectNothingRepaid(Game& game) {
  GameSteps::GoHome(game);
  game.Advance(7);
  EXPECT_EQ(SPrefs::GetString(Payouts::Key).find("Repaid"), std::string::npos);
}

TEST_F(SoldTwice, PurchaseInTheNextRoundIsNotRefunded) {
  const DateTime midnight(2027, 1, 4, 0, 0, 0, DateTime::Kind::Utc);
  for (const auto& [device, minutes] : {std::pair{phone, -10}, {tablet, 5}}) {
    Play(device, [&](Game& game) {
      game.SetUtc(midnight.AddMinutes(minutes));
      BeAtHome(game);
      BuyAgain(game);
      game.Advance(7);
    });
  }
  for (const PlayOptions& device : {phone, tablet}) Play(device, &ExpectNothingRepaid);
}

TEST_F(SoldTwice, PurchaseAfterAFastClockIsNotRefunded) {
  constexpr int kDaysAhead = 31;
  const PlayOptions alone = {.data = phoneData};
  const DateTime noon(2027, 1, 6, 12, 0, 0, DateTime::Kind::Utc);
  Play(alone, [&](Game& game) {
    game.SetUtc(noon);
    Clock::SetUtc(noon.AddDays(kDaysAhead));
    game.SetOnline(false);
    GameSteps::GoHome(game);
    game.SetOnline(true);
    BuyAgain(game);
    Clock::SetUtc(noon);
    game.Background(5);
    game.Advance(5);
  });
  Play(alone, [&](Game& game) {
    game.SetUtc(noon);
    GameSteps::GoHome(game);
    EXPECT_EQ(IsBought(*ShopProduct::Find("pass.cafe")), true);
  });
  Play(alone, [&](Game& game) {
    game.SetUtc(noon.AddDays(kDaysAhead));
    GameSteps::GoHome(game);
    BuyAgain(game);
  });
  Play(alone, &ExpectNothingRepaid);
}

}  // namespace
