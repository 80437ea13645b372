#pragma once

#include "engine/draw/Sprite.h"

// Pictures of the episodes' guests, dressed as the player has chosen, for lists and cards. They are stored on the
// device, because loading the guests themselves would take far too much memory. A missing picture is drawn when the
// guest's room is next open.
namespace GuestPicture {

// Stores a picture of the guest on the stage, unless the stored one already shows the same look.
void Keep();
// Deletes the stored picture.
void Forget(int episode);
// Returns null if there is no picture yet.
SpritePtr Of(int episode);

}  // namespace GuestPicture
