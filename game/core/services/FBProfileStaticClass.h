#pragma once

#include "engine/objects/Event.h"

namespace FBProfileStaticClass {

// Name, picture or frame of the player have changed.
inline Event<> onUserProfileChange;
inline void RaiseOnUserProfileChange() { onUserProfileChange.Raise(); }

}  // namespace FBProfileStaticClass
