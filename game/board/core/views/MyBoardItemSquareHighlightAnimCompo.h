#pragma once

#include "game/board/core/animation/AnimationCompleteComponent.h"

class SpriteView;

// The light that appears on a tile when it shines.
class MyBoardItemSquareHighlightAnimCompo final : public AnimationCompleteComponent {
 public:
  static void Describe(Description<MyBoardItemSquareHighlightAnimCompo>& type);

  void OnEnabled() override;

  Ref<SpriteView> spriteRenderer;
};
