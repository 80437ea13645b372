#include <gtest/gtest.h>

#include "engine/device/StandIns.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "game/board/core/state/LevelSceneStartAnimationPlayerSystem.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/CutscenePort.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "game/services/monetisation/boosters/BoosterRecommendationMainPopup.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/services/monetisation/vip/SingleVipRecord.h"
#include "game/services/monetisation/vip/VIPOfferData.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/services/monetisation/vip/VIPOfferUIPanel.h"
#include "game/services/shelf/BoosterObject.h"
#include "game/services/shelf/BoosterSlotHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Play.h"
#include "tests/driver/Player.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/Game.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/Story.h"

namespace {

constexpr double kOfferDay = 24 * 3600;

int Coins() { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); }

void PayWith(Game& game, const std::string& button, const char* answer = "buy") {
  StandIns::AnswerNext("Purchases.Buy", answer);
  game.Tap(button);
  game.Advance(0.3);
  EXPECT_FALSE(game.IsPopupOpen("ShopLoadingPopUp")) << button;
}

TEST(ShopVip, TheSingleOfferPaysItsDayOnceAsALevelOpensAndEnds) {
  const DataFolder data = Player().Level(12).Coins(0);
  Play({.data = data}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Open("VipOfferPopupController");
    PayWith(game, "inner/buy");
  });
  // For each start: how many days after the previous one, the player's coins after it, and whether the pass still runs.
  const std::tuple<int, int, bool> starts[] = {{1, 6200, true}, {0, 6200, true}, {14, 6200, false}};
  for (const auto& start : starts) {
    Play({.data = data, .after = std::get<0>(start) * kOfferDay}, [&](Game& game) {
      GameSteps::GoHome(game);
      GameSteps::EnterLevel(game, 12);
      game.Advance(3);
      EXPECT_EQ(Coins(), std::get<1>(start));
      EXPECT_EQ(SPrefs::GetBool(DBKeys::IsVIP), std::get<2>(start));
      if (std::get<0>(start) == 1) game.Tap("RibbonRewardScreen/done");
      LevelRoad::UntilPlaying(game);
      game.Kill();
    });
  }
}

TEST(ShopVip, TheSingleOfferPaysItsDaysAtHomeOnceAllLevelsAreWon) {
  Play({.data = Player().Level(LevelBeyondTheLast()).Coins(0)}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Open("VipOfferPopupController");
    PayWith(game, "inner/buy");
    game.Tap("Cart/done");
    game.Advance(3);
    for (const int coins : {6200, 6300}) {
      game.Background(kOfferDay);
      game.UntilPopup("RibbonRewardScreen");
      EXPECT_EQ(Coins(), coins);
      game.Tap("RibbonRewardScreen/done");
      game.Advance(3);
    }
  });
}

TEST(ShopVip, TheDaysRewardStaysUntilItIsTakenAndOffersWait) {
  const DataFolder data = Player().Level(29).Coins(0);
  Play({.data = data}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Tap("hud/vip");
    PayWith(game, "buy3");
    game.Advance(4);
  });
  Play({.data = data, .after = kOfferDay}, [](Game& game) {
    GameSteps::GoHome(game);
    PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(
        Forever(), [] { PopUpAutoOpenManager::Instance->InsertInQueue({"HintPiggyBankPopUp"}); });
    game.Advance(4);
    game.Tap("RibbonRewardScreen/done");
    game.UntilPopup("HintPiggyBankPopUp");
    // If the game is never closed, the next day's reward comes when the player returns to it.
    PopupManager::Instance->HideActivePopup();
    game.Advance(2);
    game.Background(kOfferDay);
    game.UntilPopup("RibbonRewardScreen");
  });
}

