#pragma once

#include "engine/objects/Callback.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class TutorialArrowHandler;
class TutorialBubbleHandler;
class TutorialDoubleTabHandController;
class TutorialFadeHandler;
class TutorialHandSwapHandler;

// The things that a step can show on the screen.
struct TutorialOverlays {
  Ref<TutorialFadeHandler> fade;
  Ref<TutorialArrowHandler> arrow;
  Ref<TutorialBubbleHandler> bubble;
  Ref<TutorialHandSwapHandler> swapHand;
  Ref<TutorialDoubleTabHandController> doubleClickHand;
};

// One step of a level's tutorial. It shows something, allows some input, and ends when the player has done what it asks
// for.
class I_Tutorial {
 public:
  virtual ~I_Tutorial() = default;

  virtual void Prepare(const TutorialOverlays& overlays, Callback<> onComplete) = 0;
  virtual void Start() = 0;
  // Does what the step asks for, so that the automatic player gets on.
  virtual void MockUserInput() = 0;

  // These three are called after the player has acted: a swap was counted as a move, a tool was used on a square, a
  // double tap was counted as a move.
  virtual void OnBoardSwapAction() = 0;
  virtual void OnBoardClickAction() = 0;
  virtual void OnBoardDoubleClickAction() = 0;
  virtual void OnMalletSelectionAction() = 0;
  virtual void OnMultiColorBoosterHammerSelectionAction() = 0;
  virtual void OnCrossSelectionAction() = 0;
  virtual void OnBombSelectionAction() = 0;

  virtual bool IsDoubleClickActionAllowed(SquarePos position) const = 0;
  virtual bool IsSwapActionAllowed(SquarePos positionA, SquarePos positionB) const = 0;
  virtual bool IsClickActionAllowed(SquarePos position) const = 0;
  virtual bool IsBoosterSelectionAllowed() const = 0;

  // The seconds to wait after the previous step has ended. If it is 0, this step starts when the board is at rest.
  virtual float GetNextTutorialWait() const = 0;
  virtual void SetNextTutorialWait(float wait) = 0;
};

// Stands in when there is no tutorial. Shows nothing, allows everything and never ends.
class NullTutorialMode : public I_Tutorial {
 public:
  void Prepare(const TutorialOverlays&, Callback<>) override {}
  void Start() override {}
  void MockUserInput() override {}
  void OnBoardSwapAction() override {}
  void OnBoardClickAction() override {}
  void OnBoardDoubleClickAction() override {}
  void OnMalletSelectionAction() override {}
  void OnMultiColorBoosterHammerSelectionAction() override {}
  void OnCrossSelectionAction() override {}
  void OnBombSelectionAction() override {}
  bool IsDoubleClickActionAllowed(SquarePos) const override { return true; }
  bool IsSwapActionAllowed(SquarePos, SquarePos) const override { return true; }
  bool IsClickActionAllowed(SquarePos) const override { return true; }
  bool IsBoosterSelectionAllowed() const override { return true; }
  float GetNextTutorialWait() const override { return NextTutorialWait; }
  void SetNextTutorialWait(float wait) override { NextTutorialWait = wait; }

 private:
  float NextTutorialWait = 0;
};
