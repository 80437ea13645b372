#include "game/meta/mansion/items/MapItemLooks.h"

REGISTER(MapItemRepairComponent);
REGISTER(MapItemSkinComponent);

Promise<> MapItemLook::SetVisualState(bool visible, bool instant) {
  return ChangeVisuals(*this, _visualList, visible,
                       [=](ItemVisualBase& piece, float) { return piece.SetVisualState(visible, instant); });
}

Promise<> MapItemSkinComponent::AppearDisappear(bool appear) {
  return ChangeVisuals(*this, GetVisualList(), appear, [appear](ItemVisualBase& piece, float index) {
    return appear ? piece.Appear(index) : piece.Disappear(index);
  });
}
