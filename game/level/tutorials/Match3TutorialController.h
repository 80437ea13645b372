#pragma once

#include <memory>
#include <vector>

#include "engine/time/Routine.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/level/tutorials/I_Tutorial.h"

struct TutorialModel;

// Runs the tutorial steps in the level file one after another. The active step decides which input is allowed, and is
// told what the player does. Boosters that were chosen for the level are placed after the last step.
class Match3TutorialController final : public BoardManager<Match3TutorialController>, public I_BoardTutorial {
 public:
  static void Describe(Description<Match3TutorialController>& type);

  // Creates the steps of the level. There are none in random levels, or if the player's level has reached
  // `tutorialMaxLevel`.
  void Init(const CandyLevelModelData& levelModel);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  // Clears the overlays and forgets the steps.
  void Clear() override;

  bool HasTutorial() const override { return !tutorials.empty(); }
  bool IsAnyTutorialActive() const { return !tutorials.empty(); }
  // Does nothing if the steps are running already.
  void StartTutorials();
  // Removes the active step, which has ended, and starts the next one.
  void OnTutorialComplete();
  void EndTutorials();
  // Does what the active step asks for.
  void MockUserInput() { activeTutorial->MockUserInput(); }

  bool IsSwapActionAllowed(SquarePos positionA, SquarePos positionB) const override {
    return activeTutorial->IsSwapActionAllowed(positionA, positionB);
  }
  bool IsClickActionAllowed(SquarePos position) const override {
    return activeTutorial->IsClickActionAllowed(position);
  }
  bool IsDoubleClickActionAllowed(SquarePos position) const override {
    return activeTutorial->IsDoubleClickActionAllowed(position);
  }
  bool IsBoosterSelectionAllowed() const override { return activeTutorial->IsBoosterSelectionAllowed(); }

  void RaiseBoardSwapAction() override { activeTutorial->OnBoardSwapAction(); }
  void RaiseBoardClickAction() override { activeTutorial->OnBoardClickAction(); }
  void RaiseBoardDoubleClickAction() override { activeTutorial->OnBoardDoubleClickAction(); }
  void RaiseHammerSelectionAction() override { activeTutorial->OnMalletSelectionAction(); }
  void RaiseMultiColorBoosterHammerSelectionAction() override {
    activeTutorial->OnMultiColorBoosterHammerSelectionAction();
  }
  void RaiseCrossSelectionAction() override { activeTutorial->OnCrossSelectionAction(); }
  void RaiseBombSelectionAction() override { activeTutorial->OnBombSelectionAction(); }

  // Never null: without a tutorial it is `noTutorial`. A step that has ended stays here until the next one starts.
  I_Tutorial* activeTutorial = &noTutorial;

 private:
  void AddStep(const TutorialModel& model);
  void AddJamCupsCatchUp(const CandyLevelModelData& levelModel);
  void StartTutorial(I_Tutorial& step);
  void ClearOverlays();
  void SetOverlaysActive(bool active);
  Routine WaitAndShowTutorial(I_Tutorial* step);
  Routine WaitAndActivateBoosters();
  Routine ClearTutorialControllers();

  Ref<TutorialFadeHandler> match3TutorialFadeController;
  Ref<TutorialArrowHandler> match3TutorialArrowController;
  Ref<TutorialBubbleHandler> match3TutorialBubbleController;
  Ref<TutorialHandSwapHandler> match3TutorialSwapHandController;
  Ref<TutorialDoubleTabHandController> match3TutorialDoubleClickHandController;
  // The level that introduces the jam cups.
  int jamCupsLevel = 306;

  NullTutorialMode noTutorial;
  // The first list owns all steps of the level. It keeps steps that have ended, because they may still be running code.
  // The second list has only the steps that haven't ended.
  std::vector<std::unique_ptr<I_Tutorial>> steps;
  std::vector<I_Tutorial*> tutorials;
};
