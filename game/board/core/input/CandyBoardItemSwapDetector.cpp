#include "game/board/core/input/CandyBoardItemSwapDetector.h"

#include "engine/input/InputFeed.h"
#include "engine/time/Clock.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"

REGISTER(CandyBoardItemSwapDetector);

namespace {

constexpr float kDoubleClickTime = 0.5f;
constexpr float kMinDragTime = 0.05f;
constexpr float kMinSquaredDrag = 0.2f;
constexpr float kRestTime = 0.3f;

bool HasLevel() { return MyBoardManager::Instance && MyBoardManager::Instance->currentLevel; }

SquarePos SquareAt(Vec2 point) { return MyBoardManager::Instance->RealPositionToSquarePosition(point); }

}  // namespace

void CandyBoardItemSwapDetector::OnPressed(const Touch& touch) {
  if (!HasLevel()) return;
  const SquarePos square = SquareAt(touch.World());
  // A second tap must be on the same square. After a swipe, a quick press may be the start of the next swipe instead.
  const bool isSecondTap = clickTime && Clock::Unscaled() - *clickTime < kDoubleClickTime && !dragTerminated &&
                           square == SquareAt(initialDragPosition);
  IsMouseReleased = false;
  finger = touch.finger;
  initialDragPosition = touch.World();
  dragTime = 0;
  const bool reachesSquare = BoardCandyObstacleItemHandler::Tap(square);
  DropCandyItemManager::Tap(square);
  dragTerminated = reachesSquare && Match3UserControls::Instance->OnClick(square);
  SquareGroupBlockManager::Instance->TouchBlockAt(square);
  if (isSecondTap && !dragTerminated) Match3UserControls::Instance->OnDoubleClick(square);
  clickTime = Clock::Unscaled();
}

void CandyBoardItemSwapDetector::OnHeld(const Touch& touch) {
  if (touch.finger != finger || !HasLevel()) return;
  dragTime += Clock::UnscaledDelta();
  if (dragTime > kMinDragTime) Swipe(touch);
  // The swipe is done, so ignore this finger from now on. Players who play fast press with the other thumb before they
  // lift this one.
  if (dragTerminated) return InputFeed::LetGo(touch.finger);
  // A finger that rests here may be the thumb that holds the device. So the next finger may take over.
  if (dragTime > kRestTime) InputFeed::YieldToNextPress(touch.finger);
}

void CandyBoardItemSwapDetector::OnReleased(const Touch& touch) {
  if (touch.finger != finger) return;
  IsMouseReleased = true;
  if (!HasLevel()) return;
  // A quick flick may end before OnHeld has recognised the swipe.
  if (!touch.cancelled) Swipe(touch);
  // Only a tap leaves its square selected. Otherwise, after a refused swipe, the next press on a neighbouring square
  // would swap the two.
  if (dragTerminated || touch.cancelled || HasGoneFar(touch)) Match3UserControls::Instance->TerminateSelection();
}

void CandyBoardItemSwapDetector::Swipe(const Touch& touch) {
  if (dragTerminated || !HasGoneFar(touch)) return;
  const SquarePos direction = SquarePos::PosFromVector2((touch.World() - initialDragPosition).Normalized());
  if ((direction.SquareCol == 0) == (direction.SquareRow == 0)) return;
  dragTerminated = true;
  Match3UserControls::Instance->OnSwap(SquareAt(initialDragPosition), direction);
}

bool CandyBoardItemSwapDetector::HasGoneFar(const Touch& touch) const {
  const Vec2 drag = touch.World() - initialDragPosition;
  return drag.Dot(drag) > kMinSquaredDrag;
}

void CandyBoardItemSwapDetector::OnClicked(const Touch& touch) {
  // A diagonal drag is no tap. If the finger slips over the edge of a square, the tap counts for the square where it
  // began.
  if (touch.finger != finger || dragTerminated || !HasLevel() || HasGoneFar(touch)) return;
  Match3UserControls::Instance->OnDoubleClick(SquareAt(initialDragPosition));
}
