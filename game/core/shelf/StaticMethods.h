#pragma once

#include <string>

#include "engine/math/Box.h"

namespace StaticMethods {

// The results of the last CalculateScreenPositionForNotch(). `safeArea` is the part of the screen without notches, in
// pixels. The anchors are its lower left and upper right corner, as shares of the screen from 0 to 1.
inline Box safeArea;
inline Vec2 MinAnchor;
inline Vec2 MaxAnchor;
inline bool IsCalculated = false;

void CalculateScreenPositionForNotch();

// Adds zeros in front until the number has 2, 3 or 5 digits. Any other `uptoDigit` counts as 4.
std::string GetFormattedDigit(int digit, int uptoDigit);

}  // namespace StaticMethods
