/*
 * Runs the steps of a tutorial: they show the overlays, decide which input the board may take, and
 * report when the player has finished. Prepare must come before Start, because it hands over the
 * overlays and the action that Complete calls. After that, events from the board, the bubble and
 * the timers drive a step. Steps that teach a move let only that move through, while free steps
 * end on whatever the player does first. Where the ending is delayed, done is set before the
 * delay, so that later events don't start it again.
 */
#include "game/level/tutorials/TutorialSteps.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/powerups/Match3BoosterItem.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/tutorials/TutorialBubbleHandler.h"
#include "game/level/tutorials/TutorialFadeHandler.h"
#include "game/level/tutorials/TutorialPointers.h"
#include "game/ports/TutorialPort.h"

namespace {

constexpr Vec3 kBesideTheMoves{0.2f, 0.1f, 0};
// The arrow points down at angle 0. A quarter turn clockwise makes it point left, at the panel
// from its right side.
constexpr float kPointingLeft = -90;
constexpr float kSecondsAfterDoubleClick = 0.5f;
constexpr float kTemporarySeconds = 4;
constexpr float kSecondsBeforeHand = 3;

MyMatch3BoosterManager& Tools() { return *MyMatch3BoosterManager::Instance; }

// The target is whatever an overload of SetArrowPosition takes: a square, or a widget with or
// without an offset.
void Point(TutorialArrowHandler& arrow, float angle, auto&&... target) {
  arrow.SetArrowPosition(target...);
  arrow.SetRotation(angle);
  arrow.FadeInArrow();
}

}  // namespace

void TutorialStep::Prepare(const TutorialOverlays& sceneOverlays, Callback<> completeAction) {
  overlays = sceneOverlays;
  onComplete = std::move(completeAction);
}

void TutorialStep::Complete() {
  done = true;
  // The member is emptied before the action runs, and nothing here uses the step after the call.
  // This matters if the action deletes the step.
  std::exchange(onComplete, nullptr)();
}

SquarePos TutorialStep::ArrowSquare() const {
  // The casts cut off a fraction and don't round, so 3.9 would become 3.
  return {int(_tutorialModel.arrowPosition.x), int(_tutorialModel.arrowPosition.y)};
}

void TutorialStep::ShowFade() const {
  overlays.fade->MaskBoard(_tutorialModel.squarePositions);
  overlays.fade->ShowFade(_tutorialModel.highlightMoves, _tutorialModel.highlightTargets);
}

void TutorialStep::ShowBubble() const {
  overlays.bubble->SetBubblePosition(_tutorialModel.bubblePosition);
  overlays.bubble->SetText(Terms::Get(_tutorialModel.bubbleTranslationKey));
  overlays.bubble->FadeInBubble();
}

void TutorialStep::ShowTappableBubble(Callback<> tapped) const {
  // Only the moves get an arrow. Highlighted goals have just their opening in the veil.
  if (_tutorialModel.highlightMoves)
    Point(*overlays.arrow, kPointingLeft, *overlays.fade->movesAreaRef, kBesideTheMoves);
  overlays.bubble->RegisterClick(std::move(tapped));
  overlays.bubble->ActivateContinueIcon();
  ShowBubble();
}

void TutorialStep::ShowSwapHand() const {
  TutorialHandSwapHandler& hand = *overlays.swapHand;
  // The hand swipes from the secondary to the primary square. TutorialSwap accepts the swap in
  // both directions.
  hand.SetPosition(_tutorialModel.secondaryPosition);
  hand.SetSwapToPosition(_tutorialModel.primaryPosition);
  hand.SetRotation(float(_tutorialModel.arrowAngle));
  hand.SetItem(_tutorialModel.itemType);
  // Must come last, because it builds the movement from the position and the destination set
  // above.
  hand.ShowSwapHand();
}

