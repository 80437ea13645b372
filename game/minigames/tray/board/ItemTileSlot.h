#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class ItemTile;

// Holds a tile in the tray or the holding row, and slides to its place there.
class ItemTileSlot final : public Component {
 public:
  static Vec3 PlaceOf(int indexSlot);

  void SetItemTile(ItemTile& tile);
  // Jumps to a place of another row; the tile stays where it is seen.
  void PutInto(GameObject& row, int indexSlot);
  // Slot and tile are destroyed when the tile has vanished.
  void SetItemSlot_Match3();
  void ResetPosSlot(int indexSlot);

  Ref<ItemTile> itemTile;
};
