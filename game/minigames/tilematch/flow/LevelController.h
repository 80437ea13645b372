#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/Component.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/tilematch/board/LevelRepresentation.h"
#include "game/minigames/tilematch/levels/ElementPosition.h"
#include "game/minigames/tilematch/levels/LevelData.h"

class GameObject;

namespace tilematch {

class BackgroundBehavior;
struct BackgroundData;
class DockBehavior;
struct LevelDatabase;
struct LevelSave;
class LevelScaler;
class LevelSpawnAnimation;
class TileBehavior;
struct TileData;
class TileEffect;

// Loads and unloads levels, moves tiles between board and dock, and says when a level is won or lost.
class LevelController final : public Component {
 public:
  using Tiles = std::vector<TileBehavior*>;

  static void Describe(Description<LevelController>& type);

  void Initialise();
  // `levelIndex` is the level number that the player sees, minus 1.
  void LoadLevel(int levelIndex, SimpleCallback onLevelLoaded = {});
  // Loads a scripted level, such as the tutorial's. It never counts as won, and the tiles in the dock stay there.
  // `levelData` must exist until the level is unloaded.
  void LoadCustomLevel(const LevelData& levelData, const PreloadedLevelData& preloadedLevelData,
                       const BackgroundData* backgroundData, bool animateDock, SimpleCallback onLevelLoaded = {});
  static void CompleteCustomLevel();
  static void UnloadLevel();
  // Without `backgroundData`, shows the latest background that the player has reached.
  void LoadBackground(const BackgroundData* backgroundData = nullptr);
  // For developers: loads the level number `levelValue`.
  void ChangeLevel();

  // These two move tiles from the board to the dock. If the dock is full, the remaining tiles stay on the board.
  static void SubmitElement(TileBehavior& tile) { SubmitElements({&tile}); }
  static void SubmitElements(const Tiles& tiles);
  static void SubmitNextFrame(TileBehavior& tile);
  static void RevertElement(TileBehavior& tile) { RevertElements({&tile}); }
  static void RevertElements(const Tiles& tiles);
  // Sends up to `count` tiles from the dock back to the board, beginning at the right. Tiles of a match stay in the
  // dock. The callback runs for each tile that lands. Returns false if there are no tiles, after one call of the
  // callback.
  static bool ReturnTiles(int count, const SimpleCallback& callback = {});
  static TileBehavior& SpawnDockTile(int tileID);
  static bool SubmitIsAllowed();
  static void OnTileSubmitted(TileBehavior& tile);
  // Call this after every change of the board. Works out which tiles are free. If none of them can be taken, their
  // crates and their ice break.
  static void RefreshBoard();

  // True if the last tiles have been taken and will all vanish. The win is then certain, but the player sees it only
  // when they have vanished.
  static bool IsAboutToBeWon();
  void OnMatchCompleted();
  void OnSlotsFilled();
  // Returns the coins for the level. If the player had won it before, that is only a quarter.
  static int GetCurrentLevelReward();
  static void ClampMaxReachedLevel();

  static Tiles GetActiveTiles(bool ignoreEffects = false);
  static Tiles GetClickableTiles();
  static Tiles GetTilesByType(const TileData& tileData, int amount);
  static TileBehavior* GetTile(ElementPosition position);
  static Tiles GetNeighbourTiles(ElementPosition position);
  static bool HasNeighbourTiles(ElementPosition position) { return !GetNeighbourTiles(position).empty(); }
  static bool IsLevelCompletable() { return GetClickableTiles().size() >= 3; }
  static TileEffect* GetTileEffect(TileEffectType type);

  static LevelDatabase& Database() { return *instance->database; }
  static DockBehavior& Dock() { return *instance->dock; }
  static const LevelData* Level() { return instance->level; }
  static LevelRepresentation& GetLevelRepresentation() { return instance->levelRepresentation.value(); }
  static LevelSave& GetLevelSave() { return *instance->levelSave; }
  static int DisplayedLevelIndex();
  static int MaxReachedLevelIndex();
  static bool IsLevelLoaded() { return instance->isLevelLoaded; }
  static bool IsCustomLevel() { return instance->isCustomLevel; }
  // True while a level is loading or a power-up is working.
  static bool IsBusy() { return instance->isBusy; }
  static void SetBusyState(bool state) { instance->isBusy = state; }
  static bool IsRaycastEnabled() { return instance->isRaycastEnabled; }
  static void SetRaycastEnabled(bool enabled) { instance->isRaycastEnabled = enabled; }

 private:
  int ChooseRealLevel(int levelIndex);
  void PrepareBoard(const LevelData& levelData);
  void RevealBoard(SimpleCallback onLevelLoaded);
  void ClearBoard();
  void CountWin();

  static inline Ref<LevelController> instance;
  std::shared_ptr<LevelDatabase> database;
  Ref<LevelSpawnAnimation> levelSpawnAnimation;
  Ref<LevelScaler> levelScaler;
  Ref<GameObject> levelObject;
  Ref<GameObject> layersParentObject;
  Ref<DockBehavior> dock;
  int levelValue = 1;

  const LevelData* level = nullptr;
  std::shared_ptr<LevelSave> levelSave;
  std::optional<LevelRepresentation> levelRepresentation;
  std::map<TileEffectType, Ref<TileEffect>> effectsLink;
  Ref<BackgroundBehavior> Background;
  std::vector<TweenPtr> lateSubmits;
  bool isLevelLoaded = false;
  bool isCustomLevel = false;
  bool isRaycastEnabled = true;
  bool isWinCounted = false;
  bool firstTimeCompletedLevel = false;
  bool isBusy = false;
};

}  // namespace tilematch