TEST(ShopVip, TheDaysRewardWaitsForASceneThatWasCutOff) {
  const DataFolder data = Player().Level(12);
  Play({.data = data}, [](Game& game) {
    Story::StartAt(15);
    LevelRoad::GoHome(game);
    VIPOfferManager::Instance->DeliverPass("vip.2", {});
    game.Tap("RibbonRewardChestScreen/done");
    Story::PayNext(game);
    game.Kill();
  });
  Play({.data = data, .after = kOfferDay}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(2);
    EXPECT_TRUE(CutscenePort::Get().IsAnyCutsceneRunning());
    EXPECT_FALSE(game.IsPopupOpen("RibbonRewardScreen"));
    constexpr int kFramesUntilTheDoor = 20;
    for (int still = 0; still < kFramesUntilTheDoor; ++still) {
      if (Cutscenes::IsRunning()) still = 0;
      Cutscenes::Watch(game, {.skips = true});
      game.Step();
    }
    // The reward must not come in a level either, if the player enters one right after the scene.
    game.Open("LevelEnterPopup");
    game.Tap("LevelEnterPopup/play");
    LevelRoad::UntilPlaying(game);
    game.Advance(2);
    EXPECT_FALSE(game.IsPopupOpen("RibbonRewardScreen"));
    Scenes::Load("MainScene");
    game.UntilPopup("RibbonRewardScreen");
  });
}

TEST(ShopVip, AnOpenOfferSellsNoMoreOnceAnotherDeviceHasBoughtAPass) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Open("VIPOfferNewPopupController");
    game.Advance(1);
    EXPECT_TRUE(game.Find("buy3"));
    const std::string day = Vip::DateText(Clock::Utc());
    SPrefs::SetString(DBKeys::vipOfferPlayerDataKeyNew,
                      Concat(R"({"OfferType":"Weekly","VIPOfferPurchaseDay":")", day,
                             R"(","lastDailyRewardCollectedDayTime":")", day, R"("})"));
    GameDelegates::RaiseOnDataSync();
    game.Advance(1);
    EXPECT_FALSE(game.Find("buy2") || game.Find("buy3"));
    EXPECT_TRUE(game.Shows("Weekly Offer"));
  });
}

TEST(ShopVip, TheLevelsStartStepSellsAPassAndPaysItsDay) {
  Play({.data = Player().Level(12).Coins(0)}, [](Game& game) {
    LevelRoad::GoHome(game);
    GameSteps::EnterLevel(game, 12);
    LevelRoad::UntilPlaying(game);
    int ended = 0;
    const Callback<> count(Forever(), [&] { ++ended; });
    VIPOfferManager::Instance->SetVIPOfferData(VipOfferType::Weekly);
    EXPECT_FALSE(LevelSceneStartAnimationPlayerSystem::instance->CanPlayAnimations());
    VIPOfferUIPanel::Instance->OnOpenPopUp(count);
    PayWith(game, "VipPanel/buy", "decline");
    game.UntilShows("Purchase failed");
    PayWith(game, "VipPanel/buy", "cancel");
    game.UntilShows("nothing was charged");
    EXPECT_EQ(Coins(), 0);
    PayWith(game, "VipPanel/buy");
    game.Tap("Cart/done");
    game.Until("the panel answers", [&] { return ended == 1; });
    EXPECT_EQ(Coins(), 3600);

    game.Advance(3);
    game.SetUtc(Clock::Utc().AddDays(1));
    LevelSceneStartAnimationPlayerSystem::instance->OnPlayLevelSceneStartAnimationSystem(count);
    game.Tap("Cart/done");
    game.Until("the step answers", [&] { return ended == 2; });
    EXPECT_EQ(Coins(), 3700);
    EXPECT_FALSE(VIPOfferManager::Instance->CanCollectTodayReward());

    // As if the player had bought the pass on another device while this panel was open.
    game.Advance(3);
    VIPOfferUIPanel::Instance->OnOpenPopUp(count);
    PayWith(game, "VipPanel/buy");
    game.UntilShows("Already purchased!");
    game.Until("the panel closes", [&] { return ended == 3; });
    EXPECT_EQ(Coins(), 3700);
  });
}

