#pragma once

#include <string_view>

#include "game/board/core/level/TutorialModel.h"
#include "game/level/tutorials/I_Tutorial.h"

enum class Match3BoosterType;

// Base class of all steps. A step reports its end only once, and its timers stop when it is deleted.
class TutorialStep : public Tracked, public NullTutorialMode {
 public:
  explicit TutorialStep(TutorialModel model) : _tutorialModel(std::move(model)) {}
  void Prepare(const TutorialOverlays& sceneOverlays, Callback<> completeAction) override;

 protected:
  void Complete();
  SquarePos ArrowSquare() const;
  void ShowFade() const;
  void ShowBubble() const;
  // Shows the bubble with a sign that the player can tap it. If the model highlights the moves, an arrow points at
  // them.
  void ShowTappableBubble(Callback<> tapped) const;
  void ShowSwapHand() const;
  void ShowDoubleClickHand() const;

  const TutorialModel _tutorialModel;
  TutorialOverlays overlays;
  // Whether the player has done what the step asks for.
  bool done = false;

 private:
  Callback<> onComplete;
};

// Base class of steps that allow no input, except what the derived class allows.
class GuidedTutorialStep : public TutorialStep {
 public:
  using TutorialStep::TutorialStep;
  bool IsDoubleClickActionAllowed(SquarePos) const override { return false; }
  bool IsSwapActionAllowed(SquarePos, SquarePos) const override { return false; }
  bool IsClickActionAllowed(SquarePos) const override { return false; }
  bool IsBoosterSelectionAllowed() const override { return false; }
};

class TutorialSwap final : public GuidedTutorialStep {
 public:
  using GuidedTutorialStep::GuidedTutorialStep;
  void Start() override;
  void MockUserInput() override;
  void OnBoardSwapAction() override;
  bool IsSwapActionAllowed(SquarePos positionA, SquarePos positionB) const override;
  bool IsClickActionAllowed(SquarePos position) const override;
};

class TutorialDoubleTab final : public GuidedTutorialStep {
 public:
  using GuidedTutorialStep::GuidedTutorialStep;
  void Start() override;
  void MockUserInput() override;
  void OnBoardDoubleClickAction() override;
  bool IsDoubleClickActionAllowed(SquarePos position) const override;
};

// Shows a note until the player taps it. The note comes again whenever the level is played.
class TutorialTapToContinue final : public GuidedTutorialStep {
 public:
  using GuidedTutorialStep::GuidedTutorialStep;
  void Start() override;
  void MockUserInput() override { Complete(); }
};

// Teaches a tool: the player presses its button, and then a certain square. Each player gets this only once. If the
// player can't use the tool now, the step is skipped and comes another time. The step also ends if another device uses
// the last tool of this kind.
class ToolTutorialStep : public GuidedTutorialStep {
 public:
  void Start() override;
  void MockUserInput() override;
  void OnBoardClickAction() override;
  bool IsClickActionAllowed(SquarePos position) const override;
  bool IsBoosterSelectionAllowed() const override { return !done && !hammerSelectionComplete; }

 protected:
  struct Lesson {
    Match3BoosterType tool;
    std::string_view doneFlag;
    float arrowAngle;
    void (TutorialFadeHandler::*liftButton)();
  };

  ToolTutorialStep(TutorialModel model, Lesson lesson) : GuidedTutorialStep(std::move(model)), lesson(lesson) {}
  void OnToolSelected();

 private:
  void OnToolsCounted();

  const Lesson lesson;
  bool hammerSelectionComplete = false;
};

struct TutorialMallet final : ToolTutorialStep {
  explicit TutorialMallet(TutorialModel model);
  void OnMalletSelectionAction() override { OnToolSelected(); }
};

struct TutorialMagicWand final : ToolTutorialStep {
  explicit TutorialMagicWand(TutorialModel model);
  void OnMultiColorBoosterHammerSelectionAction() override { OnToolSelected(); }
};

struct TutorialMultiRocketBooster final : ToolTutorialStep {
  explicit TutorialMultiRocketBooster(TutorialModel model);
  void OnCrossSelectionAction() override { OnToolSelected(); }
};

struct TutorialTNTBooster final : ToolTutorialStep {
  explicit TutorialTNTBooster(TutorialModel model);
  void OnBombSelectionAction() override { OnToolSelected(); }
};

// Base class of steps that allow everything, and end with whatever the player does next.
class FreeTutorialStep : public TutorialStep {
 public:
  using TutorialStep::TutorialStep;
  void OnBoardSwapAction() override { End(); }
  void OnBoardClickAction() override { End(); }
  void OnBoardDoubleClickAction() override { End(); }
  void OnMalletSelectionAction() override { End(); }
  void OnMultiColorBoosterHammerSelectionAction() override { End(); }
  void OnCrossSelectionAction() override { End(); }
  void OnBombSelectionAction() override { End(); }

 protected:
  void End();
  virtual void Leave() { Complete(); }
  // Lets the board show its own hints. If the player does nothing for some seconds, also shows the hand.
  void HintWith(void (TutorialStep::*showHand)() const);
};

// Shows a bubble that disappears by itself.
class TutorialTemp final : public FreeTutorialStep {
 public:
  using FreeTutorialStep::FreeTutorialStep;
  void Start() override;

 private:
  void Leave() override;
};

struct TutorialHintSwap final : FreeTutorialStep {
  using FreeTutorialStep::FreeTutorialStep;
  void Start() override { HintWith(&TutorialHintSwap::ShowSwapHand); }
};

struct TutorialDoubleTapHint final : FreeTutorialStep {
  using FreeTutorialStep::FreeTutorialStep;
  void Start() override { HintWith(&TutorialDoubleTapHint::ShowDoubleClickHand); }
};
