/*
 * Passes a block's sorting order on to whatever draws it. A block with one sprite uses the order
 * unchanged, while a layered block spreads it over its parts.
 */
#include "game/board/blocks/SquareGroupBlockView.h"

#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteView.h"
#include "game/board/core/sound/Match3SoundComponent.h"

REGISTER(SquareGroupBlockView);
REGISTER(LayeredBlockView);

namespace {

constexpr int kOrdersPerBlock = 20;

}  // namespace

void SquareGroupBlockView::Describe(Description<SquareGroupBlockView>& type) {
  type.Field("spriteRenderer", &SquareGroupBlockView::spriteRenderer)
      .Field("baseSortingOrder", &SquareGroupBlockView::baseSortingOrder);
}

void SquareGroupBlockView::SetOrderLayer(int order, int /*baseSortingOrder*/) {
  if (spriteRenderer) spriteRenderer->SetSortingOrder(order);
}

void LayeredBlockView::Describe(Description<LayeredBlockView>& type) {
  type.Base<SquareGroupBlockView>()
      .Field("spriteRenderers", &LayeredBlockView::spriteRenderers)
      .Field("decreaseAudio", &LayeredBlockView::decreaseAudio)
      .Call("PlayDecreaseAudio", &LayeredBlockView::PlayDecreaseAudio);
}

void LayeredBlockView::SetOrderLayer(int order, int /*baseSortingOrder*/) {
  // Adds to the order that the part has at this moment, so each part must still hold its own small
  // order, below 20, when this runs. A part without one counts as 0 and gets 100 in a block with
  // order 5.
  for (const Ref<Sorting>& part : spriteRenderers) part->SetOrder(order * kOrdersPerBlock + part->Order().value_or(0));
}

void LayeredBlockView::PlayDecreaseAudio() {
  if (decreaseAudio) decreaseAudio->PlaySound();
}
