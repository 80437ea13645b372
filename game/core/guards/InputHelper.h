#pragma once

#include "engine/input/Input.h"

namespace InputHelper {

inline std::span<const Touch> GetTouches() { return Input::Touches(); }
inline int TouchCount() { return int(GetTouches().size()); }
// Returns the touch at this index of GetTouches(), or null if there is none.
inline const Touch* GetTouch(int id) { return id >= 0 && id < TouchCount() ? &GetTouches()[id] : nullptr; }

}  // namespace InputHelper
