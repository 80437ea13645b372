#pragma once

#include <string_view>

#include "game/board/core/level/TutorialModel.h"
#include "game/level/tutorials/I_Tutorial.h"

enum class Match3BoosterType;

// What all steps share. A step reports its end once, and its timers end with it.
class TutorialStep : public Tracked, public NullTutorialMode {
 public:
  explicit TutorialStep(TutorialModel model) : _tutorialModel(std::move(model)) {}
  void Prepare(const TutorialOverlays& sceneOverlays, Callback<> completeAction) override;

 protected:
  void Complete();
  SquarePos ArrowSquare() const;
  void ShowFade() const;
  void ShowBubble() const;
  // With the sign that it may be tapped, and the arrow on the moves if the model asks for it.
  void ShowTappableBubble(Callback<> tapped) const;
  void ShowSwapHand() const;
  void ShowDoubleClickHand() const;

  const TutorialModel _tutorialModel;
  TutorialOverlays overlays;
  // The player has done what was asked.
  bool done = false;

 private:
  Callback<> onComplete;
};

// Allows nothing but what a derived class opens.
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

// A note, which comes again with the next try.
class TutorialTapToContinue final : public GuidedTutorialStep {
 public:
  using GuidedTutorialStep::GuidedTutorialStep;
  void Start() override;
  void MockUserInput() override { Complete(); }
};

// First the tool's button, then its square; once for each player. It is passed over, and stays due, when the player
// could not do what it asks, and ends when the last such tool is used on another device.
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

// Allows everything, and ends on whatever the player does next.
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
  // Lets the board's own hints run, and shows the hand if the player has not acted after a while.
  void HintWith(void (TutorialStep::*showHand)() const);
};

// A bubble that goes by itself.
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
