/*
 * Shows the remaining moves and warns when they run low. Match3LimiViewMove picks one of five
 * boxes by the size of the number, hides the others, and lets the chosen Match3LimitMoveAmountView
 * set its text and clip. The count is read from Match3LimitsDataManager on every update, so
 * callers change it first and call UpdateMoveLimitView afterwards.
 */
#include "game/board/core/moves/Match3LimiViewMove.h"

#include "engine/audio/Audio.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/powerups/GamePlayCharacterPlayAnimationManager.h"

REGISTER(Match3LimitMoveAmountView);
REGISTER(Match3LimiViewMove);

namespace {

constexpr int kMaxCounted = 9999;
constexpr float kHop = 0.16f;
constexpr float kHopSeconds = 0.3f;

int MovesLeft() { return Match3LimitsDataManager::Instance->GetRemainingMoves(); }

}  // namespace

void Match3LimitMoveAmountView::Describe(Description<Match3LimitMoveAmountView>& type) {
  type.Field("text", &Match3LimitMoveAmountView::text)
      .Field("animator", &Match3LimitMoveAmountView::animator)
      .Field("isMoveUpdateStop", &Match3LimitMoveAmountView::isMoveUpdateStop);
}

void Match3LimitMoveAmountView::UpdateMoveLimitView() {
  if (isMoveUpdateStop) return;
  const std::string moves = Concat(MovesLeft());
  // Only a changed number hops, so repeated updates with the same count don't move the box.
  if (text->GetText() != moves) {
    text->SetText(moves);
    // Scale the box, because the animator already scales the number in it.
    hop.Complete();
    hop = Tween::PunchScale(Object(), kHop, kHopSeconds, 2);
  }
  const bool warns = MovesLeft() <= Match3LimiViewMove::kFewMoves && !PlayState()->IsComplete();
  // The animator is switched on for the change of clip and stays on only while the box warns.
  animator->SetEnabled(true);
  animator->Play(warns ? "Warning" : "Idle");
  animator->SetEnabled(warns);
}

void Match3LimitMoveAmountView::Shake() {
  if (!Object().IsActiveInTree()) return;
  animator->SetEnabled(true);
  animator->Play("Shake");
}

void Match3LimiViewMove::Describe(Description<Match3LimiViewMove>& type) {
  type.Field("oneDigitViewBox", &Match3LimiViewMove::oneDigitViewBox)
      .Field("twoDigitViewBox", &Match3LimiViewMove::twoDigitViewBox)
      .Field("threeDigitViewBox", &Match3LimiViewMove::threeDigitViewBox)
      .Field("fourDigitViewBox", &Match3LimiViewMove::fourDigitViewBox)
      .Field("infinite", &Match3LimiViewMove::infinite)
      .Field("lastFiveMoveBox", &Match3LimiViewMove::lastFiveMoveBox)
      .Field("_gamePlayCharacterPlayAnimationManager", &Match3LimiViewMove::_gamePlayCharacterPlayAnimationManager);
}

// The first update runs with ShowFiveMove off, so a level that begins with 5 moves or fewer opens
// without the sad animation and the sign. Later updates may show both.
void Match3LimiViewMove::StartLevel() {
  isInfinite = false;
  ShowFiveMove = false;
  lastFiveMoveBox->SetActive(false);
  UpdateMoveLimitView();
  ShowFiveMove = true;
}

void Match3LimiViewMove::UpdateMoveLimitView() {
  // This sticks: after a count of 10000 the infinite box stays, even at 9999, until StartLevel.
  if (MovesLeft() > kMaxCounted) isInfinite = true;
  // The exchange stores the new count and returns the old one. A step from 2 to 1 plays the sound,
  // but another update at 1 doesn't.
  if (std::exchange(heardMoves, MovesLeft()) > 1 && MovesLeft() == 1 && !PlayState()->IsComplete()) {
    Audio::Play("level/last-move");
  }
  if (MovesLeft() <= kFewMoves) {
    if (ShowFiveMove) _gamePlayCharacterPlayAnimationManager->SadAnimationPlay();
    lastFiveMoveBox->SetActive(ShowFiveMove);
  }
  Match3LimitMoveAmountView& shown = Box();
  for (const auto& box : {oneDigitViewBox, twoDigitViewBox, threeDigitViewBox, fourDigitViewBox, infinite}) {
    box->Object().SetActive(box.Get() == &shown);
  }
  shown.UpdateMoveLimitView();
}

Vec3 Match3LimiViewMove::GetDigitPoss() const { return Box().Object().Get<Rect>()->WorldCenter(); }

Match3LimitMoveAmountView& Match3LimiViewMove::Box() const {
  const int moves = MovesLeft();
  // 9 takes the one-digit box, 10 the next and 1000 the last. A negative count also lands in the
  // first.
  if (isInfinite || moves > kMaxCounted) return *infinite;
  if (moves < 10) return *oneDigitViewBox;
  if (moves < 100) return *twoDigitViewBox;
  return moves < 1000 ? *threeDigitViewBox : *fourDigitViewBox;
}
