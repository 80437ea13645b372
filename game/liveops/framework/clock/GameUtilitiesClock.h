#pragma once

namespace GameUtilities {

// Whether Android sets the date and time automatically. False on other systems. The answer is cached until TimeCheck
// thinks that the player may have changed the setting, or until `forceCheck` is set.
bool IsAutoTimeSet_Android(bool forceCheck);
// True if the device's clock can't be trusted. Code in lower layers calls ServerClockPort::IsClockMatching instead.
bool IsTimeMisMatched();

}  // namespace GameUtilities
