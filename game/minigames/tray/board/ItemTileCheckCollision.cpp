#include "game/minigames/tray/board/ItemTileCheckCollision.h"

#include "engine/objects/GameObject.h"
#include "game/minigames/tray/board/ItemTile.h"

REGISTER(ItemTileCheckCollision);

void ItemTileCheckCollision::Describe(Description<ItemTileCheckCollision>& type) {
  type.Field("itemTile", &ItemTileCheckCollision::itemTile);
}

void ItemTileCheckCollision::OnOverlap(HitArea& other, bool began) {
  if (!itemTile || !itemTile->IsOnFloor()) return;
  if (!began) {
    const auto isGone = [&](const Ref<HitArea>& cover) { return !cover || cover.Get() == &other; };
    if (std::erase_if(listCollisionObjecs, isGone) > 0 && !IsCovered()) itemTile->SetTouch_Enable();
    return;
  }
  if (other.Tag() != "TileCheckCollision") return;
  if (other.Object().Get<ItemTileCheckCollision>()->itemTile->floorIndex <= itemTile->floorIndex) return;
  listCollisionObjecs.push_back(&other);
  itemTile->SetTouch_Avaiable(false);
  itemTile->SetShadow_Avaiable(true);
}
