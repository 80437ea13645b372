#include "game/liveops/framework/clock/GameUtilitiesClock.h"

#include "engine/run/Device.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"

namespace {

// True if the device's clock is hours off by the server's time. Such a clock can't have been set automatically,
// whatever the system says.
bool IsServerAgainstClock() {
  return ServerTimeCheckController::instance && ServerTimeCheckController::instance->CheckTimeMisMatched();
}

}  // namespace

bool GameUtilities::IsAutoTimeSet_Android(bool forceCheck) {
  const Device& device = Device::Current();
  if ((forceCheck || !isCheck) && device.platform == Platform::Android) IsAutoTimeSet = device.automaticTime;
  isCheck = true;
  return IsAutoTimeSet;
}

bool GameUtilities::IsTimeMisMatched() {
  const bool isSetByHand = Device::Current().platform == Platform::Android && !IsAutoTimeSet_Android(false);
  return isSetByHand || IsServerAgainstClock();
}
