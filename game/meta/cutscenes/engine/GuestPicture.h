#pragma once

#include "engine/draw/Sprite.h"

// The guests' pictures as the player has dressed them, kept on the device: for a list, their picture sheets would be
// far too large. Who has none gets it when his room is next open.
namespace GuestPicture {

// Draws the guest on the stage, unless his picture shows him like this already.
void Keep();
// None when there is none yet.
SpritePtr Of(int episode);

}  // namespace GuestPicture
