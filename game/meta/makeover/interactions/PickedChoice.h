#pragma once

#include <string_view>

#include "game/meta/makeover/episodes/MainTask.h"

class SpineTextureChange;
class SpinesViewHandler;

// What hands-on tasks read of the choice scroll and the open episode.
namespace PickedChoice {

using Option = CharacterChoices;

// The option that was previewed last; an empty one when there is none.
const Option& Get();
// What dye is brushed into. Without a tint the drawn hair looks grey and old.
inline constexpr Color kBleached{1, 0.9f, 0.66f, 1};
// Of its first slot; white without any.
Color SlotColor();
// None when the option does not name that slot.
SpritePtr SlotSprite(std::string_view slot);

SpinesViewHandler* View();
// The character of the scroll's task; else the episode's default one.
SpineTextureChange* Character();

}  // namespace PickedChoice
