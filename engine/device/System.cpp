/*
 * Checks links and saves screenshots before the platform's own functions take over, and keeps the
 * build flag and the last link for each App.
 */
#include "engine/device/System.h"

#include "engine/files/Picture.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Clock.h"

namespace {

PerApp<bool> isDevelopmentBuild;

// Within this time, a second press on the same link is taken for a double tap and opens nothing.
constexpr double kSameLinkSeconds = 1;
struct OpenedAddress {
  std::string address;
  double time = 0;
};
PerApp<OpenedAddress> lastOpened;

}  // namespace

bool System::IsDevelopmentBuild() { return *isDevelopmentBuild; }
void System::SetDevelopmentBuild(bool on) { *isDevelopmentBuild = on; }

bool System::OpenAddress(std::string_view address) {
  constexpr std::string_view kScheme = "https://";
  // Refuses spaces and control characters. The letters are unsigned, so that bytes above 127 don't
  // count as negative and thus as control characters.
  const bool isPlain = std::ranges::none_of(address, [](unsigned char letter) { return letter <= ' '; });
  if (isPlain && address.starts_with(kScheme) && address != kScheme) {
    const double now = Clock::SinceStart();
    // Each press restarts the time, even one that opens nothing: of presses at 5, 5.8 and 6.6 s,
    // only the first opens the page. A second tap still returns true.
    const OpenedAddress before = std::exchange(*lastOpened, {std::string(address), now});
    const bool isSecondTap = before.address == address && now - before.time < kSameLinkSeconds;
    return isSecondTap || OpenCheckedAddress(std::string(address));
  }
  Log::Warning("Only https addresses are opened, not ", address);
  return false;
}

bool System::SaveScreenshot(std::string_view file) {
  const Picture picture = Screenshot();
  return !picture.IsEmpty() && UserFiles::Write(file, picture.ToPng());
}
