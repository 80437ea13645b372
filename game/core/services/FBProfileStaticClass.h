#pragma once

#include "engine/objects/Event.h"

namespace FBProfileStaticClass {

// Raised when the player's name, picture or frame has changed.
inline Event<> onUserProfileChange;
inline void RaiseOnUserProfileChange() { onUserProfileChange.Raise(); }

}  // namespace FBProfileStaticClass