void TutorialStep::ShowDoubleClickHand() const {
  // The hand stands on arrowPosition, but TutorialDoubleTab accepts a double click on
  // primaryPosition, so the model has to make the two fit together.
  overlays.doubleClickHand->SetPosition(ArrowSquare());
  overlays.doubleClickHand->SetRotation(float(_tutorialModel.arrowAngle));
  overlays.doubleClickHand->ShowDoubleClickHand();
}

void TutorialSwap::Start() {
  ShowFade();
  ShowSwapHand();
  ShowBubble();
}

void TutorialSwap::MockUserInput() {
  const SquarePos from = _tutorialModel.primaryPosition;
  // The second argument is the difference of the squares: from (3, 4) to (4, 4) it is (1, 0).
  Match3UserControls::Instance->OnSwap(from, _tutorialModel.secondaryPosition - from);
}

void TutorialSwap::OnBoardSwapAction() {
  // Setting done at once makes IsSwapActionAllowed refuse another swap while the completion is
  // still pending.
  if (std::exchange(done, true)) return;
  overlays.fade->HideFade();
  overlays.swapHand->HideSwapHand();
  overlays.bubble->FadeOutBubble();
  // Even a delay of 0 takes Complete out of the board's own call, so the step doesn't report its
  // end in the middle of the swap event.
  Tween::After(this, 0, [this] { Complete(); });
}

bool TutorialSwap::IsSwapActionAllowed(SquarePos positionA, SquarePos positionB) const {
  // Both click tests accept either square, so without the comparison a swap of a square with
  // itself would pass.
  return !done && positionA != positionB && IsClickActionAllowed(positionA) && IsClickActionAllowed(positionB);
}

bool TutorialSwap::IsClickActionAllowed(SquarePos position) const {
  return position == _tutorialModel.primaryPosition || position == _tutorialModel.secondaryPosition;
}

void TutorialDoubleTab::Start() {
  ShowFade();
  ShowDoubleClickHand();
  ShowBubble();
}

void TutorialDoubleTab::MockUserInput() { Match3UserControls::Instance->OnDoubleClick(_tutorialModel.primaryPosition); }

void TutorialDoubleTab::OnBoardDoubleClickAction() {
  if (std::exchange(done, true)) return;
  overlays.fade->HideFade();
  overlays.doubleClickHand->HideDoubleClickHand();
  overlays.bubble->FadeOutBubble();
  // Leaves half a second before the end is reported. Since done is already set, a further double
  // click is refused in that time.
  Tween::After(this, kSecondsAfterDoubleClick, [this] { Complete(); });
}

bool TutorialDoubleTab::IsDoubleClickActionAllowed(SquarePos position) const {
  return !done && position == _tutorialModel.primaryPosition;
}

// The base class refuses swaps, clicks and tools, so apart from the mock input only a tap on the
// bubble ends this step.
void TutorialTapToContinue::Start() {
  ShowFade();
  ShowTappableBubble({this, [this] { Complete(); }});
}

// The four tool lessons differ in this data and in the selection event that they forward to
// OnToolSelected. An arrow angle of 90 points right, 45 down and to the right.
TutorialMallet::TutorialMallet(TutorialModel model)
    : ToolTutorialStep(std::move(model),
                       {Match3BoosterType::Mallet, "HammerTutorial", 45, &TutorialFadeHandler::MaskHammer}) {}

TutorialMagicWand::TutorialMagicWand(TutorialModel model)
    : ToolTutorialStep(std::move(model), {Match3BoosterType::MagicWand, "MagicWandTutorial", 90,
                                          &TutorialFadeHandler::MaskMultiColorBoosterHammer}) {}

TutorialMultiRocketBooster::TutorialMultiRocketBooster(TutorialModel model)
    : ToolTutorialStep(std::move(model), {Match3BoosterType::CrossBooster, "CrossBoosterTutorial", 90,
                                          &TutorialFadeHandler::MaskCrossBooster}) {}

TutorialTNTBooster::TutorialTNTBooster(TutorialModel model)
    : ToolTutorialStep(std::move(model), {Match3BoosterType::BombBooster, "BombBoosterTutorial", 90,
                                          &TutorialFadeHandler::MaskBombBooster}) {}

