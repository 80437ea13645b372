#include "game/minigames/tray/board/ItemTileSlot.h"

#include "engine/objects/GameObject.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/board/ItemTile.h"

REGISTER(ItemTileSlot);

namespace {

constexpr float kFirstSlotX = -3.6f;
// The eighth slot isn't part of the tray's picture. It lies a little to the right, beyond the tray's handle.
constexpr float kExtraSlotGap = 0.8f;
constexpr float kSlideSeconds = 0.2f;

}  // namespace

Vec3 ItemTileSlot::PlaceOf(int indexSlot) {
  const float gap = indexSlot >= GameLevelManager::kUsualSlots ? kExtraSlotGap : 0;
  return {kFirstSlotX + ItemTile::TILE_SIZE * indexSlot + gap, 0, 0};
}

void ItemTileSlot::SetItemTile(ItemTile& tile) {
  itemTile = &tile;
  tile.Object().SetParent(&Object());
}

void ItemTileSlot::PutInto(GameObject& row, int indexSlot) {
  const Vec3 seenAt = itemTile->Object().Position();
  Tween::KillAll(Object());
  Object().SetParent(&row, Keep::Local);
  Object().SetLocalPosition(PlaceOf(indexSlot));
  itemTile->Object().SetPosition(seenAt);
}

void ItemTileSlot::SetItemSlot_Match3() {
  itemTile->SetItemTile_Match3({this, [this] { Object().Destroy(); }});
}

void ItemTileSlot::ResetPosSlot(int indexSlot) {
  itemTile->SetOrderLayer_Move(indexSlot);
  Tween::KillAll(Object());
  Tween::MoveLocal(Object(), PlaceOf(indexSlot), kSlideSeconds);
}
