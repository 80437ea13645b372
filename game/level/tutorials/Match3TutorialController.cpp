/*
 * Turns the tutorial models of a level into steps and plays them in list order. Init builds the
 * steps, StartTutorials begins with the first one, and a step reports its end through the callback
 * it got in Prepare, which leads to OnTutorialComplete and from there to the next step. The steps
 * share one set of overlays, so these are cleared between two steps. Pauses run as routines, which
 * are stopped before the steps they point to are destroyed.
 */
#include "game/level/tutorials/Match3TutorialController.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/level/CandyLevelModelData.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/level/tutorials/TutorialBubbleHandler.h"
#include "game/level/tutorials/TutorialFadeHandler.h"
#include "game/level/tutorials/TutorialPointers.h"
#include "game/level/tutorials/TutorialViewFactory.h"
#include "game/ports/BoosterRushPort.h"
#include "game/ports/TutorialPort.h"

REGISTER(Match3TutorialController);

namespace {

using Self = Match3TutorialController;

constexpr float kPollSeconds = 0.1f;
constexpr float kOverlaysLinger = 0.15f;
constexpr std::string_view kJamCupsTutorial = "JamCupsTutorial";

Routine WaitForStillBoard() {
  while (BoardRest::IsBusy()) co_await Seconds(kPollSeconds);
}

}  // namespace

void Match3TutorialController::Describe(Description<Match3TutorialController>& type) {
  type.Field("match3TutorialFadeController", &Self::match3TutorialFadeController)
      .Field("match3TutorialArrowController", &Self::match3TutorialArrowController)
      .Field("match3TutorialBubbleController", &Self::match3TutorialBubbleController)
      .Field("match3TutorialSwapHandController", &Self::match3TutorialSwapHandController)
      .Field("match3TutorialDoubleClickHandController", &Self::match3TutorialDoubleClickHandController)
      .Field("jamCupsLevel", &Self::jamCupsLevel);
}

void Match3TutorialController::Init(const CandyLevelModelData& levelModel) {
  Clear();
  // Whoever plays the introducing level itself needs no catch-up later, so it is marked here, even
  // if the steps are then left out.
  if (MyCandyLevelMaster::Instance->currentLevelNo == jamCupsLevel)
    TutorialPort::Get().CompleteTutorial(kJamCupsTutorial);
  // The limit itself is excluded: with a `tutorialMaxLevel` of 10, a player at level 9 gets the
  // steps and one at level 10 doesn't.
  if (!MyCandyLevelMaster::Instance->IsLevelRandom() &&
      MyMockScoreManager::Instance->GetLevel() < levelModel.tutorialMaxLevel) {
    for (const TutorialModel& model : levelModel.tutorialModels) AddStep(model);
    AddJamCupsCatchUp(levelModel);
  }
  SetOverlaysActive(HasTutorial());
}

void Match3TutorialController::AddStep(const TutorialModel& model) {
  if (!TutorialViewFactory::IsKnown(model)) return;
  // The plain pointer stays valid when `steps` grows, because only the owning pointers move, not
  // the steps.
  I_Tutorial* const step = steps.emplace_back(TutorialViewFactory::Create(model)).get();
  step->SetNextTutorialWait(model.NextTutorialWait);
  const TutorialOverlays overlays{match3TutorialFadeController, match3TutorialArrowController,
                                  match3TutorialBubbleController, match3TutorialSwapHandController,
                                  match3TutorialDoubleClickHandController};
  // A step that isn't the active one can't end anything, so a report made during Prepare or before
  // its turn is ignored.
  step->Prepare(overlays, {this, [this, step] {
                             if (step == activeTutorial) OnTutorialComplete();
                           }});
  tutorials.push_back(step);
}

// Explains the jam cups to players who have passed the level that introduces them, but never played it.
void Match3TutorialController::AddJamCupsCatchUp(const CandyLevelModelData& levelModel) {
  std::vector<SquarePos> shelves;
  for (const BlockModelPtr& block : levelModel.squareGroupBlockModel) {
    if (block->type != SquareGroupBlockType::JamCupsBlock) continue;
    shelves.insert(shelves.end(), block->templatePositions.begin(), block->templatePositions.end());
  }
  // With the default of 306, level 306 is ruled out and level 307 is the first that can show this,
  // provided that it has jam cups.
  if (MyCandyLevelMaster::Instance->currentLevelNo <= jamCupsLevel || shelves.empty() ||
      TutorialPort::Get().IsTutorialComplete(kJamCupsTutorial)) {
    return;
  }
  // Comes after the level's own steps and lights up the squares of all jam cup blocks together.
  AddStep({.type = TutorialType::ClickToContinue,
           .squarePositions = std::move(shelves),
           .primaryPosition = {1, 1},
           .secondaryPosition = {1, 1},
           .bubblePosition = {125, 1},
           .bubbleTranslationKey = "puzzle.tutorial.smoothie.third"});
  // Marked when the step is queued, not when it has been seen, so it isn't added again if the
  // player leaves before it.
  TutorialPort::Get().CompleteTutorial(kJamCupsTutorial);
}

