#include <gtest/gtest.h>
#include <fstream>
#include <map>
#include <regex>
#include <sstream>

#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/device/StoreButton.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/time/TimeSpan.h"
#include "engine/ui/Rect.h"
#include "game/core/app/SceneNames.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/tweens/UITweenHelper.h"
#include "game/services/analytics/playdata/TestDocEntryLevelDoc.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "game/services/monetisation/boosters/BoosterTweenAnimComponent.h"
#include "game/services/monetisation/offers/NoAdsPopupController.h"
#include "game/services/monetisation/offers/PiggyBank.h"
#include "game/services/monetisation/offers/StarterBundleTimer.h"
#include "game/services/monetisation/offers/StarterPackOpen.h"
#include "game/services/monetisation/offers/StarterPacksPanel.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/services/monetisation/shows/CommonPurchaseCartAnimation.h"
#include "game/services/monetisation/shows/CommonRewardPop.h"
#include "game/services/monetisation/shows/CommonSummaryAnimationView.h"
#include "game/services/monetisation/shows/RewardPopController.h"
#include "game/services/monetisation/vip/SingleVipRecord.h"
#include "game/services/monetisation/vip/VIPOfferHomeButtonUI.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/services/monetisation/vip/VIPOfferUIPanel.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Play.h"
#include "tests/driver/Player.h"
#include "tests/driver/Prizes.h"
#include "tools/driver/Game.h"
#include "tools/driver/GameSteps.h"

namespace {

int CoinsOwned() { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); }

// A product, where it is sold, and how many coins it brings.
struct Ware {
  std::string id;
  std::string popup;
  std::string button;
  int coins;
  std::string firstTap = {};
};

std::vector<Ware> Wares() {
  std::vector<Ware> wares;
  for (const ShopProduct& product : ShopProduct::All()) {
    const std::string& id = product.id;
    const std::string last = id.substr(id.find('.') + 1);
    const int coins = Prizes::CoinsOfProduct(id);
    switch (product.family) {
      case ProductFamily::CoinPack:
        wares.push_back({id, "Shop_PopUp", "coins" + last + "/buy", coins, "showAll"});
        break;
      case ProductFamily::OfferPack:
        wares.push_back({id, "Shop_PopUp", "bundle" + last + "/buy", coins, "showAll"});
        break;
      case ProductFamily::Starter: wares.push_back({id, "StarterPacksPanel", "offer" + last + "/buy", coins}); break;
      case ProductFamily::Bundle: wares.push_back({id, "StarterPacksShopBundles", last + "/buy", coins}); break;
      default: break;
    }
  }
  const std::string vip = "VIPOfferNewPopupController";
  wares.insert(wares.end(), {{"pack.welcome", "WelcomePackPopUp", "pack/buy", Prizes::CoinsOfProduct("pack.welcome")},
                             {"noads", "Shop_PopUp", "noAds/buy", 0},
                             {"piggybank", "PiggyBankPopUp", "PiggyBankPopUp/buy", 4200},
                             {"vip.1", vip, "buy1", 1100, "tab1"},
                             {"vip.2", vip, "buy2", 3600, "tab2"},
                             {"vip.3", vip, "buy3", 12100},
                             {"vip.single", "VipOfferPopupController", "inner/buy", 6100},
                             {"pack.lives", "LivesPopup", "pack/buy", Prizes::CoinsOfProduct("pack.lives")}});
  return wares;
}

// Opens the screen that sells the product, for a player who owns none of the offers. Returns the product's button.
StoreButton& Present(Game& game, const Ware& ware) {
  VIPOfferManager::Instance->ClearPlayerData();
  SPrefs::SetInt(DBKeys::NoAds_PurchasedKey, 0);
  SPrefs::SetInt(DBKeys::PiggyBankAmount, 4200);
  StarterPackOpen::ResetStarterPackData();
  SPrefs::SetInt(DBKeys::StarterPackCurrentSelectedKey, ware.id.back() - '0');
  game.Open(ware.popup);
  if (!ware.firstTap.empty()) game.Tap(ware.firstTap);
  for (int tries = 0; ware.id.starts_with("special") && !game.Find(ware.button); ++tries) {
    StarterBundleTimer::OpenPack(tries % 3);
    game.Step();
  }
  game.Advance(0.7);
  game.Until(ware.button, [&] { return game.Find(ware.button); });
  StoreButton& button = *game.Find(ware.button)->Get<StoreButton>();
  EXPECT_EQ(button.ProductId(), ware.id);
  return button;
}

