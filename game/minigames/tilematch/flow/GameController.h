#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/tilematch/levels/GameData.h"

namespace tilematch {

struct BackgroundData;
class CurrenciesController;
class FloatingTextController;
class LevelController;
struct LevelData;
class PUController;
class ParticlesController;
struct PreloadedLevelData;
class TutorialController;
class UIController;

// Starts the game with the controllers on its object, and goes from page to page as levels begin and end. Scenes name
// it "TileMatchGameController", because the main game has a class of this name too.
class GameController : public Component {
 public:
  static void Describe(Description<GameController>& type);

  static GameData& Data() { return gameController->data; }
  // From the loading of a level until it is won or lost.
  static bool IsGameActive() { return gameController->isGameActive; }

  static void LoadLevel(int index, SimpleCallback onLevelLoaded = {});
  static void LoadCustomLevel(const LevelData& levelData, const PreloadedLevelData& preloadedLevelData,
                              const BackgroundData* backgroundData, bool animateDock,
                              SimpleCallback onLevelLoaded = {});
  static void LoadNextLevel(SimpleCallback onLevelLoaded = {});
  static void ReplayLevel();
  static void ReturnToMenu();
  static void Revive();
  static void OnLevelCompleted();
  static void OnLevelFailed();

  void OnCreated() override;
  void OnStart() override { InitialiseGame(); }
  void OnUpdate() override;

 private:
  void InitialiseGame();
  // False when the player has to stay for the end of a level that he has won.
  static bool Leave();
  static void OnBackKey();

  static inline Ref<GameController> gameController;
  GameData data;
  Ref<UIController> uiController;
  Ref<LevelController> levelController;
  Ref<ParticlesController> particlesController;
  Ref<FloatingTextController> floatingTextController;
  Ref<CurrenciesController> currenciesController;
  Ref<PUController> powerUpController;
  Ref<TutorialController> tutorialController;
  bool isGameActive = false;
};

}  // namespace tilematch
