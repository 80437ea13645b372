#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"

class Match3SoundComponent;
class Sorting;
class SpriteView;

// Where a block stands in the drawing order.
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

// The view of a block that is drawn in several parts. Each block has a band of twenty orders, in which the listed
// objects keep their own; the parts below them follow.
class LayeredBlockView : public SquareGroupBlockView {
 public:
  static void Describe(Description<LayeredBlockView>& type);

  void SetOrderLayer(int order, int baseSortingOrder) override;
  // A clip's event.
  void PlayDecreaseAudio();

  std::vector<Ref<Sorting>> spriteRenderers;
  Ref<Match3SoundComponent> decreaseAudio;
};
