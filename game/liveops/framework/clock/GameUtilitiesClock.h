#pragma once

namespace GameUtilities {

// Whether the system sets the date and time by itself. The answer is kept until it is forced or the focus changes.
bool IsAutoTimeSet_Android(bool forceCheck);
// The device's clock is not to be trusted. Lower floors ask ServerClockPort::IsClockMatching.
bool IsTimeMisMatched();

}  // namespace GameUtilities
