#include <fstream>

#include "engine/device/Permissions.h"
#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/Installation.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "tests/driver/Prizes.h"
#include "tests/game/liveops/passes/Passes.h"
#include "tests/game/services/accounts/OtherDevice.h"
#include "tools/driver/SignIn.h"

namespace {

constexpr char kBoughtPasses[] = "GameOtherStringDataPrefixSeasonPassPurchaseIDs";

// Runs the test on the main screen, with a player who is signed in and whose progress is in the cloud save.
void PlaySignedIn(const std::function<void(Game&)>& body) {
  const SharedCloud cloud;
  Play(cloud.On("tablet", Player().Level(31).Coins(1000).With("NotificationAllowedLevel", 99)), [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    body(game);
  });
}

void MergeElsewhere(Game& game, const std::string& document, const Fields& fields) {
  DocumentClient& other = CloudServices::Current().OtherClient(std::nullopt);
  other.At("UserGameProgressData/1/Data/" + document).Merge(fields).Then(Forever(), [](CloudResult) {});
  game.Advance(0.1);
}

std::string CurrentPass() { return Passes::Controller().CurrentPassData().SeasonPassTypeID(); }

TEST(TwoDevices, APassIsInTheCopyAtOnceThoughTheOthersClaimsWaitThereToBeRead) {
  PlaySignedIn([](Game& game) {
    Passes::SetKeys(2);
    Passes::Open(game);
    PlayElsewhere(0);
    MergeElsewhere(game, "GameOtherStringData", {{"GameOtherStringDataPrefixSeasonPassCollectedRewardsIDs", "other"}});
    game.Tap("activate");
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("buyCafe");
    const auto copy = [] { return SharedCloud::Progress("1", "GameOtherStringData"); };
    game.Until(
        "the copy has it", [&] { return copy()[kBoughtPasses].Text().find(CurrentPass()) != std::string::npos; }, 6);
    EXPECT_TRUE(DataSaveWithoutLogin::IsCloudSaveUnread()) << "the rest waits until he leaves the window";
    const std::string claims = copy()["GameOtherStringDataPrefixSeasonPassCollectedRewardsIDs"].Text();
    EXPECT_TRUE(claims.starts_with("other$")) << claims;
  });
}

TEST(TwoDevices, PassBoughtElsewhereIsNotSoldAgain) {
  PlaySignedIn([](Game& game) {
    Passes::SetKeys(2);
    Passes::Open(game);
    game.Tap("activate");
    game.UntilPopup("SeasonPassPurchasePopUp");
    const std::string cafe = CurrentPass();
    // Another device has bought the pass, but this one hasn't learned of it when the player presses the button.
    MergeElsewhere(game, "GameOtherStringData", {{kBoughtPasses, cafe}});
    StandIns::AnswerAlways("Purchases.Buy", "buy");
    game.Tap("buyCafe");
    game.UntilShows("Already purchased!");
    game.Advance(1);
    EXPECT_EQ(StandIns::Count("Purchases.Buy"), 0);
    EXPECT_FALSE(game.IsPopupOpen("SeasonPassPurchasePopUp") || game.IsPopupOpen("ShopLoadingPopUp"));
    EXPECT_FALSE(game.Find("activate"));

    // An open window also learns of a purchase on another device without a press.
    game.Tap("CoinPass");
    game.Tap("activate");
    game.UntilPopup("SeasonPassPurchasePopUp");
    MergeElsewhere(game, "GameOtherStringData", {{kBoughtPasses, cafe + "$" + CurrentPass()}});
    PlayElsewhere(0);
    game.Until("it closes", [&] { return !game.IsPopupOpen("SeasonPassPurchasePopUp"); }, 3);

    // If the cloud doesn't answer, the pass is sold.
    game.Cloud().SetDelay(20);
    game.Tap("OtherPass");
    game.Tap("activate");
    game.Tap("buyOther");
    game.Until("it is paid for", [] { return StandIns::Count("Purchases.Buy") == 1; }, 5);
  });
}

TEST(TwoDevices, PassBoughtOnBothDevicesIsRefundedInCoins) {
  PlaySignedIn([](Game& game) {
    Passes::SetKeys(2);
    Passes::Open(game);
    game.Tap("activate");
    game.Tap("buyCafe");
    game.Until("the store asks", [&] { return game.Find("yes"); });
    game.Advance(200);
    MergeElsewhere(game, "GameOtherStringData", {{kBoughtPasses, CurrentPass()}});
    PlayElsewhere(0);
    game.Advance(3);
    const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
    game.Tap("yes");
    game.Until("he has them", [&] {
      return DataStoreManager::GetAmount(ScoreTypeEnum::Coin) == coins + Prizes::CoinsOfProduct("coins.3");
    });
  });
}

TEST(TwoDevices, PurchaseLockOfAKilledDeviceExpiresInMinutes) {
  PlaySignedIn([](Game& game) {
    Passes::SetKeys(2);
    Passes::Open(game);
    StandIns::AnswerAlways("Purchases.Buy", "cancel");
    const auto isSold = [&](TimeSpan left) {
      const int sold = StandIns::Count("Purchases.Buy");
      const int64_t until = (GameUtilities::Now() + left).Unix();
      MergeElsewhere(game, "GameOtherStringData",
                     {{"Till", Concat(R"({"pass.cafe":{"by":"elsewhere","until":)", until, "}}")}});
      game.Tap("activate");
      game.Tap("buyCafe");
      game.UntilPopup("ShopPurchaseFailedPopUp");
      game.Advance(1);
      game.Tap("ShopPurchaseFailedPopUp/yes");
      game.Advance(1);
      return StandIns::Count("Purchases.Buy") > sold;
    };
    EXPECT_FALSE(isSold(TimeSpan::FromMinutes(2)));
    EXPECT_TRUE(isSold(TimeSpan::FromDays(5))) << "its clock was ahead";
  });
}

// Two VIP passes at once would pay no more than one.
TEST(TwoDevices, OfTheVipPassesNoneIsSoldWhileTheOtherPaysForOne) {
  PlaySignedIn([](Game& game) {
    game.Open("VIPOfferNewPopupController");
    game.Advance(1);
    game.Tap("tab2");
    game.Tap("buy2");
    game.Until("the store asks", [&] { return game.Find("yes"); });
    const std::string till = SharedCloud::Progress("1", "GameOtherStringData")["Till"].Text();
    game.Tap("no");
    game.UntilPopup("ShopPurchaseFailedPopUp");
    game.Advance(1);
    game.Tap("ShopPurchaseFailedPopUp/yes");
    game.Advance(1);
    MergeElsewhere(game, "GameOtherStringData", {{"Till", Strings::Replace(till, Installation::Name(), "elsewhere")}});
    game.Tap("tab3");
    game.Tap("buy3");
    game.UntilPopup("ShopPurchaseFailedPopUp");
    EXPECT_EQ(StandIns::Count("Purchases.Buy"), 1);
  });
}

TEST(TwoDevices, NoAdsOfferEndsAfterAPurchaseOnAnotherDevice) {
  for (const bool isHeardBefore : {false, true}) {
    PlaySignedIn([&](Game& game) {
      game.Open("Shop_PopUp");
      game.Advance(1);
      StandIns::AnswerAlways("Purchases.Buy", "buy");
      EXPECT_TRUE(game.Find("noAds/buy"));
      if (!isHeardBefore) game.Tap("noAds/buy");
      DocumentClient& other = CloudServices::Current().OtherClient(std::nullopt);
      const DocumentRef record = other.At("FBLeaderBoardNew/LeaderBoard/LBData/1");
      record.Merge({{"IsNoADPurchase", true}}).Then(Forever(), [](CloudResult) {});
      if (!isHeardBefore) game.UntilShows("Already purchased!");
      game.Until("the card goes", [&] { return !game.Find("noAds/buy"); }, 5);
      EXPECT_EQ(StandIns::Count("Purchases.Buy"), 0);
    });
  }
}

TEST(OneDevice, WhoAllowsRemindersIsPaidAlsoIfHePressesOnWhileTheCloudIsSlow) {
  PlaySignedIn([](Game& game) {
    const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
    game.Cloud().SetDelay(20);
    game.Open("NotificationAllowPopup");
    const Vec2 close = game.Reach("NotificationAllowPopup/close");
    StandIns::AnswerNext("Permissions.Request", "allow");
    game.Tap("NotificationAllowPopup/allow");
    game.Advance(0.1);
    game.Back();
    game.TapAt(close);
    game.Advance(0.5);
    game.TapAt(close);
    game.Back();
    game.UntilPopup("RibbonRewardScreen");
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin),
              coins + Prizes::CoinsIn("templates/Popups/NotificationAllowPopup.json"));
  });
}

