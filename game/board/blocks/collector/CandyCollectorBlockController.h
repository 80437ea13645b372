#pragma once

#include "game/board/blocks/SquareGroupBlockController.h"

// The block that swallows pieces of one kind.
class CandyCollectorBlockController : public SquareGroupBlockController {
 public:
  // Where they fly.
  Ref<GameObject> tweenTarget;
};
