/*
 * Places one slot of the dock and directs the tile in it. DockBehavior hands over a SlotCase, and
 * the slot tells it where to move and at which drawing order. A tile that has arrived follows a
 * sliding slot through HoldTile. Slots from GetTempSlot get no visuals or outline, so Init must
 * not be called on them.
 */
#include "game/minigames/tilematch/dock/SlotBehavior.h"

#include <algorithm>

#include "engine/draw/Drawable.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/tilematch/board/TileBehavior.h"

namespace tilematch {

namespace {

constexpr int kOrdersPerSlot = 5;
constexpr int kFirstSlotOrder = 10;
constexpr float kOutlineSeconds = 0.15f;

}  // namespace

REGISTER(SlotBehavior);

void SlotBehavior::Describe(Description<SlotBehavior>& type) {
  type.Field("offset", &SlotBehavior::offset)
      .Field("visuals", &SlotBehavior::visuals)
      .Field("outlineImage", &SlotBehavior::outlineImage);
}

SlotBehavior& SlotBehavior::GetTempSlot(const SlotBehavior& lastSlot, const SlotBehavior& prevLastSlot) {
  SlotBehavior& slot = GameObject::Create("Temp Slot", lastSlot.Object().Parent()).Add<SlotBehavior>();
  // Continues the row by one step: with the last slot at x = 3 and the one before it at 2, the new
  // one is at 2 * 3 - 2 = 4.
  slot.Object().SetLocalPosition(lastSlot.Object().LocalPosition() * 2 - prevLastSlot.Object().LocalPosition());
  slot.offset = lastSlot.offset;
  slot.spriteSortOrder = lastSlot.spriteSortOrder + kOrdersPerSlot;
  return slot;
}

void SlotBehavior::Init(int slotNumber, Vec3 position, Vec2 scale) {
  // A slide that is still running would overwrite the new position.
  KillActive(moveCase);
  Object().SetLocalPosition(position);
  visuals->SetLocalScale(std::min(scale.x, scale.y));
  // Slot 0 gets 10 and slot 6 gets 40. GetTempSlot goes on from there with 45.
  spriteSortOrder = kOrdersPerSlot * slotNumber + kFirstSlotOrder;
}

void SlotBehavior::ChangePosition(Vec3 position) {
  const auto slide = [this, position, start = Object().LocalPosition()](float share) {
    Object().SetLocalPosition(Lerp(start, position, share));
    // Skips a tile in flight, which DockBehavior::OnMovementEnded puts in place when it arrives.
    HoldTile();
  };
  moveCase = Tween::DoFloat(0, 1, 0.1f, {this, slide});
}

void SlotBehavior::Assign(std::shared_ptr<SlotCase> newCase, bool instant) {
  slotCase = std::move(newCase);
  slotCase->SubmitMove(SlotablePos(), spriteSortOrder, instant);
}

void SlotBehavior::AssingFast(std::shared_ptr<SlotCase> newCase) {
  slotCase = std::move(newCase);
  slotCase->ShiftMove(SlotablePos(), spriteSortOrder);
}

void SlotBehavior::Clear() {
  RestoreColor(Color::White());
  if (const std::shared_ptr<SlotCase> leaving = TakeCase()) leaving->Clear(true);
}

void SlotBehavior::HoldTile() const {
  if (slotCase && !slotCase->IsMoving) slotCase->Behavior->Object().SetPosition(SlotablePos());
}

void SlotBehavior::Highlight() {
  if (!outlineImage) return;
  // Also stops an outline that is shrinking, whose completion would otherwise switch the picture
  // off again.
  KillActive(colorCase);
  outlineImage->SetEnabled(true);
  colorCase = DOScale(outlineImage->Object(), 1.0f, kOutlineSeconds);
}

void SlotBehavior::RestoreColor(Color color) {
  // FinishMatch calls this on every slot, so a slot without a visible outline must be left as it
  // is.
  if (!outlineImage || !outlineImage->IsEnabled()) return;
  KillActive(colorCase);
  outlineImage->SetColor(color);
  colorCase = DOScale(outlineImage->Object(), 0.0f, kOutlineSeconds)->OnComplete({this, [this] {
                                                                                    outlineImage->SetEnabled(false);
                                                                                  }});
}

Vec3 SlotBehavior::SlotablePos() const { return Object().Position() + offset; }

}  // namespace tilematch