void BuildMainSceneAnew(Game& game) {
  Scenes::LoadNow(SceneNames::kMain);
  game.Advance(3);
}

void ExpectSettled(Game& game, const Ware& ware, int coinsBefore) {
  EXPECT_EQ(CoinsOwned() - coinsBefore, ware.coins) << ware.id;
  EXPECT_FALSE(game.IsPopupOpen("ShopLoadingPopUp")) << ware.id;
  EXPECT_TRUE(std::ranges::none_of(Purchases::Current().OpenPurchases(), [](const Purchase& open) {
    return Purchases::Current().Verify(open.receipt).has_value();
  })) << ware.id;
}

void Buy(Game& game, const std::string& button, const char* answer = "buy") {
  StandIns::AnswerNext("Purchases.Buy", answer);
  game.Tap(button);
  game.Advance(0.3);
}

Player Customer() { return Player().Level(12).Coins(0).Lives(2); }

TEST(ShopPurchases, EveryProductPaysOnceAndNothingWhenDeclinedOrForged) {
  const DataFolder data = Customer();
  Play({.data = data}, [](Game& game) {
    LevelRoad::GoHome(game);
    // The Rescue Pack, the tile-match game's two packs and what the events sell have tests of their own.
    const size_t ofEvents = std::ranges::count(ShopProduct::All(), ProductFamily::Event, &ShopProduct::family);
    EXPECT_EQ(Wares().size() + 3 + ofEvents, ShopProduct::All().size());
    for (const Ware& ware : Wares()) {
      const int before = CoinsOwned();
      Present(game, ware);
      Buy(game, ware.button, "cancel");
      EXPECT_TRUE(game.IsPopupOpen("ShopPurchaseFailedPopUp")) << ware.id;
      EXPECT_TRUE(game.Shows("Nothing was bought, and nothing was charged.")) << ware.id;
      game.Advance(0.4);
      game.TapAt({20, 20});
      EXPECT_FALSE(game.IsPopupOpen("ShopPurchaseFailedPopUp")) << "a press beside it, " << ware.id;
      for (const char* const answer : {"decline", "forge"}) {
        Buy(game, ware.button, answer);
        EXPECT_FALSE(game.IsPopupOpen("ShopLoadingPopUp")) << ware.id;
        EXPECT_TRUE(game.Shows("Purchase failed")) << ware.id;
        game.Tap("ShopPurchaseFailedPopUp/yes");
        EXPECT_EQ(CoinsOwned(), before) << ware.id;
        EXPECT_EQ(SPrefs::GetInt(DBKeys::NoAds_PurchasedKey), 0) << ware.id;
      }
      Buy(game, ware.button);
      ExpectSettled(game, ware, before);
      if (ware.popup == std::string_view("Shop_PopUp")) {
        game.Advance(1);
        EXPECT_FALSE(game.Find("noAds/buy")) << "the ads went with " << ware.id;
      }
      EXPECT_EQ(SPrefs::GetInt(DBKeys::NoAds_PurchasedKey), ware.id != "pack.welcome" && ware.id != "vip.single")
          << ware.id;
      BuildMainSceneAnew(game);
    }
    SPrefs::SetInt("coins after all", CoinsOwned());
  });

  // At the next start, the store sends every receipt again. Nothing may be paid a second time.
  const auto orders = data.Path() / "device/orders.json";
  std::stringstream text;
  text << std::ifstream(orders).rdbuf();
  std::ofstream(orders) << std::regex_replace(text.str(), std::regex("\"open\": *false"), "\"open\": true");
  Play({.data = data}, [&](Game& game) {
    LevelRoad::GoHome(game);
    EXPECT_EQ(StandIns::Count("Purchases.Confirm"), std::ssize(Wares()));
    EXPECT_EQ(CoinsOwned(), SPrefs::GetInt("coins after all"));
  });
}

TEST(ShopPurchases, EveryProductIsPaidWhenTheSceneHasChangedMeanwhile) {
  Play({.data = Customer()}, [](Game& game) {
    LevelRoad::GoHome(game);
    for (const Ware& ware : Wares()) {
      const int before = CoinsOwned();
      Present(game, ware);
      game.Tap(ware.button);
      game.Until("the store asks", [&] { return game.Find("yes"); });
      BuildMainSceneAnew(game);
      game.Tap("yes");
      game.Advance(0.5);
      ExpectSettled(game, ware, before);
      BuildMainSceneAnew(game);
    }
  });
}

