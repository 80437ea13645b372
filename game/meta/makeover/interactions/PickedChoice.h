#pragma once

#include <string_view>

#include "game/meta/makeover/episodes/MainTask.h"

class SpineTextureChange;
class SpinesViewHandler;

// Tells hands-on tasks what the player has picked in the choice panel, and who the guest is.
namespace PickedChoice {

using Option = CharacterChoices;

// Returns the option that the player tried last, or an empty option.
const Option& Get();
// The tint of hair before it is dyed. Without a tint, the hair's picture looks grey and old.
inline constexpr Color kBleached{1, 0.9f, 0.66f, 1};
// Returns the colour that the picked option gives its first slot, or white if it has no slots.
Color SlotColor();
// Returns the picture that the picked option gives this slot, or null if the option doesn't have the slot.
SpritePtr SlotSprite(std::string_view slot);

SpinesViewHandler* View();
// Returns the guest of the task that is open in the choice panel. If none is open, returns the episode's default guest.
SpineTextureChange* Character();

}  // namespace PickedChoice
