#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/leave/WonElsewhere.h"
#include "game/level/lives/LifeManager.h"
#include "game/minigames/shared/TileGames.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "tests/game/services/accounts/OtherDevice.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/SignIn.h"

namespace {

TEST(TwoDevices, ABoardWhoseLevelTheOtherHasWonMeanwhileEndsAndHasCostNothing) {
  const auto runOutOfMoves = [](Game& /*game*/) {
    Match3LimitsDataManager::Instance->SetMovesLeft(0);
    Match3GameplayStateManager::Instance->FailLevel();
  };
  const struct {
    const char* what;
    std::function<void(Game&)> playOn;
    float delay = 0.2f;
    bool isOffered = false;
    // His paid moves have been of use.
    bool hasUsedMoves = false;
    bool liesOffered = false;
    double within = 60;
  } cases[] = {
      {.what = "in the middle of it", .playOn = [](Game& /*game*/) {}, .within = 4},
      {.what = "out of a tunnel",
       .playOn =
           [](Game& game) {
             game.SetOnline(false);
             game.Advance(20);
             EXPECT_FALSE(game.IsPopupOpen("ConfirmationPopUp"));
             game.SetOnline(true);
           },
       .within = 4},
      {"back after some minutes", [](Game& game) { game.Background(200); }},
      {"back before the network",
       [](Game& game) {
         game.SetOnline(false);
         game.Background(200);
         game.Advance(3);
         game.SetOnline(true);
       }},
      {"out of moves", runOutOfMoves},
      {"out of moves, with a slow cloud", runOutOfMoves, 5, true},
      {"lying open with more moves on offer", [](Game& /*game*/) {}, 0.2f, true, false, true},
      {"leaving", [](Game& game) { game.Back(); }},
      {"winning it here too", [](Game& game) { AutoPlay::Win(game); }, 0.2f, false, true},
  };
  for (const auto& each : cases) {
    const SharedCloud cloud;
    const DataFolder player = Player().Level(12).Coins(2000).With("NotificationAllowedLevel", 99);
    Play(cloud.On("tablet", player), [&](Game& game) {
      Manor::GoHome(game);
      SignIn::As(game);
      game.Prefs().Set("CurrentWinStreak", 4);
      game.Advance(7);
      const int coins = game.Prefs().GetInt("CoinsStorage");
      const int stars = game.Prefs().GetInt("StarStorage");
      const int keys = game.Prefs().GetInt(DBKeys::SeasonPassCollectedKeysCount);
      Manor::EnterLevel(game, 12);
      AutoPlay::PlayLevel(game, AutoPlay::Skill::SemiPro, [] { return true; });
      // Moves that he has paid for and not used yet.
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -900);
      UnusedPayment::NoteCoins(900, "Extra moves");
      if (each.liesOffered) {
        runOutOfMoves(game);
        game.UntilPopup("OutOfMovePopUp");
        game.Advance(1);
      }
      WinElsewhere();
      game.Cloud().SetDelay(each.delay);
      each.playOn(game);
      bool isOffered = false;
      const auto isTold = [&] {
        isOffered = isOffered || game.IsPopupOpen("OutOfMovePopUp");
        EXPECT_FALSE(game.IsPopupOpen("LevelSuccessPopup")) << each.what;
        return game.IsPopupOpen("ConfirmationPopUp");
      };
      game.Until(each.what, isTold, each.within);
      EXPECT_EQ(isOffered, each.isOffered) << each.what;
      game.Cloud().SetDelay(0.2f);
      game.Advance(1);
      game.Tap("ConfirmationPopUp/yes");
      OpenAt(game, 13);
      EXPECT_EQ(game.Prefs().GetInt("Level"), 13) << each.what;
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), coins + 50 - (each.hasUsedMoves ? 900 : 0)) << each.what;
      EXPECT_EQ(game.Prefs().GetInt("StarStorage"), stars) << each.what;
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::SeasonPassCollectedKeysCount), keys) << each.what;
      EXPECT_EQ(game.Prefs().GetInt("CurrentWinStreak"), 4) << each.what;
      EXPECT_EQ(LifeManager::Instance->GetLife(), 5) << each.what;
    });
  }
}

TEST(TwoDevices, WhoBeginsALevelThatTheOtherHasJustWonIsToldAtOnce) {
  const SharedCloud cloud;
  Play(cloud.On("tablet", Player().Level(12).With("NotificationAllowedLevel", 99)), [&](Game& game) {
    Manor::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    game.Tap("bottom/play");
    game.UntilPopup("LevelEnterPopup");
    game.Advance(1);
    WinElsewhere();
    game.Tap("LevelEnterPopup/play");
    game.UntilPopup("ConfirmationPopUp");
    game.Advance(1);
    game.Tap("ConfirmationPopUp/yes");
    OpenAt(game, 13);
    EXPECT_EQ(LifeManager::Instance->GetLife(), 5);
  });
}