TEST(ShopPurchases, WithoutANetworkNothingIsPaidAndNoLoaderStands) {
  Play({.data = Customer()}, [](Game& game) {
    LevelRoad::GoHome(game);
    for (const Ware& ware : Wares()) {
      Present(game, ware);
      game.SetOnline(false);
      game.Tap(ware.button);
      game.Advance(1);
      // One window says that there is no network, not two.
      EXPECT_NE(game.IsPopupOpen("NoInternetPopUp"), game.IsPopupOpen("ShopPurchaseFailedPopUp")) << ware.id;
      ExpectSettled(game, {ware.id, "", "", 0}, 0);
      game.SetOnline(true);
      BuildMainSceneAnew(game);
    }
  });
}

// Each run expects that the previous run's purchase is paid. Then it buys the next product, and is killed in the frame
// in which the store delivers it. The products are divided among several tests, which run side by side.
class KilledPurchases : public testing::TestWithParam<int> {
 public:
  static constexpr int kShares = 4;
};

TEST_P(KilledPurchases, ArePaidAtTheNextStart) {
  const DataFolder data = Customer();
  const auto finished = data.Path() / "finished";
  for (size_t index = GetParam(); !std::filesystem::exists(finished) && !HasFailure(); index += kShares) {
    Play({.data = data}, [&](Game& game) {
      GameSteps::GoHome(game);
      game.Advance(1);
      const std::vector<Ware> wares = Wares();
      if (index >= kShares) ExpectSettled(game, wares[index - kShares], SPrefs::GetInt("coins before"));
      if (index >= wares.size()) return std::ofstream(finished).close();
      BuildMainSceneAnew(game);
      SPrefs::SetInt("coins before", CoinsOwned());
      Present(game, wares[index]).OnPurchased.Add(Forever(), [&] { game.Kill(); });
      Buy(game, wares[index].button);
      ADD_FAILURE() << "still alive";
    });
  }
}

INSTANTIATE_TEST_SUITE_P(ShopPurchases, KilledPurchases, testing::Range(0, KilledPurchases::kShares));

void ReachTheRescuePack(Game& game) {
  LevelRoad::GoHome(game);
  GameSteps::EnterLevel(game, 12);
  LevelRoad::UntilPlaying(game);
  LevelRoad::RunOutOfMoves(game);
}

TEST(ShopPurchases, TheRescuePackGoesOnWithTheLevel) {
  Play({.data = Customer()}, [](Game& game) {
    ReachTheRescuePack(game);
    EXPECT_EQ(game.Text("RescuePack/usualPrice"), "$4.53");
    for (const char* const answer : {"decline", "forge"}) {
      Buy(game, "RescuePack/buy", answer);
      EXPECT_FALSE(game.IsPopupOpen("ShopLoadingPopUp"));
      game.Tap("ShopPurchaseFailedPopUp/yes");
      EXPECT_EQ(CoinsOwned(), 0);
    }
    Buy(game, "RescuePack/buy");
    ExpectSettled(game, {"pack.moves", "", "", 2800}, 0);
    EXPECT_NE(SPrefs::GetString(Payouts::Key).find("Store desktop-"), std::string::npos);
  });
}

TEST(ShopPurchases, ARescuePackThatOutlivesItsLevelPaysItsMovesAsCoins) {
  const auto withoutLevel = [] { return Ware{"pack.moves", "", "", Prizes::CoinsOfProduct("pack.moves")}; };
  const DataFolder data = Customer();
  Play({.data = data}, [](Game& game) {
    ReachTheRescuePack(game);
    game.Until("the pack", [&] { return game.Find("RescuePack/buy"); });
    game.Find("RescuePack/buy")->Get<StoreButton>()->OnPurchased.Add(Forever(), [&] { game.Kill(); });
    Buy(game, "RescuePack/buy");
    ADD_FAILURE() << "still alive";
  });
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(1);
    ExpectSettled(game, withoutLevel(), 0);
  });
  Play({.data = Customer()}, [&](Game& game) {
    ReachTheRescuePack(game);
    game.Tap("RescuePack/buy");
    game.Until("the store asks", [&] { return game.Find("yes"); });
    BuildMainSceneAnew(game);
    game.Tap("yes");
    game.Advance(0.5);
    ExpectSettled(game, withoutLevel(), 0);
  });
}

