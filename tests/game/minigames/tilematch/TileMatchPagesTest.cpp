#include <string>

#include "engine/device/StandIns.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/PUType.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/minigames/kit/pages/Overlay.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/start/FloatingMessage.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"
#include "game/minigames/tilematch/pages/UIComplete.h"
#include "game/minigames/tilematch/pages/UIGame.h"
#include "game/minigames/tilematch/pages/UIGameOver.h"
#include "game/minigames/tilematch/pages/UIIAPStore.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "tests/driver/Play.h"
#include "tests/driver/Prizes.h"
#include "tests/driver/TileMatchPlayer.h"
#include "tests/game/minigames/tilematch/TileMatchStage.h"
#include "tools/driver/GameSteps.h"

namespace tilematch {

namespace {

PlayOptions WithAds() {
  PlayOptions options;
  options.data.Prepare(GameSteps::PrepareStore).With(GameSteps::kAdsKey, GameSteps::kAdsReady);
  return options;
}

void WatchAd(Game& game, const std::string& button, const std::string& answer) {
  const int shown = StandIns::Count("Ads.Show First Rewarded");
  StandIns::AnswerAlways("Ads.Show", answer);
  game.Until("an ad is ready", GameUtilities::IsRewardedVideoAdReady, 60);
  game.Tap(button);
  game.Advance(1);
  EXPECT_EQ(StandIns::Count("Ads.Show First Rewarded"), shown + 1) << button;
}

TEST(TileMatch, AdsDoubleReviveAndGiveAPowerUp) {
  Play(WithAds(), [](Game& game) {
    EnterTileMatch(game, 2);
    const int coins = Coins();
    const int reward = LevelController::Level()->coinsReward;
    ASSERT_TRUE(WinTileMatchLevel(game));
    WatchAd(game, "UIComplete/double", "close");
    EXPECT_EQ(Coins(), coins + reward);
    EXPECT_TRUE(Input::IsInteractable(*Scenes::Find("UIComplete/next")));
    game.Advance(5);
    WatchAd(game, "UIComplete/double", "earn");
    EXPECT_EQ(Coins(), coins + 2 * reward);
    AwaitBoard(game);

    GameController::LoadLevel(24);
    AwaitBoard(game);
    LoseTileMatchLevel(game);
    game.SetOnline(false);
    game.Advance(10);
    game.Tap("revive");
    game.Tap("offline/ok");
    game.SetOnline(true);
    game.Advance(10);
    WatchAd(game, "revive", "earn");
    EXPECT_EQ(DockText().size(), 4u);
    ExpectNoTileLostOrDoubled();

    PUController::ResetPowerUp(PUType::Hint);
    game.Tap("Hint");
    WatchAd(game, "purchase/watch", "earn");
    EXPECT_EQ(Stock(PUType::Hint), 1) << "before the claim screen closes";
    game.Tap("tapToClaim");
    game.Advance(2);
    game.Tap("shop");
    WatchAd(game, "video/watch", "earn");
    EXPECT_EQ(Stock(PUType::Undo), 4);
    EXPECT_THAT(game.Prefs().GetText("TMCBB_"), testing::HasSubstr(R"("TM_Useboardfullcoinused":1)"));
  });
}

TEST(TileMatch, AStorePackIsGrantedOnce) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 7);
    // As if a sync brought coins that the player has won on another device.
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 5);
    const int coins = Coins();
    EXPECT_EQ(game.Text("UIGame/coins/amount"), Concat(coins));
    game.Tap("shop");
    for (const char* const answer : {"decline", "forge"}) {
      StandIns::AnswerNext("Purchases.Buy", answer);
      game.Tap("box/buy");
      game.Tap("ShopPurchaseFailedPopUp/yes");
      EXPECT_EQ(Stock(PUType::Undo), 3);
    }
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("box/buy");
    game.Tap("tapToClaim");
    game.Advance(4);
    EXPECT_EQ(game.Text("Undo/count"), "6");
    EXPECT_EQ(Coins(), coins + 1700);

    // This pack is paid after the player has left the game with its store. Its worth is then paid in coins.
    game.Tap("shop");
    game.Tap("hamper/buy");
    game.Until("the store asks", [&] { return game.Find("yes"); });
    GameController::ReturnToMenu();
    game.UntilScene("PreLoader");
    game.Tap("yes");
    GameSteps::PassStartScreen(game);
    game.Advance(5);
    const int worth = Prizes::CoinsOfProduct("tilematch.2");
    EXPECT_EQ(Coins(), coins + 1700 + worth);
    EXPECT_GT(worth, Prizes::CoinsOfProduct("coins.3")) << "plain coins of the same price";
  });
}

