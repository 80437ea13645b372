#pragma once

#include "game/board/blocks/SquareGroupBlockView.h"

class CandyCollectorBlockBordersView;
class HitArea;
class Text;
enum class Match3TargetItemEnum;

// Shows a picture of the pieces that a collector wants.
class CandyCollectorBlockTargetView final : public Component {
 public:
  static void Describe(Description<CandyCollectorBlockTargetView>& type);

  // If this kind has no picture, the sprite stays as it is.
  void SetView(Match3TargetItemEnum targetType);

  // If this is empty, SetView uses the sprite on its own object.
  Ref<SpriteView> spriteRenderer;
};

// The view of a collector of any size. It shows a picture of the wanted pieces above their number (`stackedLayout`). A
// collector with only one row shows them side by side (`rowLayout`).
class CandyCollectorBlockView final : public LayeredBlockView {
 public:
  static void Describe(Description<CandyCollectorBlockView>& type);

  void SetView(int width, int height, Match3TargetItemEnum targetType);
  void RefreshAmount(int amount);
  // Moves the frame to the middle of the block.
  void SetCustomView();
  // Returns where the picture of the wanted pieces is, in world coordinates.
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
  // These two are the middle of the block, relative to its main square.
  float X = 0;
  float Y = 0;
};