TEST(TwoDevices, APurchaseThatTheStoreOffersOnBothIsPaidOnce) {
  for (const bool isHeardOf : {true, false}) {
    const SharedCloud cloud;
    const auto owner = [] { return SignedIn(Player().Level(12).With("NotificationAllowedLevel", 99)); };
    const DataFolder phone = owner().Coins(1000), tablet = owner().Coins(0).With("IsCloudCopyUnread", 1);
    const auto coins = [] { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); };
    Play(cloud.On("phone", phone), [&](Game& game) {
      GameSteps::GoHome(game);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(1);
    });
    Play(cloud.On("tablet", tablet), [&](Game& game) {
      GameSteps::GoHome(game);
      game.Until("he has his coins there", [&] { return coins() == 1000; });
      game.Advance(5);
    });
    const auto paid = [] { return 1000 + Prizes::CoinsOfProduct("coins.1"); };
    Play(cloud.On("phone", phone), [&](Game& game) {
      GameSteps::GoHome(game);
      StandIns::AnswerNext("Purchases.Buy", "buy");
      Purchases::Current().Buy("coins.1");
      game.Until("it is paid", [&] { return coins() == paid(); });
      game.Advance(10);
    });
    const auto orders = [](const DataFolder& data) { return data.Path() / "device" / "orders.json"; };
    std::filesystem::create_directories(orders(tablet).parent_path());
    std::ofstream(orders(tablet)) << Strings::Replace(*ReadWholeFile(orders(phone)), "\"open\": false",
                                                      "\"open\": true");
    Play(cloud.On("tablet", tablet), [&](Game& game) {
      if (!isHeardOf) game.SetOnline(false);
      GameSteps::GoHome(game);
      game.Until("it is settled", [] { return Purchases::Current().OpenPurchases().empty(); }, 30);
      EXPECT_EQ(coins(), paid());
      game.SetOnline(true);
      game.Advance(15);
      EXPECT_EQ(coins(), paid()) << (isHeardOf ? "heard of it before" : "heard of it after");
    });
  }
}

