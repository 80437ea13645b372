/*
 * Leads the player through two prepared boards as a state machine whose state is `progress`.
 * EnableStep enters a step, and the next one is started by a dock event, a used power-up or a
 * delayed tween. Initialise must run before StartTutorial, because the steps need gameUI and
 * finishing needs saveData. A tutorial that is played to the end or skipped goes through
 * CompleteTutorial, while one that is left early needs only Unload. On both ways the lent
 * power-ups are taken back and the listeners removed.
 */
#include "game/minigames/tilematch/tutorial/FirstLevelTutorial.h"

#include <algorithm>
#include <utility>

#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/dock/DockBehavior.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/flow/RaycastController.h"
#include "game/minigames/tilematch/pages/UIGame.h"
#include "game/minigames/tilematch/powerups/PUBehavior.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/minigames/tilematch/powerups/PUUIBehavior.h"
#include "game/minigames/tilematch/powerups/PUUIController.h"
#include "game/minigames/tilematch/tutorial/TutorialCanvasController.h"

namespace tilematch {

namespace {

struct StepTexts {
  const char* title;
  const char* message;
};
// Indexed by Step, so the rows must keep the order and number of the enumerators. A new step
// without a row here would read past the end.
constexpr StepTexts kStepTexts[] = {
    {"@Welcome", "@Clear the game field"},          {"@Great", "@Let's merge 3 other tiles"},
    {"@Unlock tile", "@On the lower layer"},        {"@Great", ""},
    {"@Use a hint", "@If you get stuck"},           {"@Shuffle", "@If it's impossible to make more moves"},
    {"@Great!", "@Let's finish the level!"},        {"@Undo", "@If you did the wrong move"},
    {"@Great!", "@Complete the level to continue"},
};
constexpr char kFinishTitle[] = "@Good job!";

}  // namespace

REGISTER(FirstLevelTutorial);

void FirstLevelTutorial::Describe(Description<FirstLevelTutorial>& type) {
  using Self = FirstLevelTutorial;
  type.Base<BaseTutorial>()
      .Field("backgroundData", &Self::backgroundData)
      .Field("tileDisableColor", &Self::tileDisableColor)
      .Field("firstLevelData", &Self::firstLevelData)
      .Field("firstPreloadedLevelData", &Self::firstPreloadedLevelData)
      .Field("thirdLevelData", &Self::thirdLevelData)
      .Field("thirdPreloadedLevelData", &Self::thirdPreloadedLevelData);
}

void FirstLevelTutorial::Initialise() {
  // The key contains the enumerator's name, for example "TUTORIAL:FirstLevel". Renaming the
  // enumerator would leave the state saved under the old key behind.
  saveData = SaveController::GetSaveObject<TutorialBaseSave>("TUTORIAL:" + EnumName(GetTutorialID()));
  gameUI = &UIController::GetPage<UIGame>();
}

void FirstLevelTutorial::StartTutorial() {
  // A second start while the tutorial runs stops here. Otherwise it would go back to the first
  // step and add the listeners twice.
  if (std::exchange(isActive, true)) return;
  EnableStep(STEP_1_PICK_APPLES);
  DockBehavior::MatchCombined.Add(this, &FirstLevelTutorial::OnMatchCombined);
  DockBehavior::ElementAdded.Add(this, &FirstLevelTutorial::OnElementAddedToDock);
  PUController::OnPowerUpUsed.Add(this, &FirstLevelTutorial::OnPUUsed);
}

void FirstLevelTutorial::FinishTutorial() {
  DisableTilePointer();
  PUController::TakeBackLent();
  saveData->isFinished = true;
  // Tells the Unload that follows in CompleteTutorial that the lent power-ups have already been
  // taken back.
  isActive = false;
  SaveController::Save(true);
}

void FirstLevelTutorial::Unload() {
  // Take back the lent power-ups now. Players who leave in the middle may never see the tutorial again, because levels
  // won in the tray game count here too.
  if (std::exchange(isActive, false)) PUController::TakeBackLent();
  // Cancels a delayed step or pointer, which could otherwise still act on the UI after the
  // tutorial has been left.
  Schedule(nullptr);
  DockBehavior::MatchCombined.RemoveAll(this);
  DockBehavior::ElementAdded.RemoveAll(this);
  PUController::OnPowerUpUsed.RemoveAll(this);
}

void FirstLevelTutorial::OnSkipButtonClicked() {
  // isActive must be checked first, because IsFinished dereferences saveData, which is null before
  // Initialise.
  if (isActive && !IsFinished()) CompleteTutorial();
}

// Clears what the last step left behind (delayed action, pointer, power-up panels) before the new
// step sets up its own. The cleanup has to stay above the switch, or it would cancel what the new
// step has just scheduled or shown.
void FirstLevelTutorial::EnableStep(Step step) {
  progress = step;
  gameUI->SetTutorialText(kStepTexts[step].title, kStepTexts[step].message);
  Schedule(nullptr);
  DisableTilePointer();
  gameUI->PowerUpsUIController().HidePanels();
  switch (step) {
    case STEP_1_PICK_APPLES:
      // The tiles are looked up in the callback, since they belong to the board that this call
      // loads.
      return GameController::LoadCustomLevel(firstLevelData, firstPreloadedLevelData, &backgroundData, true,
                                             {this, &FirstLevelTutorial::OnFirstBoardLoaded});
    case STEP_2_PICK_CHEESE: Unblock(cheeseTiles); return ActivateTilePointer(cheeseTiles.front());
    case STEP_3_DEPTH:
      return GameController::LoadCustomLevel(thirdLevelData, thirdPreloadedLevelData, &backgroundData, false,
                                             {this, &FirstLevelTutorial::OnSecondBoardLoaded});
    case STEP_4_PRE_HINT_DELAY:
      RaycastController::Disable();
      // This step waits for no action of the player; the tween alone leads on to the hint.
      return Schedule(Tween::DelayedCall(0.6f, {this, [this] { EnableStep(STEP_5_HINT); }}));
    case STEP_5_HINT: return OfferPowerUp(PUType::Hint, 1);
    case STEP_6_SHUFFLE: return OfferPowerUp(PUType::Shuffle, 2);
    case STEP_7_PICK_ELEMENT: return OfferTileToUndo();
    case STEP_8_UNDO: return OfferPowerUp(PUType::Undo, 1);
    // undoTile isn't in this list, because OfferTileToUndo removed it before blocking the others.
    case STEP_9_FINISH: return Unblock(undoClickableTiles);
  }
}

void FirstLevelTutorial::OnFirstBoardLoaded() {
  cheeseTiles = RowOfFirstBoard(0);
  appleTiles = RowOfFirstBoard(1);
  // With row 0 blocked, the player has to begin with row 1. EnableStep unblocks row 0 when row 1
  // is in the dock.
  Block(cheeseTiles);
  ActivateTilePointer(appleTiles.front());
}

void FirstLevelTutorial::OnSecondBoardLoaded() {
  // STEP_3_DEPTH ends when this very tile reaches the dock. Other picks don't move the tutorial
  // on.
  pyramidTile = LevelController::GetTile({1, 1, 0});
  ActivateTilePointer(pyramidTile);
  LevelController::SpawnDockTile(0).PlaySpawnAnimation(0);
}

void FirstLevelTutorial::OfferPowerUp(PUType type, int framesUntilPointer) {
  // Lending one makes sure that the step can be passed even by a player who owns none.
  PUController::Lend(type, 1);
  gameUI->PowerUpsUIController().ShowPanel(type);
  // Reads the panel's position when the tween fires, some frames after ShowPanel, and not at the
  // moment of the call.
  const auto point = [this, type] {
    TutorialCanvasController::ActivatePointer(gameUI->PowerUpsUIController().GetPanel(type).Object().Position(), true);
  };
  Schedule(Tween::NextFrame({this, point}, framesUntilPointer));
}

void FirstLevelTutorial::OfferTileToUndo() {
  // Choose a kind that isn't in the dock. Otherwise the tile could complete a match, and nothing would be left to undo.
  const LevelController::Tiles tiles = LevelController::GetClickableTiles();
  // With 2, 0 and 1 tiles of their kinds in the dock, the second tile is chosen; among equals, the
  // first. At least one tile must be clickable, because the result is dereferenced.
  undoTile = *std::ranges::min_element(
      tiles, {}, [](const TileBehavior* tile) { return LevelController::Dock().CountTiles(*tile); });
  // Everything but undoTile gets blocked, so the next pick must be the one that the undo step
  // takes back. The list is kept until STEP_9_FINISH unblocks the same tiles.
  undoClickableTiles = LevelController::GetLevelRepresentation().Tiles();
  std::erase(undoClickableTiles, undoTile.Get());
  Block(undoClickableTiles);
  Schedule(Tween::DelayedCall(0.3f, {this, [this] { ActivateTilePointer(undoTile); }}));
}

void FirstLevelTutorial::OnElementAddedToDock(TileBehavior& element) {
  if (&element == pointerTile) DisableTilePointer();
  if (progress == STEP_1_PICK_APPLES) {
    // The row may be picked in any order. If the player takes the middle one of three first, the
    // pointer returns to the first, which is still in the list.
    std::erase(appleTiles, &element);
    if (appleTiles.empty()) return EnableStep(STEP_2_PICK_CHEESE);
    ActivateTilePointer(appleTiles.front());
  } else if (progress == STEP_2_PICK_CHEESE) {
    std::erase(cheeseTiles, &element);
    // An empty list doesn't end this step. OnMatchCombined does that, so the next board isn't
    // loaded before the match has combined.
    if (!cheeseTiles.empty()) ActivateTilePointer(cheeseTiles.front());
  } else if (progress == STEP_3_DEPTH && &element == pyramidTile) {
    EnableStep(STEP_4_PRE_HINT_DELAY);
  } else if (progress == STEP_7_PICK_ELEMENT && &element == undoTile) {
    EnableStep(STEP_8_UNDO);
  }
}

void FirstLevelTutorial::OnMatchCombined() {
  // The first row's match can combine after STEP_2_PICK_CHEESE has begun, because that step starts
  // as soon as the last tile is in the dock. The check for an empty list keeps that match from
  // being taken for the second one.
  if (progress == STEP_2_PICK_CHEESE && cheeseTiles.empty()) return EnableStep(STEP_3_DEPTH);
  if (progress != STEP_9_FINISH || !LevelController::GetActiveTiles().empty()) return;
  gameUI->SetTutorialText(kFinishTitle, "");
  // If the player skips during this delay, CompleteTutorial runs at once and its Unload cancels
  // this tween, so the level isn't completed twice.
  Schedule(Tween::DelayedCall(1, {this, &FirstLevelTutorial::CompleteTutorial}));
}

void FirstLevelTutorial::OnPUUsed() {
  // Relies on the order of Step: the hint leads to the shuffle, the shuffle to the pick, and the
  // undo to the finish. Power-ups used in other steps are ignored.
  if (progress == STEP_5_HINT || progress == STEP_6_SHUFFLE || progress == STEP_8_UNDO) EnableStep(Step(progress + 1));
}

void FirstLevelTutorial::CompleteTutorial() {
  // Must come before Unload, which would otherwise find the tutorial still active and take back
  // the lent power-ups itself.
  FinishTutorial();
  gameUI->DisableTutorial();
  Unload();
  LevelController::CompleteCustomLevel();
  // The stored level counts from 1 and LoadLevel from 0, so a stored 1 loads level 0. The callback
  // brings back the panels that EnableStep has hidden.
  GameController::LoadLevel(MyDB::GetIntData(DBKeys::TileMatchLevel) - 1,
                            {&gameUI->PowerUpsUIController(), &PUUIController::ShowPanels});
}

FirstLevelTutorial::Tiles FirstLevelTutorial::RowOfFirstBoard(int y) const {
  return {LevelController::GetTile({0, y, 1}), LevelController::GetTile({1, y, 1}),
          LevelController::GetTile({2, y, 1})};
}

void FirstLevelTutorial::Block(const Tiles& tiles) const {
  for (TileBehavior* const tile : tiles) {
    tile->SetBlockState(true);
    tile->SetColor(tileDisableColor, true);
  }
}

void FirstLevelTutorial::Unblock(const Tiles& tiles) const {
  for (TileBehavior* const tile : tiles) tile->SetBlockState(false);
  // Called once after the loop, so the refresh sees the whole group unblocked.
  LevelController::RefreshBoard();
}

void FirstLevelTutorial::ActivateTilePointer(TileBehavior* tile) {
  if (!tile) return;
  // Remembered so that OnElementAddedToDock can hide the pointer when this tile is taken.
  pointerTile = tile;
  TutorialCanvasController::ActivatePointer(tile->Object().Position());
}

void FirstLevelTutorial::DisableTilePointer() { TutorialCanvasController::ResetPointer(); }

// The new tween is stored before the old one is killed. Passing null just cancels.
void FirstLevelTutorial::Schedule(TweenPtr next) { KillActive(std::exchange(scheduled, std::move(next))); }

}  // namespace tilematch
