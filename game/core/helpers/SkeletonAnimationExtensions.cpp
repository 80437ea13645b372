/*
 * Replaces pictures and colours in single slots of a skeleton, finding each slot by its name.
 * Changing or reading a colour goes through ExpectedSlot, which logs a missing slot, while
 * ChangeTexture and ToggleSlot pass over it silently. A new picture is first fitted to the region
 * it replaces.
 */
#include "game/core/helpers/SkeletonAnimationExtensions.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"

namespace {

SkeletonSlot* ExpectedSlot(SkeletonView& skeleton, std::string_view slotName) {
  SkeletonSlot* const slot = skeleton.Slot(slotName);
  if (!slot) Log::Error("Slot : ", slotName, ", Not Found In ", skeleton.Object().Name());
  return slot;
}

}  // namespace

namespace SkeletonAnimationExtensions {

void ChangeTexture(SkeletonView& skeleton, SpritePtr sprite, std::string_view slotName) {
  SkeletonSlot* const slot = skeleton.Slot(slotName);
  if (!slot || !slot->SetAttachment(slotName)) return;
  // Removes a picture set earlier, so that Image() below returns the attachment's own region and
  // not the previous replacement. If there is no region, the sprite is used as it is.
  slot->SetImage(nullptr);
  if (const SpritePtr region = slot->Image()) sprite = SpineSpriteExtensions::ToAtlasRegion(sprite, *region);
  slot->SetImage(std::move(sprite));
}

void ToggleSlot(SkeletonView& skeleton, std::string_view slotName, float State) {
  if (SkeletonSlot* const slot = skeleton.Slot(slotName)) slot->color.a = State;
}

void ChangeSlotColor(SkeletonView& skeleton, std::string_view slotName, Color SlotColor) {
  if (SkeletonSlot* const slot = ExpectedSlot(skeleton, slotName)) slot->color = SlotColor.WithAlpha(slot->color.a);
}

float GetSlotAlpha(SkeletonView& skeleton, std::string_view slotName) {
  const SkeletonSlot* const slot = ExpectedSlot(skeleton, slotName);
  return slot ? slot->color.a : 0;
}

Color GetSlotColor(SkeletonView& skeleton, std::string_view slotName) {
  const SkeletonSlot* const slot = ExpectedSlot(skeleton, slotName);
  return slot ? slot->color : Color::White();
}

void PrintAttechments(const SkeletonView& skeleton) {
  if (!skeleton.GetSkeleton()) return;
  for (const Skeleton::Slot& slot : skeleton.GetSkeleton()->slots) {
    // The attachment named in the skeleton data is tested here, not what the slot shows at the
    // moment.
    if (!slot.attachment.empty()) DebugClass::DebugErrorMessage("slotDatas : ", slot.name);
  }
}

}  // namespace SkeletonAnimationExtensions

SpritePtr SpineSpriteExtensions::ToAtlasRegion(const SpritePtr& sprite, const Sprite& region) {
  if (!sprite) return nullptr;
  // Copies the region and then overwrites what belongs to the picture. Every other member of
  // Sprite keeps the region's value, and the region itself stays unchanged.
  auto clone = std::make_shared<Sprite>(region);
  clone->name = sprite->name;
  clone->texture = sprite->texture;
  clone->uv = sprite->uv;
  clone->size = sprite->size;
  return clone;
}