TEST(ShopScreens, TheBoosterTabSellsUntilTheCoinsAreGone) {
  Play({.data = Player().Level(30).Coins(0)}, [](Game& game) {
    LevelRoad::GoHome(game);
    const BoosterInfo offer = BoosterInfoData::Get().Of(Match3BoosterType::Mallet);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 2 * offer.price);
    const int mallets = DataStoreManager::GetAmount(Match3BoosterType::Mallet);
    game.Tap("hud/shop");
    game.Tap("boostersTab");
    game.Tap("mallet/info");
    game.Advance(1);
    game.Back();
    EXPECT_FALSE(game.Find("explanation"));
    // The shop stays open after each purchase.
    game.Tap("mallet/buy");
    game.Tap("mallet/buy");
    EXPECT_EQ(Coins(), offer.price) << "a double tap buys once";
    game.Advance(1);
    game.Tap("mallet/buy");
    game.Advance(1);
    game.Tap("mallet/buy");
    game.UntilPopup("NotEnoughCoinPopUp");
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(DataStoreManager::GetAmount(Match3BoosterType::Mallet), mallets + 2 * offer.buyableAmount);
    game.TapText("OK");
    game.Advance(1);
    EXPECT_TRUE(game.Shows("$29.99")) << "all packs of coins, not only the one for him";
  });
}

TEST(ShopScreens, ABoosterIsClaimedCountedUpAndRecommended) {
  constexpr Match3BoosterType kBooster = Match3BoosterType::MultiColorBooster;
  Play({.data = Player().Level(30)}, [](Game& game) {
    LevelRoad::GoHome(game);
    PopupManager& popups = *PopupManager::Instance;
    DataStoreManager::SetAmount(kBooster, 2 - DataStoreManager::GetAmount(kBooster));
    GameObject& button = *GameObject::Spawn("shop/booster-button", popups.DefaultContainer());
    button.SetName("counted");
    button.Get<BoosterObject>()->SetType(kBooster);

    popups.Show("BoosterClaimMainPopup", {.quickParams = {Match3BoosterType(kBooster)}});
    game.Advance(1);
    game.Back();
    game.Advance(3);
    button.Get<BoosterObject>()->RefreshAfterBuy();
    game.Advance(0.12);
    for (const char* const count : {"2", "3", "4", "5", "5"}) {
      EXPECT_EQ(game.Text("counted/count"), count);
      game.Advance(0.25);
    }
    button.Destroy();

    // The player has no boosters of this kind left, but can use them for free for some time.
    DataStoreManager::SetAmount(kBooster, -DataStoreManager::GetAmount(kBooster));
    DataStoreManager::SetAmount(UnlimitedTypeEnum::MultiColorBooster, 30);
    popups.Show<BoosterRecommendationMainPopup>()->UseButtonClicked();
    game.UntilPopup("LevelEnterPopup");
  });
}

TEST(ShopShows, FramesGoRoundAndResumeWhereTheyStopped) {
  Play({.data = Player()}, [](Game& game) {
    LevelRoad::GoHome(game);
    GameObject& frames = Template::Parse("frames", R"({ "image": "", "components": { "FramesScript": {
      "ImageComponent": "#", "IsImage": true, "Speed": 0.5, "Framesss": ["piggy/1", "piggy/2", "piggy/3"] } } })")
                             ->Spawn(PopupManager::Instance->DefaultContainer());
    game.Advance(0.25);
    for (const char* const picture : {"piggy/1", "piggy/2", "piggy/3", "piggy/1"}) {
      EXPECT_EQ(frames.Get<Image>()->GetSprite(), Sprite::Named(picture)) << picture;
      game.Advance(0.5);
    }
    frames.SetActive(false);
    game.Advance(2);
    frames.SetActive(true);
    game.Advance(0.25);
    EXPECT_EQ(frames.Get<Image>()->GetSprite(), Sprite::Named("piggy/3"));
  });
}

TEST(ShopBoosters, OnlyTheFirstThreeKindsHaveALimit) {
  const BoosterSlotHandler slots;
  EXPECT_EQ(slots.Clamp(98, {ExchangeTypeEnum::Booster, 3, 5}), 99);
  EXPECT_EQ(slots.Clamp(98, {ExchangeTypeEnum::Booster, 4, 5}), 103);
  EXPECT_FALSE(slots.IsValid(1, {ExchangeTypeEnum::Booster, 1, -2}));
}

}  // namespace
