#pragma once

#include <vector>

#include "engine/input/HitArea.h"

class ItemTile;

// Knows which tiles of higher floors cover its tile. Its object is active only while the tile is on the board.
class ItemTileCheckCollision final : public Component, public OverlapListener {
 public:
  static void Describe(Description<ItemTileCheckCollision>& type);

  bool IsCovered() const { return !listCollisionObjecs.empty(); }
  void ResetCollisionCount() { listCollisionObjecs.clear(); }

  void OnOverlap(HitArea& other, bool began) override;
  void OnDisabled() override { ResetCollisionCount(); }

 private:
  Ref<ItemTile> itemTile;
  std::vector<Ref<HitArea>> listCollisionObjecs;
};
