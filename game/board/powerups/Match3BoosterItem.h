#pragma once

#include "engine/objects/Component.h"
#include "game/core/items/Match3BoosterType.h"

// The button of one tool beside the board.
class Match3BoosterItem final : public Component {
 public:
  void SetType(Match3BoosterType /*type*/) {}
  void ResetView() {}
};