TEST(TwoDevices, AnOpenHarvestSellsNoMoreWhatTheOtherHasBought) {
  PlaySignedIn([](Game& game) {
    game.Prefs().Set(DBKeys::HarvestActiveCellID, 3);
    game.Open("BoosterHarvestPopUp");
    game.Tap("coinTab");
    DocumentClient& other = CloudServices::Current().OtherClient(std::nullopt);
    other.At("FBLeaderBoardNew/LeaderBoard/LBData/1")
        .Merge({{"BoosterDishHarvestPurchaseDate", game.Prefs().GetText(DBKeys::HarvestEndDate)},
                {"BoosterHarvestActiveCellID", 3}})
        .Then(Forever(), [](CloudResult) {});
    game.Until("it is sold no more", [&] { return !game.Find("coinBuy"); }, 3);
    EXPECT_TRUE(HarvestTrack::IsBought(BoosterHarvestType::CoinHarvest));
    game.Advance(2);
    game.Tap("premiumTab");
    game.Until("the other track is", [&] { return game.Find("premiumBuy"); }, 3);
  });
}

TEST(TwoDevices, TheCoinsForAllowingRemindersAreNotPromisedOnceTheOtherHasThem) {
  for (const bool isHeardBefore : {false, true}) {
    PlaySignedIn([&](Game& game) {
      game.Open("NotificationAllowPopup");
      EXPECT_TRUE(game.Find("reward"));
      MergeElsewhere(game, "GameOtherIntData", {{"GameOtherIntDataPrefixGetNotificationRewardKey", 1}});
      if (isHeardBefore) {
        PlayElsewhere(0);
        game.Until("he is told", [&] { return !game.Find("reward"); }, 60);
      }
      const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
      StandIns::AnswerNext("Permissions.Request", "allow");
      game.Tap("allow");
      game.Until("it closes", [&] { return !game.IsPopupOpen("NotificationAllowPopup"); }, 6);
      EXPECT_FALSE(game.Shows("Your reward!"));
      EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), coins);
    });
  }
}

TEST(TwoDevices, ReminderGiftIsOfferedOnOnlyOneDevice) {
  const SharedCloud cloud;
  PlayOptions devices[] = {cloud.On("phone", SignedIn(Player().Level(6).Coins(0))),
                           cloud.On("tablet", SignedIn(Player().Level(6).Coins(0)))};
  for (PlayOptions& device : devices) {
    device.device.systemText = "Android OS 12 / API-31";
    Play(device, [](Game& game) {
      GameSteps::GoHome(game);
      game.Advance(5);
    });
    device.after = 25 * 3600;
    device.adjust = [share = device.adjust](::Setup& setup) {
      share(setup);
      setup.services.openedByNotification = 1;
    };
  }
  Play(devices[0], [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup("FreeCoinFromNotification");
    game.Advance(1);
    game.Tap("FreeCoinFromNotification/claim");
    game.Advance(8);
  });
  Play(devices[1], [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(8);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), Prizes::CoinsIn("templates/Popups/FreeCoinFromNotification.json"));
    EXPECT_FALSE(game.IsPopupOpen("FreeCoinFromNotification"));
  });
}

}  // namespace
