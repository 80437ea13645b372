/*
 * Runs the cycle of a letter box between open and closed. A hit reaches Animate, which sends the
 * letter off and starts CloseLetterBox. A later RegisterMove starts OpenWhenIdle, which ends in
 * OpenLetterBox and makes the box ready for the next hit. Once the manager's AllPermanentlyClosed
 * is set, hits are ignored and both routines stop at their next check. The view only chooses the
 * state in which a box first appears.
 */
#include "game/board/pieces/obstacles/letterbox/LetterBoxObstacleController.h"

#include <utility>

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/board/pieces/obstacles/letterbox/LetterBoxManager.h"
#include "game/core/services/DebugClass.h"

REGISTER(LetterBoxObstacleController);
REGISTER(LetterBoxObstacleView);

namespace {

constexpr ObstacleItemType kWithLetter = ObstacleItemType::LetterBoxCandy1;
constexpr ObstacleItemType kEmpty = ObstacleItemType::LetterBoxCandy2;
constexpr ObstacleItemType kClosed = ObstacleItemType::LetterBoxCandy3;

constexpr std::string_view LetterboxOpen_Idle = "LetterboxOpen_Idle";
constexpr std::string_view LetterBoxClose_idle = "LetterBoxClose_idle";
constexpr std::string_view LetterBox_EmptyOpenClick = "LetterBox_EmptyOpenClick";
constexpr std::string_view LetterBox_CloseClick = "LetterBox_CloseClick";
constexpr std::string_view LetterBox_OpenClick = "LetterBox_OpenClick";
constexpr std::string_view LetterBox_Open = "LetterBox_Open";
constexpr std::string_view Letter_EmptyToClose = "Letter_EmptyToClose";
constexpr std::string_view Letter_Collect = "Letter_Collect";
constexpr std::string_view AnimationKey = "LatterBox";

constexpr float kBeat = 0.1f;
constexpr float kBusySeconds = 0.2f;
constexpr double kRestSeconds = 2;

bool AreAllClosedForGood() { return LetterBoxManager::Instance->AllPermanentlyClosed; }

}  // namespace

void LetterBoxObstacleController::Describe(Description<LetterBoxObstacleController>& type) {
  type.Base<BoardCandyObstacleItemController>();
}

void LetterBoxObstacleController::Animate(Callback<> /*nearEnd*/, Callback<> /*startFall*/, Callback<> /*onComplete*/) {
  // CurrentType stays LetterBoxCandy1 for 0.1 seconds after a hit, until CloseLetterBox changes
  // it. During that time only isLetterBoxHit prevents a second hit from sending the same letter
  // again.
  if (isLetterBoxHit || AreAllClosedForGood() || CurrentType != kWithLetter) return;
  isLetterBoxHit = true;
  PlayState(Letter_Collect);
  Run(CloseLetterBox());
  const std::string key =
      BoardAnimationTrackMaster::Instance->AsignAnimation(Concat(AnimationKey, obstacleItemModel->durability), this);
  // The animation stays assigned for 0.2 seconds, which covers the 0.1 seconds until the box
  // closes. The lambda keeps its own copy of the key, because it runs after this method has
  // returned.
  Tween::After(this, kBusySeconds, [key] { BoardAnimationTrackMaster::Instance->UnAssignAnimation(key); });
  BoardChores::SendToGoal(Object().Position(), Match3TargetItemEnum::LetterBox);
  LetterBoxManager::Instance->CheckGoalSoon(kBeat);
}

void LetterBoxObstacleController::AnimateDestroy(SquarePos /*squarePosition*/) {
  DebugClass::DebugErrorMessage("Animate destroy::::", StateName());
}

void LetterBoxObstacleController::AnimateClick() {
  if (BoardChores::IsBusy() || OpenLetterBoxRoutine) return;
  if (AreAllClosedForGood() || CurrentType == kClosed) return PlayState(LetterBox_CloseClick);
  PlayState(CurrentType == kEmpty ? LetterBox_EmptyOpenClick : LetterBox_OpenClick);
}

void LetterBoxObstacleController::RegisterMove() {
  // The waiting routine reads isOverdue on every pass. So this move changes what the box waits
  // for, and no second routine is needed.
  if (OpenLetterBoxRoutine) return void(isOverdue = true);
  if (CurrentType != kClosed) return;
  isOverdue = LetterBoxManager::Instance->IsHurried();
  OpenLetterBoxRoutine = Run(OpenWhenIdle());
}

