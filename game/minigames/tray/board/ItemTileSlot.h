#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class ItemTile;

// A slot with its tile, in the tray or in the holding row. It slides to its place in the row.
class ItemTileSlot final : public Component {
 public:
  static Vec3 PlaceOf(int indexSlot);

  void SetItemTile(ItemTile& tile);
  // Puts the slot into another row at once. On the screen, the tile stays where it is, so that it can fly to its new
  // place.
  void PutInto(GameObject& row, int indexSlot);
  // Plays the match, then destroys the slot and its tile.
  void SetItemSlot_Match3();
  void ResetPosSlot(int indexSlot);

  Ref<ItemTile> itemTile;
};
