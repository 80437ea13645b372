#pragma once

#include <memory>
#include <utility>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/tilematch/dock/SlotCase.h"

class Drawable;
class GameObject;

namespace tilematch {

// One slot of the dock. Temporary slots are invisible.
class SlotBehavior final : public Component {
 public:
  static void Describe(Description<SlotBehavior>& type);
  // Creates a temporary slot beside the last one.
  static SlotBehavior& GetTempSlot(const SlotBehavior& lastSlot, const SlotBehavior& prevLastSlot);

  // `position` is relative to the dock.
  void Init(int slotNumber, Vec3 position, Vec2 scale);
  // Moves the slot together with its tile.
  void ChangePosition(Vec3 position);
  void Assign(std::shared_ptr<SlotCase> newCase, bool instant);
  void AssingFast(std::shared_ptr<SlotCase> newCase);
  std::shared_ptr<SlotCase> TakeCase() { return std::exchange(slotCase, nullptr); }
  // Empties the slot. Its tile returns to the pool.
  void Clear();
  // Puts the tile exactly on the slot, unless it is still flying there.
  void HoldTile() const;
  void Highlight();
  void RestoreColor(Color color);

  SlotCase* GetSlotCase() const { return slotCase.get(); }
  bool IsOccupied() const { return slotCase != nullptr; }
  Vec3 SlotablePos() const;

 private:
  Vec3 offset;
  Ref<GameObject> visuals;
  Ref<Drawable> outlineImage;
  std::shared_ptr<SlotCase> slotCase;
  TweenPtr colorCase;
  TweenPtr moveCase;
  int spriteSortOrder = 0;
};

}  // namespace tilematch
