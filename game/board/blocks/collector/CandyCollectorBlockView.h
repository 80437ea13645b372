#pragma once

#include "game/board/blocks/SquareGroupBlockView.h"

class CandyCollectorBlockBordersView;
class HitArea;
class Text;
enum class Match3TargetItemEnum;

// The picture of the kind that a collector wants.
class CandyCollectorBlockTargetView final : public Component {
 public:
  static void Describe(Description<CandyCollectorBlockTargetView>& type);

  // A kind without a picture leaves the sprite as it is.
  void SetView(Match3TargetItemEnum targetType);

  // The picture of this object when none is given.
  Ref<SpriteView> spriteRenderer;
};

// A tray of any size. Picture and number stand one above the other; in a tray of one row the second pair shows them
// side by side.
class CandyCollectorBlockView final : public LayeredBlockView {
 public:
  static void Describe(Description<CandyCollectorBlockView>& type);

  void SetView(int width, int height, Match3TargetItemEnum targetType);
  void RefreshAmount(int amount);
  // Centres the frame.
  void SetCustomView();
  // In the world.
  Vec3 PicturePosition() const;

  Ref<CandyCollectorBlockBordersView> bordersView;
  Ref<GameObject> targetBase;
  Ref<GameObject> stackedLayout;
  Ref<GameObject> rowLayout;
  Ref<CandyCollectorBlockTargetView> targetView;
  Ref<CandyCollectorBlockTargetView> targetView2;
  Ref<Text> amountText;
  Ref<Text> amountText2;
  Ref<HitArea> collider;
  // The middle of the block, from its main square.
  float X = 0;
  float Y = 0;
};
