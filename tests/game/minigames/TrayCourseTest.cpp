#include <algorithm>

#include "engine/json/Format.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/core/services/GameDelegates.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/popups/RewardPopup.h"
#include "game/minigames/tray/popups/ShopPopup2.h"
#include "game/minigames/tray/screen/ButtonItemLockManager.h"
#include "game/minigames/tray/screen/GameDataManager.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "tests/driver/Prizes.h"
#include "tests/game/minigames/TrayStage.h"
#include "tests/game/services/monetisation/AdPlay.h"

namespace TrayStage {
namespace {

void FollowTheLesson(Game& game, int level) {
  const Ref<ItemTile> free = Level().BoardTiles()[level == 1 ? 0 : Level().BoardTiles().size() - 1];
  TrayPlay::Tap(game, *free);
  EXPECT_EQ(Tray(), "");
  if (level != 1) return game.Tap(level == 3 ? "suggest" : "shuffle");

  EXPECT_EQ(Board().substr(12), std::string(3, Board().back()));
  for (int i = 0; i < 3; ++i) {
    const ItemTile& next = *Level().listItemTile_Tutorials.front();
    EXPECT_EQ(next.floorIndex, 1);
    EXPECT_NEAR(Scenes::Find("HandGuide(Clone)")->Position().x, next.Object().Position().x, 0.01);
    TrayPlay::Tap(game, next);
  }
}

TEST(TrayCourse, TenLevelsByTapsFromTheChoiceToHome) {
  Play({.data = Player().Level(11).Coins(0)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Open("Game");
    game.Tap("trayGame/play");
    for (int level = 1; level <= 10; ++level) {
      SCOPED_TRACE(level);
      TrayPlay::UntilPlaying(game);
      EXPECT_EQ(game.Text("level/time"), Concat("Level ", level));
      if (level == 1 || level == 3 || level == 4) FollowTheLesson(game, level);
      if (level == 2) {
        game.Tap("suggest");
        game.UntilShows("Unlocks at level 3");
      }
      game.Advance(1);
      ASSERT_TRUE(TrayPlay::PlaySolution(game));
      game.Tap(level < 10 ? "WinPopup2/next" : "WinPopup2/home");
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::TileMatchLevel), level + 1);
    }
    game.UntilScene("MainScene");
    EXPECT_EQ(Coins(game), 177);
  });
}

TEST(TrayCourse, TheUndoLessonWaitsForATileAndALeftLessonBlocksNothing) {
  Play({.data = Player().With("tut_2", 0)}, [](Game& game) {
    TrayPlay::Start(game, 2);
    TrayPlay::PlaySolution(game, 1);
    EXPECT_TRUE(game.Find("lesson2"));
    game.Tap("undo");
    EXPECT_TRUE(!game.Find("lesson2") && Config::GetTut_2_Finished());
    TrayPlay::Start(game, 3);
    TrayPlay::Start(game, 6);
    EXPECT_TRUE(TrayPlay::PlaySolution(game, 2));
  });
}

TEST(TrayCourse, ThePauseHoldsTheTilesAndRestarts) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "AAABBB");
    Tap(game, "A");
    game.Tap("pause");
    Level().BoardTiles().front()->SetTouchItemTile();
    EXPECT_EQ(Tray(), "A");
    game.Tap("howTo");
    game.Tap("InfoPanel/close");
    game.Tap("PausePopup2/continue");
    Tap(game, "B");
    EXPECT_EQ(Tray(), "AB");
    game.Back();
    game.Tap("PausePopup2/restart");
    TrayPlay::UntilPlaying(game);
    EXPECT_EQ(Board().size(), 6u);
  });
}

TEST(TrayCourse, ALevelThatIsLeftFadesOutAndEndsNoMore) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "AAA");
    Tap(game, "AA");
    Tap(game, "A", 0.7);
    game.Back();
    EXPECT_FALSE(game.Find("PausePopup2")) << "a way home that would lose the win";
    GamePlayManager::instance->SetReplayGame();
    game.Step(4);
    const float darkness = Scenes::Find("veil")->Get<Image>()->Alpha();
    EXPECT_TRUE(darkness > 0 && darkness < 1) << darkness;
    game.Back();
    TileGames::GoHome();
    TrayPlay::UntilPlaying(game);
    EXPECT_EQ(GamePlayManager::instance->level, kLevel + 1) << "the win has counted";
    EXPECT_FALSE(Scenes::Find("veil"));
    EXPECT_EQ(Clock::Scale(), 1);
  });
}

TEST(TrayCourse, AWinCountsThoughThePhoneClosesTheGameBeforeItsShow) {
  const PlayOptions options{.data = Player().Coins(0)};
  Play(options, [](Game& game) {
    Start(game, "AAA");
    Tap(game, "AAA", 0);
    game.Advance(0.4);
    EXPECT_FALSE(game.Find("WinPopup2"));
    game.Kill();
  });
  Play(options, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::TileMatchLevel), kLevel + 1);
    EXPECT_EQ(Coins(game), 15);
  });
}

