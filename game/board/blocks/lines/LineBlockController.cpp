/*
 * Takes squares away from a long block one at a time, from either end, and lets the block shrink
 * and despawn with the last one. An empty line is left as it is.
 */
#include "game/board/blocks/lines/LineBlockController.h"

#include "engine/objects/GameObject.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/core/pool/GarbageBoy.h"

namespace {

constexpr float kLeavingSeconds = 0.3f;

}  // namespace

void LineBlockController::FreeFarEnd(BlockLine& line) {
  if (!line.templatePositions.empty()) Free(line, line.templatePositions.size() - 1);
}

void LineBlockController::FreeBase(BlockLine& line) {
  if (!line.templatePositions.empty()) Free(line, 0);
}

// `line` is read again after the call to the manager, so the caller must keep its owner alive
// until Free returns.
void LineBlockController::Free(BlockLine& line, size_t index) {
  const SquarePos square = line.templatePositions[index];
  line.templatePositions.erase(line.templatePositions.begin() + std::ptrdiff_t(index));
  SquareGroupBlockManager::Instance->RemoveSquareGroupBlockModelFromMainBlock(square);
  if (!line.templatePositions.empty()) return;
  ShowLeaving();
  Tween::Scale(Object(), 0, kLeavingSeconds).SetEase(Ease::InBack);
  // The delay equals the length of the tween, so the block is not removed before it has shrunk to
  // nothing.
  GarbageBoy::DespawnThisAfterDelay(&Object(), kLeavingSeconds);
}

void LineBlockController::UnlockStartingSquares() const {
  // The live line is already shorter by now, so the squares come from the copy.
  for (const SquarePos square : TempItem.templatePositions)
    MyBoardManager::Instance->UnlockSquare(square, Concat(square, " BlockRemove"));
}
