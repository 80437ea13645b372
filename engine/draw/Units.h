#pragma once

#include <string_view>

class GameObject;

// The name of the canvas's child below which lengths are in world units instead of canvas units.
inline constexpr std::string_view kWorldRootName = "WorldRoot";

// Bursts and trails are authored in world units. Among widgets, such a unit is 100 canvas units.
inline constexpr float kCanvasUnitsInWorldUnit = 100;

// Whether lengths in the object's space are canvas units. This is so if the object is a widget or lies below one,
// except below a world root.
bool IsAmongWidgets(const GameObject& object);

// Returns the length of one authored world unit in the object's space.
inline float AuthoredUnit(const GameObject& object) { return IsAmongWidgets(object) ? kCanvasUnitsInWorldUnit : 1; }
