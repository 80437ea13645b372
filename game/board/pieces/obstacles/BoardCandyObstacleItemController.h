#pragma once

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The object of one obstacle layer, below its container.
class BoardCandyObstacleItemController : public Component {
 public:
  void SetItemOrderLayer(SquarePos /*squarePosition*/) {}
  void AnimateClick() {}
  void AnimateDropStop() {}
  void AnimateCreamFallStop() {}
  void AnimateMoneyBankFallStop() {}
  void AnimateTshirtFallStop() {}
  void FreezeAnimation() {}
  void ContinueIdle() {}
  void Clear() {}
};
