#pragma once

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class SpriteView;

// One piece of the board's rim, on the top right corner of the square `pos`.
class MyCandySquareBorderView final : public Component {
 public:
  static void Describe(Description<MyCandySquareBorderView>& type);

  void SetPos(SquarePos square) { pos = square; }
  // Chooses the picture and its angle, depending on which of the four squares at the corner are playable.
  void SetBorder();

  Ref<SpriteView> SpriteRef;
  SquarePos pos;
};
