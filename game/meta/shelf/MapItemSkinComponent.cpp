/*
 * Passes the visuals to ChangeVisuals with a function that makes one piece appear or disappear.
 */
#include "game/meta/shelf/MapItemSkinComponent.h"

REGISTER(MapItemSkinComponent);

Promise<> MapItemSkinComponent::AppearDisappear(bool appear) {
  return ChangeVisuals(*this, GetVisualList(), appear, [appear](ItemVisualBase& piece, float index) {
    return appear ? piece.Appear(index) : piece.Disappear(index);
  });
}