void Match3TutorialController::Clear() {
  // The order matters: a waiting routine holds a pointer to its step, and `activeTutorial` may
  // point to one too. Both must be gone before `steps` destroys them.
  StopAll();
  ClearOverlays();
  activeTutorial = &noTutorial;
  tutorials.clear();
  steps.clear();
}

void Match3TutorialController::ClearOverlays() {
  match3TutorialFadeController->Clear();
  match3TutorialArrowController->Clear();
  match3TutorialBubbleController->Clear();
  match3TutorialSwapHandController->Clear();
  match3TutorialDoubleClickHandController->Clear();
}

void Match3TutorialController::SetOverlaysActive(bool active) {
  match3TutorialFadeController->Object().SetActive(active);
  match3TutorialArrowController->Object().SetActive(active);
  match3TutorialBubbleController->Object().SetActive(active);
  match3TutorialSwapHandController->Object().SetActive(active);
  match3TutorialDoubleClickHandController->Object().SetActive(active);
}

void Match3TutorialController::StartTutorials() {
  // Between two steps `activeTutorial` is still the one that has ended, so a call during the pause
  // doesn't start the next step early.
  if (!HasTutorial() || activeTutorial != &noTutorial) return;
  SetOverlaysActive(true);
  GameplayCandyHintsManager::Instance->DeActivateHints();
  StartTutorial(*tutorials.front());
}

void Match3TutorialController::StartTutorial(I_Tutorial& step) {
  // The level may have been completed while this step was waiting for its turn.
  if (PlayState()->IsComplete()) return EndTutorials();
  activeTutorial = &step;
  step.Start();
}

void Match3TutorialController::OnTutorialComplete() {
  // Nothing is erased if the active step has been removed already, so a second report of the same
  // end can't start the next step twice.
  if (std::erase(tutorials, activeTutorial) == 0) return;
  ClearOverlays();
  if (!tutorials.empty()) {
    // During the pause the ended step still decides about input. Going back to `noTutorial` here
    // would allow every move until the next step starts.
    Run(WaitAndShowTutorial(tutorials.front()));
    return;
  }
  activeTutorial = &noTutorial;
  GameplayCandyHintsManager::Instance->ActivateHints();
  Run(ClearTutorialControllers());
  const MyMatch3BoosterManager& boosters = *MyMatch3BoosterManager::Instance;
  // Either source is enough, but only at move number 0: a rush level of 2 with no booster selected
  // starts the routine, while the same at move number 3 doesn't.
  const bool anyDue = BoosterRushPort::Get().BoosterRushCurrentLevel() > 0 || boosters.CheckAnyBoosterSelected();
  if (anyDue && boosters.GetBoosterActivationMoveNumber() == 0) Run(WaitAndActivateBoosters());
}

void Match3TutorialController::EndTutorials() {
  // Has to come before Run below, or it would also stop the routine that switches off the
  // overlays. `steps` is kept, unlike in Clear, since a step may be what led here.
  StopAll();
  ClearOverlays();
  tutorials.clear();
  activeTutorial = &noTutorial;
  Run(ClearTutorialControllers());
}

Routine Match3TutorialController::WaitAndShowTutorial(I_Tutorial* step) {
  if (step->GetNextTutorialWait() != 0) {
    co_await Seconds(step->GetNextTutorialWait());
  } else {
    co_await WaitForStillBoard();
  }
  StartTutorial(*step);
}

Routine Match3TutorialController::WaitAndActivateBoosters() {
  // The lock lives as long as this routine, so input is held through both waits, until the
  // boosters are done.
  const Lock input = PlayState()->HoldInput("AfterTutorial", this);
  co_await WaitForStillBoard();
  co_await MyMatch3BoosterManager::Instance->WaitAndActivateBoosters();
}

Routine Match3TutorialController::ClearTutorialControllers() {
  // Switching the objects off at once would cut the fades that ClearOverlays has just begun.
  co_await Seconds(kOverlaysLinger);
  SetOverlaysActive(false);
}