TEST(TileMatch, TheBackKeyGoesToWhatLiesInFront) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    PUController::ResetPowerUp(PUType::Undo);
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Tap("Undo");
    game.Tap("purchase/buy");
    StandIns::AnswerNext("Purchases.Buy", "decline");
    game.Tap("box/buy");
    game.UntilPopup("ShopPurchaseFailedPopUp");
    for (const char* const front : {"ShopPurchaseFailedPopUp/yes", "UIIAPStore", "purchase/buy"}) {
      game.Advance(1.5);
      EXPECT_TRUE(game.Find(front)) << front;
      game.Back();
      game.Advance(1.5);
      EXPECT_FALSE(game.Find(front)) << front;
    }

    game.Prefs().Set(DBKeys::CoinStorage, PriceOf(PUType::Undo));
    game.Tap("Undo");
    game.Tap("purchase/buy");
    game.Back();
    game.Back();
    game.Advance(2);
    EXPECT_FALSE(game.Find("claimScreen"));

    game.Back();
    EXPECT_TRUE(GameController::IsGameActive()) << "a running board is left by its button alone";
    const int reward = LevelController::Level()->coinsReward;
    ASSERT_TRUE(WinTileMatchLevel(game));
    game.Back();
    game.Back();
    game.UntilScene("PreLoader");
    EXPECT_EQ(Coins(), reward);
  });
}

TEST(TileMatch, TheDevelopersOverlayChangesAndPlaysLevels) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    UIGame& page = UIController::GetPage<UIGame>();
    page.OnLevelInputUpdatedDev("3");
    page.NextLevelDev();
    page.PrevLevelDev();
    page.PrevLevelDev();
    page.ReloadDev();
    AwaitBoard(game);
    EXPECT_TRUE(game.Shows("Level 2"));
    ExpectNoTileLostOrDoubled();
    page.CompleteDev();
    game.Until("it is won", [] { return UIController::GetPage<UIComplete>().IsOpen(); }, 60);
  });
}

TEST(TileMatch, EveryOverlayPanelCoversAndUncovers) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    for (const char* const components :
         {R"({ "FadeOverlayPanel": {} })",
          R"({ "SwapOverlayPanel": { "image": "#", "gradient": { "colors": ["#000000", "#ff0000"] } } })"}) {
      GameObject& canvas = *Scenes::Find("MainCanvas");
      GameObject& panel =
          Template::Parse("cover", Concat(R"({ "image": "", "components": )", components, " }"))->Spawn(&canvas);
      panel.SetSibling(0);
      Overlay::Initialise(*canvas.Get<UIController>());
      std::string steps;
      Overlay::Show(0.2f, {Forever(), [&] { steps += panel.IsActive() ? "covered " : "?"; }});
      game.Advance(0.3);
      Overlay::Hide(0.2f, {Forever(), [&] { steps += panel.IsActive() ? "?" : "gone"; }});
      game.Advance(0.3);
      EXPECT_EQ(steps, "covered gone") << components;
    }
  });
}

TEST(TileMatch, EachPageRunsItsOwnHideCallback) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    std::string steps;
    UIController::ShowPage<UIGameOver>();
    UIController::ShowPage<UIIAPStore>();
    UIController::HidePage<UIGameOver>({Forever(), [&] { steps += "slow "; }});
    UIController::HidePage<UIIAPStore>({Forever(), [&] { steps += "quick "; }});
    UIController::HidePage<UIComplete>({Forever(), [&] { steps += "hidden "; }});
    game.Advance(1);
    EXPECT_EQ(steps, "quick hidden slow ");
  });
}

TEST(TileMatch, TheOverlayAndTheMessageComeAndGo) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    Overlay::Show(0.2f);
    game.Advance(0.3);
    TapTile(game, *LevelController::GetClickableTiles().front());
    EXPECT_EQ(DockText(), "");
    Overlay::Hide(0.2f);
    FloatingMessage::ShowMessage("Tea time");
    game.Advance(1);
    EXPECT_TRUE(game.Shows("Tea time"));
    game.Advance(1);
    EXPECT_FALSE(game.Shows("Tea time"));
    TapTile(game, *LevelController::GetClickableTiles().front());
    EXPECT_EQ(DockText().size(), 1u);
  });
}

TEST(TileMatch, WithoutEndlessLevelsTheLastOneLeadsHomePastOneInterstitial) {
  Play(WithAds(), [](Game& game) {
    StandIns::AnswerAlways("Ads.Show", "close");
    EnterTileMatch(game, 2);
    GameController::Data().infiniteLevels = false;
    LevelController::Database().levels->levels.resize(2);
    const int coins = Coins() + LevelController::Level()->coinsReward;
    ASSERT_TRUE(WinTileMatchLevel(game));
    game.Advance(61);
    StandIns::ClearRecorded();
    game.Tap("next");
    game.Until("the page has gone", [] { return !Scenes::Find("UIComplete"); });
    EXPECT_EQ(StandIns::Count("Ads.Show"), 1);
    game.UntilScene("PreLoader");
    EXPECT_EQ(Coins(), coins);
    GameSteps::PassStartScreen(game);
    GameSteps::EnterLevel(game, 1);
    game.UntilScene("Match3Scene");
  });
}

}  // namespace

}  // namespace tilematch
