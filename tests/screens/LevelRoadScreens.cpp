/*
 * Follows a player through a level: the door with its boosters, the level itself, the offers when
 * the moves run out, and the popups for winning, leaving and lives. The helpers enter a level,
 * wait until it can be played and end its tutorials before they force an outcome. Ads, shop and
 * unlocks are replaced by doubles, which have to be there before the popup that asks for them
 * opens.
 */
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/ads/WatchAdAgainPopUp.h"
#include "game/level/extramoves/LevelScreenExtraMoveHandler.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/ports/LevelProgressPort.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/LevelRoad.h"
#include "tools/driver/Screens.h"

namespace {

constexpr int kLevel = 3;
constexpr int kLevelWithOffers = 12;
constexpr int kLevelWithTiles = 21;
constexpr int kCostlyLevel = 6;
constexpr int kFirstLevelWithAdButton = 21;

// Replaces parts of the game by doubles. They are static, because they are still needed when the picture is taken.
template <class... Doubles>
void Provide() {
  // Each list of types has its own tuple, built on the first call and kept until the program ends.
  // A second call with the same list builds nothing new, so the doubles keep their state.
  static const std::tuple<Doubles...> doubles;
}

void Enter(Game& game) {
  GameSteps::EnterLevel(game, kLevel);
  LevelRoad::UntilPlaying(game);
  // A tutorial left open would get in the way of the steps that follow.
  Match3TutorialController::Instance->EndTutorials();
}

// Shows the offer of more moves to a player who can pay for it. `number` counts the offers that were accepted before.
void ShowOffer(Game& game, int number, int missing = 0) {
  GameSteps::EnterLevel(game, kLevelWithOffers);
  LevelRoad::UntilPlaying(game);
  Match3TutorialController::Instance->EndTutorials();
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 2400);
  // The count is static, so it is set here for each offer and not left at what an earlier one made
  // of it.
  OutOfMovePopUp::OutOfMoveRewardData::CurrentRewardNumber = number;
  // Runs before the moves end, since the offer looks at the goals at that moment. With 0 the goals
  // stay as the level set them.
  if (missing > 0) LevelRoad::LeaveOneGoal(missing);
  LevelRoad::RunOutOfMoves(game);
}

void ShowAdOffer(Game& game) {
  Enter(game);
  // The doubles come after the level is entered but before the moves run out, which is when the
  // offer looks for an ad.
  Provide<LevelRoad::Ads, LevelRoad::Shop>();
  LevelRoad::RunOutOfMoves(game);
}

void ShowDoor(Game& game, int level) {
  GameSteps::PrepareStore();
  // The level is stored before home opens, unlike in the screens that jump to a level once they
  // are there.
  game.Prefs().Set(DBKeys::Level, level);
  LevelRoad::GoHome(game);
  LevelRoad::OpenDoor(game);
}

void ShowLives(Game& game, int lives) {
  game.Open("PopupStage");
  game.Advance(2);
  game.Prefs().Set(DBKeys::Level, kLevelWithTiles);
  // Spends the difference to the full number: for `lives` = 0 that is MaxLife, and none is left.
  LifeManager::Instance->SpendLife(LifeManager::MaxLife - lives, 0, kCostlyLevel);
  // Lets 700 seconds pass in the background, so that the popup opens with its countdown already
  // under way.
  game.Background(700);
  game.Open("LivesPopup");
}

}  // namespace

SCREEN("LevelEnterPopup", [](Game& game) {
  GameSteps::GoHome(game);
  // Static for the same reason as the doubles in Provide: the popup still asks it when the picture
  // is taken.
  static LevelRoad::Unlocks unlocks;
  unlocks.locked = Match3BoosterType::MultiColorBooster;
  LevelProgressPort::Get().JumpToLevel(kLevel);
  // The two amounts differ, so that the picture shows one booster that is down to its last piece
  // and one with several.
  DataStoreManager::SetAmount(Match3BoosterType::BombAndRocket, 1);
  DataStoreManager::SetAmount(Match3BoosterType::DoublePropellers, 3);
  LevelRoad::OpenDoor(game);
  game.Tap("bombAndRocket");
});