// Returns what an item is worth in coins. A comment in Products.json names the same values.
int WorthInCoins(const ItemAmountPair& item) {
  using enum RewardableItemEnum;
  static const std::map<RewardableItemEnum, int> worths{
      {Coin, 1},        {Mallet, 200},        {MultiRocket, 300},       {TNT, 330},         {MagicWand, 400},
      {Propeller, 230}, {BombAndRocket, 270}, {MultiColorBooster, 330}, {Unlimited_Life, 5}};
  return worths.at(item.itemType) * item.amount;
}

TEST(ShopPurchases, APackIsWorthMoreThanPlainCoinsOfItsPrice) {
  Play({}, [](Game&) {
    const auto price = [](const ShopProduct& product) { return Purchases::Current().Product(product.id)->price; };
    std::map<double, double> plates;
    for (const ShopProduct& product : ShopProduct::All()) {
      if (product.family == ProductFamily::CoinPack) plates[price(product)] = product.m_packData[0].amount;
    }
    for (const ShopProduct& product : ShopProduct::All()) {
      if (product.family == ProductFamily::CoinPack || product.m_packData.empty()) continue;
      double worth = 0;
      for (const ItemAmountPair& item : product.m_packData) worth += WorthInCoins(item);
      // Between the prices of two coin packs, a dollar buys as many coins as in the cheaper pack.
      const auto [dollars, coins] = *std::prev(plates.upper_bound(price(product)));
      EXPECT_GE(worth, 1.1 * coins / dollars * price(product)) << product.id;
    }
  });
}

TEST(ShopScreens, TheShopShowsTheNextPackAndAnyPurchaseRemovesTheNoAdsOffer) {
  Play({.data = Customer().With(DBKeys::InterStialAdCount, 1)}, [](Game& game) {
    int reported = 0;
    GameDelegates::purchaseSuccessIAP.Add(Forever(), [&] { ++reported; });
    LevelRoad::GoHome(game);
    EXPECT_TRUE(Scenes::Find("removeAds"));
    game.Tap("hud/coins");
    game.Advance(1);
    EXPECT_TRUE(game.Find("coins1") && game.Find("bundle1") && game.Find("noAds") && !game.Find("coins2"));
    Buy(game, "coins1/buy");
    EXPECT_EQ(reported, 1);
    EXPECT_EQ(TestDocEntryLevelDoc::Record().IAP_Buy, "coins.1,");
    // Wait before the main screen is loaded again. Otherwise it would show the bought coins once more.
    game.Advance(2);
    BuildMainSceneAnew(game);
    EXPECT_FALSE(Scenes::Find("removeAds"));
    game.Tap("hud/shop");
    game.Advance(1);
    EXPECT_TRUE(game.Find("coins2") && !game.Find("coins1") && !game.Find("noAds"));
  });
}

TEST(ShopScreens, ABoosterCostsItsPriceOnceAndOneCoinLessOpensTheShop) {
  Play({.data = Customer().Level(30).Boosters(Match3BoosterType::Mallet, 0)}, [](Game& game) {
    LevelRoad::GoHome(game);
    const BoosterInfo offer = BoosterInfoData::Get().Of(Match3BoosterType::Mallet);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, offer.price - 1);
    DataStoreManager::SetAmount(Match3BoosterType::Mallet, -DataStoreManager::GetAmount(Match3BoosterType::Mallet));
    GameSteps::EnterLevel(game, 30);
    LevelRoad::UntilPlaying(game);
    game.Tap("Tools/mallet");
    game.Tap("BoosterPurchasePopup/buy");
    EXPECT_TRUE(game.IsPopupOpen("Shop_PopUp") && game.IsPopupOpen("BoosterPurchasePopup"));
    game.Tap("header/close");
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 1);
    game.Tap("BoosterPurchasePopup/buy");
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, offer.price);
    game.TapAt(game.PointOf("BoosterPurchasePopup/buy"));
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(CoinsOwned(), offer.price);
    EXPECT_EQ(DataStoreManager::GetAmount(Match3BoosterType::Mallet), offer.buyableAmount);
    game.Advance(1.5);
    game.Tap("Tools/mallet");
    game.UntilShows("Hits any one square");
  });
}

