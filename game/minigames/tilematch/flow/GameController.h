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

// Starts the tile-match game, and shows its pages as levels begin and end. The other controllers are on the same
// object. Scenes call this class "TileMatchGameController", because the main game has a GameController too.
class GameController : public Component {
 public:
  static void Describe(Description<GameController>& type);

  static GameData& Data() { return gameController->data; }
  // True from the loading of a level until it is won or lost, or the player leaves it.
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
  // Ends the running level. Returns false, and ends nothing, if the level is as good as won. The player must then stay
  // to see the win.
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
