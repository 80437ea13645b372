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
  // The index is the displayed level's, from 0.
  void LoadLevel(int levelIndex, SimpleCallback onLevelLoaded = {});
  // A scripted level never counts as won, and finds the dock as it is. Its data must outlive it.
  void LoadCustomLevel(const LevelData& levelData, const PreloadedLevelData& preloadedLevelData,
                       const BackgroundData* backgroundData, bool animateDock, SimpleCallback onLevelLoaded = {});
  static void CompleteCustomLevel();
  static void UnloadLevel();
  // Without data the one that the player has reached.
  void LoadBackground(const BackgroundData* backgroundData = nullptr);
  // For developers: plays `levelValue`.
  void ChangeLevel();

  // What the dock has no room for stays on the board.
  static void SubmitElement(TileBehavior& tile) { SubmitElements({&tile}); }
  static void SubmitElements(const Tiles& tiles);
  static void SubmitNextFrame(TileBehavior& tile);
  static void RevertElement(TileBehavior& tile) { RevertElements({&tile}); }
  static void RevertElements(const Tiles& tiles);
  // From the dock's right end. The callback runs as each tile lands; once and at once when there is none.
  static bool ReturnTiles(int count, const SimpleCallback& callback = {});
  static TileBehavior& SpawnDockTile(int tileID);
  static bool SubmitIsAllowed();
  static void OnTileSubmitted(TileBehavior& tile);
  // After any change of the board: which tiles lie free, and that one of them can be taken.
  static void RefreshBoard();

  // The last tiles have been taken: the win is certain, and shown once they have vanished.
  static bool IsAboutToBeWon();
  void OnMatchCompleted();
  void OnSlotsFilled();
  // A quarter for a level that had been won before.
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
  // A level is loading or a power-up at work.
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
