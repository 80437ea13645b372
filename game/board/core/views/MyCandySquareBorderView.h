#pragma once

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class SpriteView;

// One piece of the board's rim, on the top right corner of its square.
class MyCandySquareBorderView final : public Component {
 public:
  static void Describe(Description<MyCandySquareBorderView>& type);

  void SetPos(SquarePos square) { pos = square; }
  // Chooses picture and angle by which of the four squares at that corner are playable.
  void SetBorder();

  Ref<SpriteView> SpriteRef;
  SquarePos pos;
};
