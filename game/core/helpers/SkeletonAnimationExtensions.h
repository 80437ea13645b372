#pragma once

#include <string_view>

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"

class SkeletonView;

namespace SkeletonAnimationExtensions {

// ChangeTexture passes over a missing slot in silence. The sprite takes the place of the attachment that is named like
// the slot, until the slot's attachment is set again.
void ChangeTexture(SkeletonView& skeleton, SpritePtr sprite, std::string_view slotName);
// `State` is the slot's alpha.
void ToggleSlot(SkeletonView& skeleton, std::string_view slotName, float State);

// A missing slot is an error in the log, and reads as alpha 0 and as opaque white. Changing the colour keeps the alpha.
void ChangeSlotColor(SkeletonView& skeleton, std::string_view slotName, Color SlotColor);
float GetSlotAlpha(SkeletonView& skeleton, std::string_view slotName);
Color GetSlotColor(SkeletonView& skeleton, std::string_view slotName);

// Logs the slots that show something in the setup pose.
void PrintAttechments(const SkeletonView& skeleton);

}  // namespace SkeletonAnimationExtensions

namespace SpineSpriteExtensions {

// A skeleton's regions are sprites: this one shows the picture of `sprite`, and keeps pivot and place of `region`.
SpritePtr ToAtlasRegion(const SpritePtr& sprite, const Sprite& region);

}  // namespace SpineSpriteExtensions