// The player buys a product that they own already. This can happen if they pay on two devices before these sync.
TEST(PurchaseDesk, OwnedProductIsRefundedInCoinsOfItsPrice) {
  Play({.data = Customer().Level(30)}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Advance(2);
    StandIns::AnswerAlways("Purchases.Buy", "buy");
    const auto buy = [&](const char* product) {
      Purchases::Current().Buy(product);
      game.Advance(1);
      const int coins = CoinsOwned();
      Purchases::Current().Buy(product);
      game.Advance(1);
      return CoinsOwned() - coins;
    };
    for (const auto& [product, pack] : {std::pair("pass.cafe", "coins.3"),
                                        {"harvest.premium", "coins.4"},
                                        {"fortune.coin", "coins.3"},
                                        {"vip.2", "coins.3"},
                                        {"vip.single", "coins.4"}})
      EXPECT_EQ(buy(product), Prizes::CoinsOfProduct(pack)) << product;
  });
}

TEST(ShopScreens, ThePiggyBankFillsByWinsAndBreaksFromItsCheckpoint) {
  Play({.data = Customer().With(DBKeys::PiggyBankAmount, 2999)}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Tap("hud/piggy");
    game.Tap("PiggyBankPopUp/buy");
    game.UntilShows("fill the bank first");
    EXPECT_EQ(StandIns::Count("Purchases.Buy"), 0);
    game.Tap("PiggyBankPopUp/close");

    // The player's other device empties the piggy bank while this one is paying for it.
    SPrefs::SetInt(DBKeys::PiggyBankAmount, 5000);
    GameDelegates::OnDataSync.Raise();
    EXPECT_TRUE(Scenes::Find("hud/piggy/full")) << "filled on the other device";
    game.Tap("hud/piggy");
    game.Tap("PiggyBankPopUp/buy");
    game.UntilShows("Checkout");
    PiggyBank().ResetPiggyBankPot();
    GameDelegates::OnDataSync.Raise();
    EXPECT_FALSE(Scenes::Find("hud/piggy/full"));
    const int coins = CoinsOwned();
    game.TapText("Buy");
    game.UntilShows("It's all yours!");
    EXPECT_EQ(CoinsOwned(), coins + 5000);
    game.TapText("Claim");

    SPrefs::SetInt(DBKeys::PiggyBankAmount, 2999);
    game.Advance(3);
    GameSteps::EnterLevel(game, 12);
    LevelRoad::UntilPlaying(game);
    LevelRoad::Win(game);
    game.Advance(4);
    // The win is counted before the player leaves the level, in case the game ends here.
    EXPECT_EQ(PiggyBank().GetCurrentGoldPot(), 3099);
    game.Tap("LevelSuccessPopup/continue");
    game.UntilScene(SceneNames::kMain, 40);
    EXPECT_EQ(PiggyBank().GetCurrentGoldPot(), 3099);

    SPrefs::SetInt(DBKeys::PiggyBankAmount, 4950);
    for (int win = 0; win < 2; ++win) PiggyBank().IncreasePotAmount();
    EXPECT_EQ(PiggyBank().GetCurrentGoldPot(), 5000);
    SPrefs::SetInt(DBKeys::Level, 6);
    BuildMainSceneAnew(game);
    EXPECT_FALSE(Scenes::Find("hud/piggy"));
  });
}

TEST(ShopScreens, TheStarterOfferOpensByItselfOnceMultipliesAndRotates) {
  const DataFolder data =
      Customer().Level(21).With(DBKeys::StarterPackPopupShow, 0).With(DBKeys::NotificationAllowedLevel, 99);
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup("StarterPacksPanel");
    Buy(game, "offer1/buy", "buy 3");
    EXPECT_EQ(CoinsOwned(), 3 * Prizes::CoinsOfProduct("starter.1"));
    EXPECT_EQ(StarterPacksPanel::GetCurrentOfferID(), 2);
    BuildMainSceneAnew(game);
    EXPECT_FALSE(game.IsPopupOpen("StarterPacksPanel"));
    EXPECT_TRUE(Scenes::Find("starterPack"));
    for (const int next : {3, 1}) {
      game.SetUtc(Clock::Utc().AddMinutes(31));
      game.Advance(2);
      EXPECT_EQ(StarterPacksPanel::GetCurrentOfferID(), next);
    }
    // All starter offers can be bought again and again.
    for (const char* const offer : {"offer1", "offer2", "offer3", "offer1"}) {
      game.Open("StarterPacksPanel");
      const int before = CoinsOwned();
      Buy(game, Concat(offer, "/buy"));
      EXPECT_EQ(CoinsOwned() - before, Prizes::CoinsOfProduct(Strings::Replace(offer, "offer", "starter.")));
      BuildMainSceneAnew(game);
      EXPECT_TRUE(Scenes::Find("starterPack"));
    }
  });
}

