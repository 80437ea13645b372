/*
 * Starts the game's controllers in order, opens the first level and moves between the game page
 * and the result pages. OnCreated finds the controllers, and InitialiseGame sets them up before it
 * loads a level or the tutorial. The static methods reach the single instance through
 * gameController. The flag isGameActive ties them together: loading and reviving raise it, while
 * winning, losing, replaying and leaving lower it, and LevelController ignores landed tiles and a
 * filled dock while it is down.
 */
#include "game/minigames/tilematch/flow/GameController.h"

#include <algorithm>
#include <utility>

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/currency/CurrenciesController.h"
#include "game/minigames/kit/effects/FloatingTextController.h"
#include "game/minigames/kit/effects/ParticlesController.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/kit/start/GameLoading.h"
#include "game/minigames/kit/start/LoadingGraphics.h"
#include "game/minigames/shared/RewardClaimEffectTileMatch_Controller.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/levels/LevelData.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"
#include "game/minigames/tilematch/pages/UIComplete.h"
#include "game/minigames/tilematch/pages/UIGame.h"
#include "game/minigames/tilematch/pages/UIGameOver.h"
#include "game/minigames/tilematch/pages/UIIAPStore.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/minigames/tilematch/powerups/PUUIController.h"
#include "game/minigames/tilematch/powerups/PUUIPurchasePanel.h"
#include "game/minigames/tilematch/tutorial/BaseTutorial.h"
#include "game/minigames/tilematch/tutorial/TutorialController.h"

