/*
 * Shows the home screen's bars, rails and small popups for players at different levels, and two
 * showcase pictures. Nearly all of it starts from HomeAt, which stores the level before home opens
 * and then corrects the lives. HomeWithEverything adds a player with many events and clears the
 * greetings, so that the rails and the dock can be tapped.
 */
#include "engine/time/Clock.h"
#include "engine/ui/Rect.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/home/MainSceneHintHandler.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/hud/shelf/UserActionPopup.h"
#include "game/shell/popups/PopupManager.h"
#include "tools/driver/Rooms.h"
#include "tools/driver/Screens.h"
#include "tools/driver/Story.h"

namespace {

void HomeAt(Game& game, int level, int lives = 5) {
  game.Begin();
  GameSteps::PrepareStore();
  Preferences::SetInt(DBKeys::Level, level);
  GameSteps::GoHome(game);
  // The call is given the difference and not the target. With 5 lives held and 3 wanted, it passes
  // 3 - 5 = -2.
  DataStoreManager::SetAmount(ScoreTypeEnum::Life, lives - DataStoreManager::GetAmount(ScoreTypeEnum::Life));
  game.Advance(2);
  // This popup may or may not appear, so it is closed only if it is there. Otherwise it would
  // cover the picture.
  if (game.IsPopupOpen("NotificationAllowPopup")) game.Back();
  game.Advance(0.5);
}

SCREEN("Hud/home", [](Game& game) { HomeAt(game, 24); });

void HomeWithEverything(Game& game) {
  game.Begin();
  GameSteps::PrepareStore();
  // Must come before HomeAt, so that the events don't hold back their buttons when home opens.
  GameSteps::SkipEventDelays();
  HomeAt(game, 66);
  // Greetings come one after another, so one is hidden every 1.5 seconds, eight times. If more of
  // them could appear, this count would have to grow, or the last ones would cover the rails.
  for (int greeting = 0; greeting < 8; ++greeting) {
    PopupManager::Instance->HideActivePopup();
    game.Advance(1.5);
  }
}

SCREEN("Hud/everything", HomeWithEverything);

SCREEN("Hud/unfolded-left", [](Game& game) {
  HomeWithEverything(game);
  game.Tap("leftRail/more");
  game.Advance(0.5);
});

SCREEN("Hud/unfolded", [](Game& game) {
  HomeWithEverything(game);
  game.Tap("rightRail/more");
  game.Advance(0.5);
});

SCREEN("Hud/daily-drawer", [](Game& game) {
  HomeWithEverything(game);
  game.Tap("dock/daily");
  game.Advance(0.5);
});

// The first levels cost no life, but level 8 does.
SCREEN("TipLevelPopup/life", [](Game& game) {
  game.Begin();
  game.Prefs().Set("TipLevel", 8);
  game.Open("TipLevelPopup");
});

// tools/readme-pictures takes this picture and the next one for the project's README.
SCREEN("Shopwindow/home", [](Game& game) {
  game.Begin();
  // The story's position and the player's level are set apart. The story comes first, so that home
  // opens with it.
  Story::StartAt(16);
  HomeAt(game, 19);
  Rooms::Furnish(game, 7, 1);
  for (int greeting = 0; greeting < 6; ++greeting) {
    PopupManager::Instance->HideActivePopup();
    game.Advance(1.5);
  }
});

SCREEN("Shopwindow/level", [](Game& game) {
  HomeAt(game, 46);
  GameSteps::EnterLevel(game, 46);
  game.Advance(8);
  MyMatch3BoosterManager::Instance->UseOn(Match3BoosterType::CrossBooster, {5, 3});
  // Lets the booster work for 0.7 seconds and then stops the game's time, so that the picture
  // catches it in full effect.
  game.Advance(0.7);
  Clock::SetScale(0);
});

SCREEN("Hud/timed", [](Game& game) {
  HomeAt(game, 24);
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 12000);
  // The same call with another enum: UnlimitedTypeEnum sets the timed lives and propellers, while
  // ScoreTypeEnum::Coin above sets a plain amount.
  DataStoreManager::SetAmount(UnlimitedTypeEnum::Life, 90);
  DataStoreManager::SetAmount(UnlimitedTypeEnum::Propeller, 30);
  game.Tap("hud/tip");
  game.Tap("TipLevelPopup/close");
  game.Advance(1);
});

SCREEN("Hud/lives", [](Game& game) {
  // Fewer lives than the default of 5, so that the popup has something to refill.
  HomeAt(game, 24, 3);
  game.Tap("hud/lives");
});

SCREEN("Hud/new-item", [](Game& game) {
  HomeAt(game, 24);
  game.Tap("NewItem/plate");
  game.Advance(0.6);
});

SCREEN("Hud/hint", [](Game& game) {
  HomeAt(game, 2, 4);
  game.Get<MainSceneHintHandler>()->ShowTaskPopupHint();
});

SCREEN("Hud/actions", [](Game& game) {
  HomeAt(game, 3);
  GameObject::Spawn("home/user-actions", Scenes::Find("MainCanvas"));
  // The profile button's rectangle is handed over as the place to open at, so the button must be
  // on the screen already.
  UserActionPopup::Instance->ShowUserActionPopup({{UserPossibleAction::promote, {}}, {UserPossibleAction::kick, {}}},
                                                 *game.Find("hud/profile")->Get<Rect>(),
                                                 InfoPopUpLayoutType::HORIZONTAL);
});

}  // namespace
