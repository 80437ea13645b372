#pragma once

#include <string_view>

class GameObject;

// Of the child of a canvas below which one unit is a world unit.
inline constexpr std::string_view kWorldRootName = "WorldRoot";

// What is authored in world units, as bursts and trails are, is this many times as large among widgets.
inline constexpr float kCanvasUnitsInWorldUnit = 100;

// Whether lengths in the object's space are canvas units: it is a widget, or below one and not below a world root.
bool IsAmongWidgets(const GameObject& object);

// The length, in the object's space, of what is authored as one world unit.
inline float AuthoredUnit(const GameObject& object) { return IsAmongWidgets(object) ? kCanvasUnitsInWorldUnit : 1; }