void LetterBoxObstacleController::OpenLetterBox() {
  // A box that is refused here stays closed until another move starts OpenWhenIdle again.
  if (MyBoardManager::Instance->IsBoardMoving() || !canOpen) return;
  PlayState(LetterBox_Open);
  ChangeObstacleStateType(kWithLetter);
  isLetterBoxHit = false;
}

void LetterBoxObstacleController::PermanentCloseLetterBox() {
  // After the clip Letter_EmptyToClose, the animator plays LetterBoxClose_idle by itself.
  PlayState(CurrentType == kClosed ? LetterBoxClose_idle : Letter_EmptyToClose);
  ChangeObstacleStateType(kClosed);
  // canOpen stays false until OnUseEnded, so OpenLetterBox has no effect on this box for as long
  // as it is in use.
  canOpen = isLetterBoxHit = false;
  // Closing a single box this way also makes all others ignore hits and moves.
  LetterBoxManager::Instance->AllPermanentlyClosed = true;
}

void LetterBoxObstacleController::ChangeObstacleStateType(ObstacleItemType _obstacleItemType) {
  if (!SwitchTo(_obstacleItemType)) DebugClass::DebugErrorMessage("Set failed", " -- ", StateName());
  // Changes even if SwitchTo fails. The failure is only logged, and later hits, clicks and moves
  // go by the new type.
  CurrentType = _obstacleItemType;
}

void LetterBoxObstacleController::ChangeObstacleTypeToOpenLetterBoxWithLetter() {
  // Don't replace the model as ChangeObstacleStateType does, because the box's object is still being created. Both open
  // types accept the same hits, so the wrong one does no harm.
  PlayState(LetterboxOpen_Idle);
  CurrentType = kWithLetter;
  isLetterBoxHit = false;
}

void LetterBoxObstacleController::OnMouseDown() {
  I_BoardTutorial* const tutorial = FindRole<I_BoardTutorial>();
  if (!tutorial || tutorial->IsClickActionAllowed(SquareUnder())) AnimateClick();
}

void LetterBoxObstacleController::OnUseEnded() {
  PerMoveObstacleController::OnUseEnded();
  CurrentType = ObstacleItemType::None;
  canOpen = true;
  isLetterBoxHit = isOverdue = false;
  LastOpenTime = 0;
}

Routine LetterBoxObstacleController::CloseLetterBox() {
  co_await Seconds(kBeat);
  // PermanentCloseLetterBox plays its own clip and sets the type. If that happened during the
  // wait, a second closing clip must not start over it.
  if (AreAllClosedForGood()) co_return;
  PlayState(Letter_EmptyToClose);
  ChangeObstacleStateType(kClosed);
  LastOpenTime = Clock::Now() + kRestSeconds;
}

Routine LetterBoxObstacleController::OpenWhenIdle() {
  // If the player moves quickly, the board may not be idle before the last move is made. So an overdue box does not
  // wait for that.
  co_await While([this] { return isOverdue ? LastOpenTime > Clock::Now() : BoardChores::IsBusy(); });
  co_await Seconds(kBeat);
  if (AreAllClosedForGood()) co_return;
  // A box hit at second 10 closes at 10.1 and may open from 12.1. If the board is idle at 11, this
  // line is reached at 11.1 and the box stays closed until a later move. If the board is idle at
  // 12.5, the box opens at 12.6.
  if (LastOpenTime <= Clock::Now()) OpenLetterBox();
}

void LetterBoxObstacleView::Describe(Description<LetterBoxObstacleView>& type) {
  type.Base<AnimatedObstacleView>().Field("_controller", &LetterBoxObstacleView::_controller);
}

void LetterBoxObstacleView::SetObstacleItemType(ObstacleItemType type) {
  if (std::exchange(IsSetSuccess, true)) return;
  // LetterBoxCandy2 takes this way too, so a box that is set up as empty appears with a letter.
  if (type != kClosed) return _controller->ChangeObstacleTypeToOpenLetterBoxWithLetter();
  animator->Play(LetterBoxClose_idle);
  // canOpen is still true and LastOpenTime is 0, so the first move can already open a box that
  // starts closed.
  _controller->CurrentType = kClosed;
}

void LetterBoxObstacleView::OnUseEnded() {
  AnimatedObstacleView::OnUseEnded();
  IsSetSuccess = false;
}