namespace tilematch {

namespace {

constexpr int kTilesOfRevive = 3;

class TileMatchGameController final : public GameController {};
REGISTER(TileMatchGameController);

template <class T>
void FindController(const GameObject& holder, Ref<T>& controller) {
  // A missing controller is logged and stays null, which InitialiseGame tests before each use.
  controller = holder.Get<T>();
  if (!controller) Log::Error("Scripts Holder doesn't have ", TypeName<T>(), " script added to it");
}

}  // namespace

void GameController::Describe(Description<GameController>& type) {
  type.Field("data", &GameController::data).Field("uiController", &GameController::uiController);
}

void GameController::OnCreated() {
  // Set first, because the static methods work through this pointer. The save is opened here too,
  // since LevelController asks for its part of it in InitialiseGame.
  gameController = this;
  SaveController::Initialise(false);
  FindController(Object(), particlesController);
  FindController(Object(), floatingTextController);
  FindController(Object(), currenciesController);
  FindController(Object(), levelController);
  FindController(Object(), powerUpController);
  FindController(Object(), tutorialController);
}

void GameController::InitialiseGame() {
  uiController->Initialise();
  if (particlesController) particlesController->Initialise();
  if (floatingTextController) floatingTextController->Inititalise();
  if (currenciesController) currenciesController->Initialise();
  if (powerUpController) powerUpController->Initialise();
  // Has to run before a level loads below, as it sets the level controller's instance, save and
  // database.
  if (levelController) levelController->Initialise();
  if (tutorialController) tutorialController->Initialise();
  uiController->InitialisePages();

  const int levelNumber = MyDB::GetIntData(DBKeys::TileMatchLevel);
  ITutorial* const lesson = TutorialController::GetTutorial(TutorialID::FirstLevel);
  // The lesson starts only if it is switched on, exists, is unfinished and the stored level number
  // is still 1.
  if (data.showTutorial && lesson && !lesson->IsFinished() && levelNumber == 1) {
    lesson->StartTutorial();
  } else {
    // The stored number counts from 1 and the index from 0, so level 7 loads index 6. A stored 0
    // gives -1, which LoadLevel raises to 0.
    LoadLevel(levelNumber - 1);
  }
  GameLoading::MarkAsReadyToHide();
}

void GameController::OnUpdate() {
  // The key is consumed before the loading screen is checked, so a press during loading is dropped
  // and not kept for later.
  if (TileGames::ConsumeBackKey() && !Scenes::FindOne<LoadingGraphics>()) OnBackKey();
}

// Closes whatever lies in front of the board. The back key never leaves the board itself. Only its button does.
void GameController::OnBackKey() {
  RewardClaimEffectTileMatch_Controller& claim = *RewardClaimEffectTileMatch_Controller::instance;
  PUUIPurchasePanel& purchase = UIController::GetPage<UIGame>().PowerUpsUIController().PowerUpPurchasePanel();
  // The order decides what one press closes. Each branch returns, so a second window needs a
  // second press.
  if (claim.IsShown()) return claim.ClaimBtnClicked();
  if (auto& store = UIController::GetPage<UIIAPStore>(); store.IsOpen()) return store.OnCloseButtonClicked();
  if (auto& won = UIController::GetPage<UIComplete>(); won.IsOpen()) return won.HomeButton();
  if (auto& lost = UIController::GetPage<UIGameOver>(); lost.IsOpen()) return lost.MenuButton();
  if (!IsGameActive() || !purchase.IsOpened()) return;
  AudioController::PlayButtonSound();
  purchase.Close();
}

void GameController::LoadLevel(int index, SimpleCallback onLevelLoaded) {
  UIController::ShowPage<UIGame>();
  gameController->levelController->LoadLevel(std::max(index, 0), std::move(onLevelLoaded));
  gameController->isGameActive = true;
}

void GameController::LoadCustomLevel(const LevelData& levelData, const PreloadedLevelData& preloadedLevelData,
                                     const BackgroundData* backgroundData, bool animateDock,
                                     SimpleCallback onLevelLoaded) {
  UIController::ShowPage<UIGame>();
  gameController->levelController->LoadCustomLevel(levelData, preloadedLevelData, backgroundData, animateDock,
                                                   std::move(onLevelLoaded));
  gameController->isGameActive = true;
}

void GameController::LoadNextLevel(SimpleCallback onLevelLoaded) {
  // CountWin has already moved the displayed index on. After a win at index 4 it is 5, so this
  // loads the next level.
  LoadLevel(LevelController::DisplayedLevelIndex(), std::move(onLevelLoaded));
}

void GameController::ReplayLevel() {
  // Lowered before the board changes, so that submits still waiting for the next frame do nothing.
  gameController->isGameActive = false;
  ITutorial* const lesson = TutorialController::GetTutorial(TutorialID::FirstLevel);
  if (!lesson || !lesson->IsActive()) return LoadLevel(LevelController::DisplayedLevelIndex());
  // The tutorial builds its own board, so it is unloaded and started again in place of a normal
  // load.
  lesson->Unload();
  lesson->StartTutorial();
}

bool GameController::Leave() {
  if (IsGameActive() && LevelController::IsAboutToBeWon()) return false;
  gameController->isGameActive = false;
  if (ITutorial* const lesson = TutorialController::GetTutorial(TutorialID::FirstLevel)) lesson->Unload();
  SaveController::Save(true);
  return true;
}

void GameController::ReturnToMenu() {
  if (Leave()) TileGames::GoHomeAfter({gameController, &LevelController::UnloadLevel});
}

void GameController::Revive() {
  // OnLevelFailed lowered the flag. Unless it is raised again, landed tiles would trigger no
  // effects and a dock filled once more would not end the level.
  gameController->isGameActive = true;
  LevelController::ReturnTiles(kTilesOfRevive);
}

void GameController::OnLevelCompleted() {
  // The first result lowers the flag, and a later win or loss returns here. One level therefore
  // can't open both result pages.
  if (!std::exchange(gameController->isGameActive, false)) return;
  UIController::HidePage<UIGame>({gameController, [] { UIController::ShowPage<UIComplete>(); }});
}

void GameController::OnLevelFailed() {
  if (!std::exchange(gameController->isGameActive, false)) return;
  UIController::HidePage<UIGame>({gameController, [] { UIController::ShowPage<UIGameOver>(); }});
}

}  // namespace tilematch
