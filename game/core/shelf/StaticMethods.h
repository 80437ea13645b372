#pragma once

#include <string>

#include "engine/math/Box.h"

namespace StaticMethods {

// As of the last calculation: the safe area in pixels, and its lower left and upper right corner from 0 to 1.
inline Box safeArea;
inline Vec2 MinAnchor;
inline Vec2 MaxAnchor;
inline bool IsCalculated = false;

void CalculateScreenPositionForNotch();

// With leading zeros up to 2, 3 or 5 digits; any other number of digits means 4.
std::string GetFormattedDigit(int digit, int uptoDigit);

}  // namespace StaticMethods