TEST(ShopVip, APassPaysEachLaterDayOnceAndEndsAtAStart) {
  constexpr double kHour = 3600;
  const DataFolder data = Customer().Level(29);
  Play({.data = data}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.SetUtc(Clock::Utc().Date().AddDays(1).AddHours(18));
    EXPECT_TRUE(Scenes::Find("starterPack"));
    EXPECT_TRUE(Scenes::Find("vip/caption"));
    game.Tap("hud/vip");
    Buy(game, "buy3");
    EXPECT_FALSE(Scenes::Find("vip/caption")) << "the time left stands there";
    EXPECT_FALSE(VIPOfferManager::Instance->CanCollectTodayReward());
    // The player hasn't bought the single offer, which must leave the flag alone.
    SingleVipRecord().Initilization();
    EXPECT_TRUE(SPrefs::GetBool(DBKeys::IsVIP));
    // If the game is never closed, the pass also pays for 30 days and not longer.
    const DateTime bought = VIPOfferManager::Instance->offerPurchaseStartTime;
    for (const auto& [days, pays] : {std::pair{29.5, true}, {30.5, false}}) {
      game.SetUtc(bought.AddDays(days));
      EXPECT_EQ(VIPOfferManager::Instance->CanCollectTodayReward(), pays) << days;
    }
    game.Advance(2);
    EXPECT_FALSE(SPrefs::GetBool(DBKeys::IsVIP));
    // The pass has ended. Its window is still open behind the reward, and sells it again.
    EXPECT_TRUE(game.Find("buy3"));
    // The later clock was wrong, so the pass goes on.
    game.SetUtc(bought.AddHours(18));
    game.Advance(2);
    EXPECT_TRUE(SPrefs::GetBool(DBKeys::IsVIP));
  });
  // For each start: how many hours after the previous one, the player's coins after it, and whether the pass still
  // runs. Each game is killed while the reward is shown.
  const std::tuple<double, int, bool> starts[] = {
      {5, 12100, true}, {1, 12200, true}, {0, 12200, true}, {28 * 24 + 23, 12300, true}, {1, 12300, false}};
  for (const auto& start : starts) {
    Play({.data = data, .after = std::get<0>(start) * kHour}, [&](Game& game) {
      GameSteps::GoHome(game);
      game.Advance(2);
      EXPECT_EQ(CoinsOwned(), std::get<1>(start));
      EXPECT_EQ(SPrefs::GetBool(DBKeys::IsVIP), std::get<2>(start));
      SPrefs::Save();
      game.Kill();
    });
  }
}

TEST(ShopVip, ClaimUnderAFastClockDoesNotBlockEarlierDays) {
  Play({.data = Customer().Level(29)}, [](Game& game) {
    LevelRoad::GoHome(game);
    const DateTime bought = Clock::Utc().Date().AddDays(1).AddHours(10);
    game.SetUtc(bought);
    VIPOfferManager::Instance->DeliverPass("vip.3", {});
    SingleVipRecord single;
    single.DeliverPass({});
    // The clock goes wrong on the second day. Each day pays once, and none before the purchase.
    for (const auto& [day, pays] : {std::pair{0, false},
                                    {4, true},
                                    {-1, false},
                                    {1, true},
                                    {2, true},
                                    {1, false},
                                    {3, true},
                                    {4, false},
                                    {5, true}}) {
      game.SetUtc(bought.AddDays(day));
      EXPECT_EQ(VIPOfferManager::Instance->CanCollectTodayReward(), pays) << day;
      EXPECT_EQ(single.CheckDailyRewardClaimAvailable(), pays) << day;
      if (!pays) continue;
      VIPOfferManager::Instance->OpenDailyRewards();
      single.GiveVipDailyRewards();
    }
  });
}

