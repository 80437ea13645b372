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

// One place of the dock. A temporary one shows nothing.
class SlotBehavior final : public Component {
 public:
  static void Describe(Description<SlotBehavior>& type);
  // The next in the row.
  static SlotBehavior& GetTempSlot(const SlotBehavior& lastSlot, const SlotBehavior& prevLastSlot);

  // The position is in the dock's space.
  void Init(int slotNumber, Vec3 position, Vec2 scale);
  // The tile stays on it.
  void ChangePosition(Vec3 position);
  void Assign(std::shared_ptr<SlotCase> newCase, bool instant);
  void AssingFast(std::shared_ptr<SlotCase> newCase);
  std::shared_ptr<SlotCase> TakeCase() { return std::exchange(slotCase, nullptr); }
  // The slot's tile goes back to the pool.
  void Clear();
  // Puts a tile that has arrived exactly on it.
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