void ToolTutorialStep::Start() {
  Match3BoosterItem& button = Tools().ButtonOf(lesson.tool);
  // The step may start before ToolComponents has set the kind of the button.
  if (button.boosterType != lesson.tool) button.SetType(lesson.tool);
  // The square is tested before the lesson begins, since a tool that can't be used there would
  // leave the player with no allowed move.
  const bool canBeDone = button.IsAvailable() && Tools().CanUseOn(lesson.tool, _tutorialModel.primaryPosition);
  // A skipped step completes inside Start, so the completion action runs before Start returns. The
  // flag isn't stored here, and the lesson can come another time.
  if (!canBeDone || TutorialPort::Get().IsTutorialComplete(lesson.doneFlag)) return Complete();
  // The flag is stored when the lesson begins, not when it ends, so a lesson that is left halfway
  // counts as done.
  TutorialPort::Get().CompleteTutorial(lesson.doneFlag);
  Tools().PutArmedToolAway();
  (*overlays.fade.*lesson.liftButton)();
  // No opening is needed yet: the button has been lifted above the veil.
  overlays.fade->ShowFade(false, false);
  Point(*overlays.arrow, lesson.arrowAngle, *button.Object().Get<Rect>());
  DataStoreManager::BoosterTypeAmountChange.Add(this, &ToolTutorialStep::OnToolsCounted);
}

void ToolTutorialStep::OnToolsCounted() {
  // The event doesn't say which tool has changed, so the step asks its own button and goes on
  // while that is still available.
  if (done || Tools().ButtonOf(lesson.tool).IsAvailable()) return;
  Tools().PutArmedToolAway();
  Complete();
}

void ToolTutorialStep::OnToolSelected() {
  // This flag switches the step to its second half: tools can no longer be selected, and the
  // square can be clicked. A repeated selection event changes nothing.
  if (done || std::exchange(hammerSelectionComplete, true)) return;
  // Puts the button back below the veil before ShowFade makes the openings for the squares.
  overlays.fade->Clear();
  ShowFade();
  Point(*overlays.arrow, float(_tutorialModel.arrowAngle), ArrowSquare());
  ShowBubble();
}

void ToolTutorialStep::MockUserInput() {
  if (done) return;
  // The tool has to be armed by its button first, because the next call uses whichever tool is
  // armed.
  Tools().ButtonOf(lesson.tool).OnButtonClick();
  Tools().UseArmedBoosterOn(_tutorialModel.primaryPosition);
}

void ToolTutorialStep::OnBoardClickAction() { Complete(); }

bool ToolTutorialStep::IsClickActionAllowed(SquarePos position) const {
  return hammerSelectionComplete && position == _tutorialModel.primaryPosition;
}

void FreeTutorialStep::End() {
  // The first event wins. Leave may finish later, as in TutorialTemp, and done keeps further
  // events out until then.
  if (!std::exchange(done, true)) Leave();
}

void FreeTutorialStep::HintWith(void (TutorialStep::*showHand)() const) {
  GameplayCandyHintsManager::Instance->ActivateHints();
  Tween::After(this, kSecondsBeforeHand, [this, showHand] {
    // The player may have ended the step during the wait while the object still exists, so the
    // hand is shown only if done is still false.
    if (!done) (this->*showHand)();
  });
}

// A tap on the bubble, the timer of 4 seconds or an action of the player can end this step. All of
// them go through End, so only the first counts.
void TutorialTemp::Start() {
  ShowTappableBubble({this, [this] { End(); }});
  overlays.bubble->ScaleUpBubble();
  GameplayCandyHintsManager::Instance->ActivateHints();
  Tween::After(this, kTemporarySeconds, [this] { End(); });
}

void TutorialTemp::Leave() {
  // End can be called from the bubble's own tap or from a board event. The delay lets that call
  // finish before the bubble is taken away.
  Tween::After(this, 0, [this] {
    overlays.bubble->FadeOutBubble();
    overlays.bubble->ScaleDownBubble();
    Complete();
  });
}