TEST(ShopScreens, TheBoosterTabAClaimAndTheNoAdsPopup) {
  Play({.data = Customer().With(DBKeys::InterStialAdCount, 1)}, [](Game& game) {
    LevelRoad::GoHome(game);
    const BoosterInfo offer = BoosterInfoData::Get().Of(Match3BoosterType::Mallet);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, offer.price);
    const auto mallets = [] { return DataStoreManager::GetAmount(Match3BoosterType::Mallet); };
    const int before = mallets();
    game.Tap("hud/shop");
    game.Tap("boostersTab");
    game.Tap("mallet/buy");
    game.Advance(1);
    game.Tap("mallet/buy");
    EXPECT_EQ(CoinsOwned(), 0);
    game.Tap("NotEnoughCoinPopUp/yes");
    EXPECT_TRUE(game.Find("coinsTab/mark"));
    BuildMainSceneAnew(game);

    PopupManager::Instance->Show("BoosterClaimMainPopup", {.quickParams = {Match3BoosterType::Mallet}});
    game.Tap("BoosterClaimMainPopup/claim");
    EXPECT_EQ(mallets(), before + 2 * offer.buyableAmount);
    for (const int level : {NoAdsPopupController::UnlockedLevel - 1, NoAdsPopupController::UnlockedLevel}) {
      SPrefs::SetInt(DBKeys::Level, level);
      game.Open("NoAdsPopupController");
      game.Advance(0.5);
      EXPECT_EQ(game.Find("NoAdsPopupController/buy") != nullptr, level >= NoAdsPopupController::UnlockedLevel);
      game.Back();
      game.Advance(1);
    }
    game.Tap("removeAds");
    Buy(game, "NoAdsPopupController/buy");
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("NoAdsPopupController") || Scenes::Find("removeAds"));

    // As after a deletion of the player's data. If the player buys a permanent product again, it is restored.
    SPrefs::SetInt(DBKeys::NoAds_PurchasedKey, 0);
    BuildMainSceneAnew(game);
    game.Tap("removeAds");
    game.Tap("NoAdsPopupController/buy");
    game.Advance(2);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::NoAds_PurchasedKey), 1);
    EXPECT_FALSE(game.IsPopupOpen("NoAdsPopupController") || Scenes::Find("removeAds"));
  });
}

TEST(ShopVip, ThePanelOfALevelSellsTheSelectedPass) {
  Play({.data = Customer().Level(30)}, [](Game& game) {
    LevelRoad::GoHome(game);
    GameSteps::EnterLevel(game, 30);
    LevelRoad::UntilPlaying(game);
    VIPOfferManager::Instance->SetVIPOfferData(VipOfferType::Weekly);
    VIPOfferUIPanel::Instance->OnOpenPopUp({});
    Buy(game, "VipPanel/buy");
    EXPECT_EQ(CoinsOwned(), 3600);
    EXPECT_TRUE(VIPOfferManager::Instance->IsVIPOfferPurchased());
  });
}

TEST(ShopShows, CartSummaryBubbleAndFlightEndAndGrantNothing) {
  Play({.data = Customer()}, [](Game& game) {
    LevelRoad::GoHome(game);
    const std::vector<ItemAmountPair> rewards{
        {RewardableItemEnum::Coin, 70}, {RewardableItemEnum::Mallet, 2}, {RewardableItemEnum::TNT, 1}};
    int ended = 0;
    const Callback<> count(Forever(), [&] { ++ended; });
    CommonPurchaseCardAnimationGenerator::Instance->OnPlayAnimations(rewards, count);
    game.Advance(6);
    CommonSummaryAnimationView::Instance->OnShowRewardCollectionSummary("Well done", rewards, count);
    game.Tap("summary/continue");
    EXPECT_EQ(ended, 2);

    RewardPopController& bubbles = *RewardPopController::instance;
    bubbles.ViewRewardsInfo(rewards, *game.Find("play"), CommonRewardPop::SetAnchor::Bottom);
    EXPECT_EQ(bubbles.cloneView->Object().Find("body")->Get<Rect>()->Width(), 410);
    UITweenHelper::CreateBoosterTween(Match3BoosterType::Mallet, {}, 1);
    EXPECT_TRUE(game.Get<BoosterTweenAnimComponent>());
    game.Advance(2.6);
    EXPECT_FALSE(bubbles.cloneView || game.Get<BoosterTweenAnimComponent>());
    EXPECT_EQ(CoinsOwned(), 0);
  });
}

}  // namespace