TEST(TrayCourse, TheBackKeyLeavesALevelThatHasEnded) {
  for (const bool isWon : {true, false}) {
    Play({.data = Player()}, [isWon](Game& game) {
      Start(game, "AAA");
      isWon ? Level().SetGameWin() : Level().SetGameOver();
      game.Back();
      EXPECT_EQ(game.Find("levelFailed") != nullptr, !isWon);
      game.Back();
      game.UntilScene("PreLoader");
    });
  }
}

TEST(TrayCourse, APackIsGrantedOnceAndOnceMoreForAnAd) {
  Play({.data = Player().Coins(0)}, [](Game& game) {
    Start(game, "AAA");
    GamePlayManager::instance->OpenShopPopup();
    Scenes::FindOne<ShopPopup2>()->BuyPackSuccess(
        {{{Config::SHOPITEM::COIN, 7}, {Config::SHOPITEM::UNDO, 2}, {Config::SHOPITEM::Energy, 1}}});
    game.Advance(1);
    for (int reports = 0; reports < 2; ++reports) Scenes::FindOne<RewardPopup>()->WatchAds_Finished();
    EXPECT_EQ(Coins(game), 14);
    EXPECT_EQ(game.Text("undo/stock"), "7");
    Tap(game, "A");
    EXPECT_EQ(Tray(), "A");
  });
}

TEST(TrayCourse, TheSpareHandsAndTheFlightBackToTheBoardWork) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "AAB", "ABB");
    ItemTile& top = *Level().BoardTiles().back();
    top.SetItemTile_Undo();
    game.Advance(0.6);
    EXPECT_TRUE(top.IsOnFloor() && top.GetTouch_Avaiable());
    EXPECT_FALSE(Level().BoardTiles()[2]->GetTouch_Avaiable());

    GamePlayManager& screen = *GamePlayManager::instance;
    screen.SetSlotBGPos();
    for (const bool isFirstTime : {true, false}) {
      screen.ShowTut_NextLevel({1, 2, 0});
      EXPECT_EQ(Scenes::Find("HandGuide(Clone)") != nullptr, isFirstTime);
      screen.HideTut_HandGuide();
      game.Step();
    }
    Level().ShowTut1_HandGuild_First();
    EXPECT_EQ(Scenes::Find("HandGuide(Clone)")->LocalPosition(), Vec3(1.2f, 1.2f, 0));
    game.Find("undo")->Get<ButtonItemLockManager>()->ShowAddIcon();
    EXPECT_FALSE(game.Find("undo/stock"));
  });
}

TEST(TrayCourse, TheOffersAdGivesABoosterAndPlayGoesOn) {
  Play({.data = Player().Level(11).WithAds().With("SHUFFLE", 0)}, [](Game& game) {
    AdPlay::GoHome(game);
    Start(game, "AAABBB");
    game.Tap("shuffle");
    game.Advance(2);
    game.Tap("offer/video");
    game.Until("play goes on", &Config::IsPlaying);
    EXPECT_EQ(game.Text("shuffle/stock"), "1");
  });
}

TEST(TrayCourse, TheCounterOnlyRises) {
  Play({.data = Player()}, [](Game& game) {
    for (const auto& [stored, played, after] : {std::tuple{50, 50, 51}, {1000, 1000, 1001}, {1500, 1000, 1500}}) {
      TrayPlay::Start(game, stored);
      EXPECT_EQ(GamePlayManager::instance->level, played);
      GamePlayManager::instance->SetGameWin();
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::TileMatchLevel), after);
    }
  });
}

TEST(TrayCourse, AWinPaysAtOnceTheAdPaysAgainAndTheSceneChangesOnce) {
  Play({.data = Player().Level(11).Coins(0).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    TrayPlay::Start(game, 5);
    int starts = 0;
    GameDelegates::_tileMatchLevelStart.Add(&Scenes::Kept(), [&](int) { ++starts; });
    GamePlayManager::instance->SetGameWin();
    GamePlayManager::instance->SetGameWin();
    EXPECT_EQ(Coins(game), 15);
    game.Step();
    // This tap comes as soon as the page opens, and was meant for a tile. It must not press the page's button.
    game.TapAt(game.PointOf("next"));
    game.Advance(2);
    game.Tap("double");
    game.UntilShows("30");
    EXPECT_FALSE(game.Find("double"));
    game.Tap("next");
    game.Advance(5);
    EXPECT_EQ(starts, 1);
    EXPECT_EQ(game.Text("coins/amount"), "30");
  });
}

