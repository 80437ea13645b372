#include "game/board/core/input/CandyBoardItemSwapDetector.h"

#include "engine/time/Clock.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"

REGISTER(CandyBoardItemSwapDetector);

namespace {

constexpr float kDoubleClickTime = 0.5f;
constexpr float kLeastDragTime = 0.05f;
constexpr float kLeastSquaredDrag = 0.2f;

bool HasLevel() { return MyBoardManager::Instance && MyBoardManager::Instance->currentLevel; }

SquarePos SquareAt(Vec2 point) { return MyBoardManager::Instance->RealPositionToSquarePosition(point); }

}  // namespace

void CandyBoardItemSwapDetector::OnPressed(const Touch& touch) {
  if (!HasLevel()) return;
  IsMouseReleased = false;
  finger = touch.finger;
  initialDragPosition = touch.World();
  dragTime = 0;
  const SquarePos square = SquareAt(initialDragPosition);
  BoardCandyObstacleItemHandler::Tap(square);
  DropCandyItemManager::Tap(square);
  dragTerminated = Match3UserControls::Instance->OnClick(square);
  SquareGroupBlockManager::Instance->TouchBlockAt(square);
  const bool isSecond = clickTime && Clock::Now() - *clickTime < kDoubleClickTime;
  if (isSecond && !dragTerminated) Match3UserControls::Instance->OnDoubleClick(square);
  clickTime = Clock::Now();
}

void CandyBoardItemSwapDetector::OnHeld(const Touch& touch) {
  if (touch.finger != finger || !HasLevel()) return;
  dragTime += Clock::Delta();
  const Vec2 drag = touch.World() - initialDragPosition;
  if (dragTerminated || dragTime <= kLeastDragTime || drag.Dot(drag) <= kLeastSquaredDrag) return;
  const SquarePos direction = SquarePos::PosFromVector2(drag.Normalized());
  if ((direction.SquareCol == 0) == (direction.SquareRow == 0)) return;
  dragTerminated = true;
  Match3UserControls::Instance->OnSwap(SquareAt(initialDragPosition), direction);
}

void CandyBoardItemSwapDetector::OnReleased(const Touch& touch) {
  if (touch.finger == finger) IsMouseReleased = true;
}

void CandyBoardItemSwapDetector::OnClicked(const Touch& touch) {
  if (touch.finger != finger || dragTerminated || !HasLevel()) return;
  initialDragPosition = touch.World();
  Match3UserControls::Instance->OnDoubleClick(SquareAt(initialDragPosition));
}
