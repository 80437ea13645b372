#pragma once

#include <string_view>

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"

class SkeletonView;

namespace SkeletonAnimationExtensions {

// Shows the sprite in this slot, as the picture of the attachment that has the slot's name. It stays until somebody
// sets the slot's attachment again. Does nothing if there is no such slot.
void ChangeTexture(SkeletonView& skeleton, SpritePtr sprite, std::string_view slotName);
// Sets the slot's alpha to `State`. Does nothing if there is no such slot.
void ToggleSlot(SkeletonView& skeleton, std::string_view slotName, float State);

// These three log an error if there is no such slot. The alpha then reads as 0, and the colour as opaque white.
// ChangeSlotColor keeps the slot's alpha.
void ChangeSlotColor(SkeletonView& skeleton, std::string_view slotName, Color SlotColor);
float GetSlotAlpha(SkeletonView& skeleton, std::string_view slotName);
Color GetSlotColor(SkeletonView& skeleton, std::string_view slotName);

// Logs the slots that show something in the skeleton's setup pose.
void PrintAttechments(const SkeletonView& skeleton);

}  // namespace SkeletonAnimationExtensions

namespace SpineSpriteExtensions {

// Returns a sprite with the picture of `sprite`, and with the pivot and position of `region`. Use it to replace the
// picture of a skeleton's region, which is a sprite too.
SpritePtr ToAtlasRegion(const SpritePtr& sprite, const Sprite& region);

}  // namespace SpineSpriteExtensions