TEST(TrayCourse, AReviveCostsItsPriceAndPutsTheTrayBack) {
  Play({.data = Player().Coins(9)}, [](Game& game) {
    Start(game, "ABCDEFGHIJKLMNOP", "QR");
    Tap(game, "P");
    game.Tap("undo");
    Tap(game, "QABCDEF");
    Tap(game, "G");
    game.Tap("revive");
    game.Tap("coinShop/close");
    EXPECT_TRUE(game.Find("outofBox") && Coins(game) == 9);

    const int price = GameDataManager::Instance->SlotClearUsingCoinValue();
    int spent = 0;
    GameDelegates::onCoinsUsedInGame.Add(Forever(), [&](int coins) { spent += coins; });
    game.Prefs().Set(DBKeys::CoinStorage, price);
    game.Tap("revive");
    game.Advance(1);
    EXPECT_TRUE(Config::IsPlaying() && Coins(game) == 0);
    EXPECT_EQ(spent, price);
    EXPECT_EQ(Tray() + "|" + Held(), "|P");
    std::string board = Board();
    std::ranges::sort(board);
    EXPECT_EQ(board, "ABCDEFGHIJKLMNOQR");
    int moved = 0, covered = 0;
    std::string free;
    for (const Ref<ItemTile>& tile : Level().BoardTiles()) {
      if (tile->GetTouch_Avaiable()) free = Letter(*tile);
      EXPECT_EQ(tile->Object().LocalPosition(), tile->BoardPlace());
      moved += Letter(*tile) != 'A' + tile->indexOnMap - 1;
      covered += !tile->GetTouch_Avaiable();
    }
    EXPECT_GT(moved, 8);
    EXPECT_EQ(covered, 2);
    Tap(game, free);
  });
}

TEST(TrayCourse, ATileThatLosesBehindThePauseLeavesOnlyTheRevive) {
  Play({.data = Player().Level(11).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    Start(game, "ABCDEFGHI");
    Tap(game, "ABCDEF");
    Tap(game, "G", 0);
    game.Back();
    game.Advance(2);
    EXPECT_FALSE(game.Find("PausePopup2"));
    game.SetOnline(false);
    game.Tap("outofBox/video");
    game.Tap("offline/close");
    EXPECT_EQ(AdPlay::Calls("Ads.Show"), 0);
    game.SetOnline(true);
    game.Tap("outofBox/video");
    game.Until("the tray is empty", [] { return Tray().empty() && Config::IsPlaying(); });
  });
}

TEST(TrayCourse, ABoughtBoosterIsOwnedWithThePaymentAndPlayGoesOn) {
  Play({.data = Player().With("SHUFFLE", 0)}, [](Game& game) {
    Start(game, "AAABBB");
    const int price = GameDataManager::Instance->BoosterPurchaseValue();
    int spent = 0;
    GameDelegates::onCoinsUsedInGame.Add(Forever(), [&](int coins) { spent += coins; });
    game.Prefs().Set(DBKeys::CoinStorage, price + 10);
    BoughtItems::Note({{RewardableItemEnum::Coin, price + 10}});
    game.Tap("shuffle");
    game.Tap("offer/pay");
    game.TapAt(game.PointOf("offer/pay"));
    game.Back();
    EXPECT_EQ(Coins(game), 10);
    EXPECT_EQ(spent, price);
    EXPECT_EQ(Config::GetCount_ItemHelp(ITEMHELP_TYPE::SHUFFLE), 1);
    EXPECT_EQ(BoughtItems::Unsaved().at("SHUFFLE"), 1) << "for bought coins";
    EXPECT_EQ(Config::gameState, Config::GAME_STATE::SHOP);
    game.Tap("collect");
    game.Until("play goes on", &Config::IsPlaying);
    EXPECT_EQ(game.Text("shuffle/stock"), "1");
    const Vec2 button = game.PointOf("shuffle");
    game.TapAt(button);
    game.TapAt(button);
    game.Advance(0.3);
    EXPECT_TRUE(Config::IsPlaying()) << "the second tap of a double tap opened the offer";
    game.Tap("shuffle");
    game.Tap("offer/close");
    EXPECT_TRUE(Config::IsPlaying());
  });
}

TEST(TrayCourse, TheShopSellsTheMainGamesCoins) {
  Play({.data = Player().Level(11).Coins(0)}, [](Game& game) {
    GameSteps::GoHome(game);
    TrayPlay::Start(game, 12);
    StandIns::AnswerAlways("Purchases.Buy", "buy");
    game.Tap("coins");
    game.Tap("coins1/buy");
    game.Until("the coins are there", [&] { return Coins(game) == Prizes::CoinsOfProduct("coins.1"); });
    game.Tap("done");
    game.Advance(4);
    game.Tap("coinShop/close");
    EXPECT_EQ(game.Text("coins/amount"), Format("{0:n0}", Coins(game)));
    EXPECT_TRUE(TrayPlay::PlaySolution(game, 3));
  });
}

}  // namespace
}  // namespace TrayStage