TEST(TwoDevices, WhoGivesUpALevelBeforeHeHearsThatTheOtherHasWonItKeepsHisLife) {
  for (const bool hasWon : {true, false}) {
    const SharedCloud cloud;
    Play(cloud.On("tablet", Player().Level(12).With("NotificationAllowedLevel", 99)), [&](Game& game) {
      Manor::GoHome(game);
      SignIn::As(game);
      game.Advance(7);
      Manor::EnterLevel(game, 12);
      AutoPlay::PlayLevel(game, AutoPlay::Skill::SemiPro, [] { return true; });
      game.Cloud().SetDelay(2);
      if (hasWon) WinElsewhere();
      game.Advance(0.1);
      LevelExit::GiveUp();
      EXPECT_EQ(LifeManager::Instance->GetLife(), 4);
      game.Advance(30);
      EXPECT_EQ(game.Prefs().GetInt("Level"), hasWon ? 13 : 12);
      EXPECT_EQ(LifeManager::Instance->GetLife(), hasWon ? 5 : 4);
    });
  }
}

TEST(TwoDevices, ABoardThatWasClosedIsNotLostIfTheOtherHasWonItsLevel) {
  for (const bool hasWon : {true, false}) {
    const SharedCloud cloud;
    const PlayOptions tablet = cloud.On("tablet", Player().Level(12).With("NotificationAllowedLevel", 99));
    Play(tablet, [&](Game& game) {
      Manor::GoHome(game);
      SignIn::As(game);
      game.Prefs().Set("CurrentWinStreak", 4);
      game.Advance(7);
      Manor::EnterLevel(game, 12);
      AutoPlay::PlayLevel(game, AutoPlay::Skill::SemiPro, [] { return true; });
      if (hasWon) WinElsewhere();
      game.Advance(0.1);
      game.Kill();
    });
    Play(tablet, [&](Game& game) {
      OpenAt(game, hasWon ? 13 : 12);
      EXPECT_EQ(game.Prefs().GetInt("CurrentWinStreak"), hasWon ? 4 : 0);
      EXPECT_EQ(LifeManager::Instance->GetLife(), hasWon ? 5 : 4);
    });
  }
}

TEST(TwoDevices, WhoComesBackToHisBoardPaysWithWhatTheOtherHasLeftHim) {
  const auto coins = [] { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); };
  const auto mallets = [] { return DataStoreManager::GetAmount(Match3BoosterType::Mallet); };
  const SharedCloud cloud;
  const DataFolder player =
      Player().Level(12).Coins(6000).With("NotificationAllowedLevel", 99).With(DBKeys::MalletBoosterStorage, 9);
  Play(cloud.On("tablet", player), [&](Game& game) {
    Manor::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    Manor::EnterLevel(game, 12);
    AutoPlay::PlayLevel(game, AutoPlay::Skill::SemiPro, [] { return true; });
    Match3LimitsDataManager::Instance->SetMovesLeft(0);
    Match3GameplayStateManager::Instance->FailLevel();
    game.UntilPopup("OutOfMovePopUp");
    game.Advance(3);
    int coinsLeft = coins();
    int malletsLeft = mallets();
    const auto earn = [&] {
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 70);
      coinsLeft += 70;
    };
    const auto comeBack = [&](const char* what) {
      coinsLeft -= 1500;
      malletsLeft -= 2;
      const auto isTold = [&] {
        return Strings::Replace(game.Text("OutOfMovePopUp/coins/amount"), ",", "") == Concat(coinsLeft);
      };
      game.Until(what, isTold, 15);
      EXPECT_EQ(mallets(), malletsLeft) << what;
    };

    game.Cloud().SetDelay(1);
    earn();
    game.Advance(2.5);
    PlayElsewhere(0, -1500, -2);
    game.Advance(0.1);
    WonElsewhere::Instance->Look();
    comeBack("while a save is under way");

    game.Cloud().SetDelay(0.2f);
    PlayElsewhere(0, -1500, -2);
    game.Background(200);
    comeBack("after some minutes");

    game.SetOnline(false);
    earn();
    PlayElsewhere(0, -1500, -2);
    game.Background(200);
    game.Advance(3);
    game.SetOnline(true);
    comeBack("before the network");

    LevelExit::GiveUp();
    OpenAt(game, 12);
    game.Advance(10);
    EXPECT_EQ(coins(), coinsLeft);
    EXPECT_EQ(mallets(), malletsLeft);
    EXPECT_EQ(SharedCloud::Progress("1", "GlobalData")["CoinsStorage"].Int(), coinsLeft);

    // The tile games sell for the same coins.
    TileGames::Load("Game");
    game.Until("the tile games", [] { return Scenes::Active().Name() == "Game"; });
    PlayElsewhere(0, -300);
    game.Background(200);
    game.Until("their purse", [&] { return coins() == coinsLeft - 300; });
  });
}

}  // namespace
