#include "game/core/store/Installation.h"

#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "game/core/store/SPrefs.h"

namespace {

constexpr char kNameKey[] = "GivenOnceBy";

}  // namespace

std::string Installation::Name() {
  const std::string device = Concat(Device::Current().id, "-");
  // The store was copied from another device, or is new. Give it a name of its own.
  if (!SPrefs::GetString(kNameKey).starts_with(device))
    SPrefs::SetString(kNameKey, Concat(device, Clock::Utc().Ticks()));
  return SPrefs::GetString(kNameKey);
}

void Installation::RenewName() { SPrefs::DeleteKey(kNameKey); }
