#pragma once

#include <memory>
#include <vector>

#include "engine/time/Routine.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/level/tutorials/I_Tutorial.h"

struct TutorialModel;

// Runs the steps of the level file one after another. The active one decides which input is allowed, and hears what
// the player does. The boosters that the level was entered with wait until the last one has ended.
class Match3TutorialController final : public BoardManager<Match3TutorialController>, public I_BoardTutorial {
 public:
  static void Describe(Description<Match3TutorialController>& type);

  // A level whose steps are not for this player gets none.
  void Init(const CandyLevelModelData& levelModel);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  // Clears the overlays and forgets the steps.
  void Clear() override;

  bool HasTutorial() const override { return !tutorials.empty(); }
  bool IsAnyTutorialActive() const { return !tutorials.empty(); }
  // Does nothing while they run already.
  void StartTutorials();
  // The active step has ended.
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

  // Never none. An ended step stays here until the next one starts.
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
  // All steps of the level, since one that ends is still running its own code; and those that have not ended.
  std::vector<std::unique_ptr<I_Tutorial>> steps;
  std::vector<I_Tutorial*> tutorials;
};
