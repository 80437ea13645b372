#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"

class Match3SoundComponent;
class Sorting;
class SpriteView;

// Puts a block's sprite into the drawing order.
class SquareGroupBlockView : public Component {
 public:
  static void Describe(Description<SquareGroupBlockView>& type);

  void SetSquareGroupType(SquareGroupBlockType kind) { type = kind; }
  SquareGroupBlockType GetSquareGroupBlockType() const { return type; }
  virtual void SetOrderLayer(int order, int baseSortingOrder);

  SquareGroupBlockType type = SquareGroupBlockType::None;
  Ref<SpriteView> spriteRenderer;
  int baseSortingOrder = 0;
};

// The view of a block that is drawn in several parts. Each block has a range of 20 sorting orders: in a block with
// order 5, a part with order 3 gets 5 * 20 + 3 = 103. The children of a listed part are sorted with it.
class LayeredBlockView : public SquareGroupBlockView {
 public:
  static void Describe(Description<LayeredBlockView>& type);

  void SetOrderLayer(int order, int baseSortingOrder) override;
  // Called by animation clips.
  void PlayDecreaseAudio();

  std::vector<Ref<Sorting>> spriteRenderers;
  Ref<Match3SoundComponent> decreaseAudio;
};
