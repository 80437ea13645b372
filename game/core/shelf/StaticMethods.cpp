/*
 * Calculates the screen area without notches and formats numbers with leading zeros. The area is
 * kept in shared variables until the next call.
 */
#include "game/core/shelf/StaticMethods.h"

#include "engine/json/Format.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"

void StaticMethods::CalculateScreenPositionForNotch() {
  const Device& device = Device::Current();
  const auto share = [&](Vec2 point) { return Vec2{point.x / float(device.width), point.y / float(device.height)}; };
  safeArea = device.SafeArea();
  // On a screen of 1000 by 2000 pixels, a corner at (0, 100) gives (0, 0.05).
  MinAnchor = share(safeArea.min);
  MaxAnchor = share(safeArea.max);
  IsCalculated = true;
}

std::string StaticMethods::GetFormattedDigit(int digit, int uptoDigit) {
  const int digits = uptoDigit == 2 || uptoDigit == 3 || uptoDigit == 5 ? uptoDigit : 4;
  // For 3 digits this builds the pattern "{0:D3}", which turns 7 into "007".
  return Format(Concat("{0:D", digits, "}"), digit);
}
