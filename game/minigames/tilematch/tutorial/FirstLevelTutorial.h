/*
 * Holds the state that lets separate callbacks act as one guided sequence. `progress` decides
 * which event counts, the tile lists and references decide which tiles it must concern, and
 * `scheduled` holds the delayed action. The fields up to thirdPreloadedLevelData are filled from
 * described data; the rest are set while the tutorial runs.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"
#include "game/core/items/PUType.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/tilematch/levels/LevelData.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"
#include "game/minigames/tilematch/tutorial/BaseTutorial.h"

namespace tilematch {

class TileBehavior;
class UIGame;

// The tutorial for the first visit. On the first board, the player makes two matches. The second board teaches covered
// tiles, hint, shuffle and undo.
class FirstLevelTutorial final : public BaseTutorial {
 public:
  // The order is part of the logic: OnPUUsed adds 1 to reach the next step, and the values index
  // the table of texts.
  enum Step {
    STEP_1_PICK_APPLES,
    STEP_2_PICK_CHEESE,
    STEP_3_DEPTH,
    STEP_4_PRE_HINT_DELAY,
    STEP_5_HINT,
    STEP_6_SHUFFLE,
    STEP_7_PICK_ELEMENT,
    STEP_8_UNDO,
    STEP_9_FINISH
  };

  static void Describe(Description<FirstLevelTutorial>& type);

  bool IsActive() const override { return isActive; }
  // Valid only after Initialise, because saveData is null until then.
  // TutorialController::GetTutorial initialises a tutorial before returning it.
  bool IsFinished() const override { return saveData->isFinished; }
  int Progress() const override { return progress; }
  bool IsInitialised() const override { return saveData != nullptr; }
  void Initialise() override;
  void StartTutorial() override;
  void FinishTutorial() override;
  void Unload() override;
  void OnSkipButtonClicked();

 private:
  using Tiles = std::vector<Ref<TileBehavior>>;

  void EnableStep(Step step);
  void OnFirstBoardLoaded();
  void OnSecondBoardLoaded();
  void OfferPowerUp(PUType type, int framesUntilPointer);
  void OfferTileToUndo();
  void OnElementAddedToDock(TileBehavior& element);
  void OnMatchCombined();
  void OnPUUsed();
  void CompleteTutorial();

  Tiles RowOfFirstBoard(int y) const;
  void Block(const Tiles& tiles) const;
  void Unblock(const Tiles& tiles) const;
  void ActivateTilePointer(TileBehavior* tile);
  void DisableTilePointer();
  // Replaces the delayed action that the tutorial is waiting for. The old one never runs.
  void Schedule(TweenPtr next);

  BackgroundData backgroundData;
  Color tileDisableColor;
  LevelData firstLevelData;
  PreloadedLevelData firstPreloadedLevelData;
  // Used for the second board, which STEP_3_DEPTH loads.
  LevelData thirdLevelData;
  PreloadedLevelData thirdPreloadedLevelData;

  // True from StartTutorial until FinishTutorial or Unload. It also makes sure that the lent
  // power-ups are taken back once per run.
  bool isActive = false;
  Step progress = STEP_1_PICK_APPLES;
  std::shared_ptr<TutorialBaseSave> saveData;
  Ref<UIGame> gameUI;
  // Shrinks as its tiles reach the dock, so empty means that the whole row has been picked. The
  // same holds for appleTiles.
  Tiles cheeseTiles;
  Tiles appleTiles;
  Tiles undoClickableTiles;
  // Keeps its value when the pointer is hidden, so it doesn't tell whether the pointer is visible.
  Ref<TileBehavior> pointerTile;
  Ref<TileBehavior> pyramidTile;
  Ref<TileBehavior> undoTile;
  TweenPtr scheduled;
};

}  // namespace tilematch
