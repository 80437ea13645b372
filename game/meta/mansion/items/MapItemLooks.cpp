/*
 * Switches the pieces of a look through ChangeVisuals, passing `instant` on to each piece.
 */
#include "game/meta/mansion/items/MapItemLooks.h"

REGISTER(MapItemRepairComponent);

Promise<> MapItemLook::SetVisualState(bool visible, bool instant) {
  return ChangeVisuals(*this, _visualList, visible,
                       [=](ItemVisualBase& piece, float) { return piece.SetVisualState(visible, instant); });
}