SCREEN("LevelEnterPopup/first-levels", [](Game& game) { ShowDoor(game, kLevel); });
// Boosters are given when the main screen opens. The player reaches level 30 only after that, so there are none yet.
SCREEN("LevelEnterPopup/jumped", [](Game& game) {
  GameSteps::GoHome(game);
  LevelProgressPort::Get().JumpToLevel(30);
  LevelRoad::OpenDoor(game);
});
SCREEN("LevelEnterPopup/bonus", [](Game& game) { ShowDoor(game, 20); });
SCREEN("LevelEnterPopup/hard", [](Game& game) { ShowDoor(game, 30); });
SCREEN("LevelEnterPopup/super-hard", [](Game& game) { ShowDoor(game, 100); });

SCREEN("Match3SceneWatchAdButton", [](Game& game) {
  GameSteps::GoHome(game);
  Provide<LevelRoad::Ads>();
  // The ads double is in place before the level starts, because the button is part of the level's
  // own screen.
  GameSteps::EnterLevel(game, kFirstLevelWithAdButton);
  LevelRoad::UntilPlaying(game);
});

SCREEN("LevelEnterPopup/retry", [](Game& game) {
  Enter(game);
  LevelRoad::RunOutOfMoves(game);
  static LevelRoad::Unlocks unlocks;
  unlocks.seconds[UnlimitedTypeEnum::Propeller] = 900;
  // Closing the popup doesn't leave the level at once: the offers give way to the warnings, and
  // only the second close leads to the door. Each page is awaited by name, as the close button is
  // the same on both.
  for (const char* const page : {"offers", "warnings"}) {
    game.Until(page, [&] { return game.Find(Concat("OutOfMovePopUp/", page)); });
    game.Advance(2);
    game.Tap("OutOfMovePopUp/close");
  }
  game.UntilPopup("LevelEnterPopup");
});

SCREEN("LevelSuccessPopup", [](Game& game) {
  Enter(game);
  Provide<LevelRoad::Ads>();
  // Jumps to the level that the ads setting names before the win is counted, so that the success
  // popup is shown to a player who gets ads.
  LevelProgressPort::Get().JumpToLevel(DBKeys::adsVisibleAfterThisLevel);
  LevelRoad::Win(game, 12);
});

SCREEN("LevelQuitPopup", [](Game& game) {
  Enter(game);
  game.Open("LevelQuitPopup");
});

SCREEN("LevelOutOfMovesPopup", [](Game& game) {
  Enter(game);
  game.Open("LevelOutOfMovesPopup");
});

SCREEN("OutOfMovePopUp", [](Game& game) { ShowOffer(game, 2); });
SCREEN("OutOfMovePopUp/first", [](Game& game) { ShowOffer(game, 0); });
SCREEN("OutOfMovePopUp/near", [](Game& game) { ShowOffer(game, 0, 4); });
SCREEN("OutOfMovePopUp/last", [](Game& game) { ShowOffer(game, 3); });
SCREEN("OutOfMovePopUp/leaving", [](Game& game) {
  ShowOffer(game, 0);
  game.Tap("OutOfMovePopUp/close");
});
SCREEN("OutOfMovePopUp/ad", [](Game& game) { ShowAdOffer(game); });
SCREEN("OutOfMovePopUp/again", [](Game& game) {
  ShowAdOffer(game);
  // Watches the first ad, so that the picture shows what is offered after it.
  game.Tap("firstAd/watch");
});

SCREEN("LevelStartExtraMovePopup", [](Game& game) {
  Enter(game);
  LevelScreenExtraMoveHandler::Instance->ShowExtraMovePanel({});
});

SCREEN("LivesPopup/empty", [](Game& game) {
  // Set up before ShowLives, because the popup opens within that call.
  Provide<LevelRoad::Ads, LevelRoad::Shop>();
  ShowLives(game, 0);
});

SCREEN("WatchAdAgainPopUp", [](Game& game) {
  game.Open("WatchAdAgainPopUp");
  game.Get<WatchAdAgainPopUp>()->Init({RewardableItemEnum::Coin, 25});
});
