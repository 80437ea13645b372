// Creates the services of the device, such as Purchases::Current(), when they are first used. A service that
// Setup::services doesn't contain is the desktop's stand-in.

#include "engine/device/DesktopAds.h"
#include "engine/device/DesktopDialogs.h"
#include "engine/device/DesktopNotifications.h"
#include "engine/device/DesktopStore.h"
#include "engine/device/DesktopSystem.h"
#include "engine/objects/PerApp.h"
#include "engine/run/App.h"

namespace {

struct State {
  DeviceSetup setup = App::Current() ? App::Current()->GetSetup().services : DeviceSetup();
};

PerApp<State> state;

template <class StandIn, class Service, class... Args>
Service& GivenOrMade(std::shared_ptr<Service>& service, const Args&... args) {
  if (!service) service = std::make_shared<StandIn>(args...);
  return *service;
}

}  // namespace

Purchases& Purchases::Current() { return GivenOrMade<DesktopStore>(state->setup.purchases); }

Ads& Ads::Of(AdNetwork network) { return GivenOrMade<DesktopAds>(state->setup.ads[size_t(network)], network); }

Notifications& Notifications::Current() {
  return GivenOrMade<DesktopNotifications>(state->setup.notifications, state->setup.openedByNotification);
}

Sharing& Sharing::Current() { return GivenOrMade<DesktopSharing>(state->setup.sharing); }

Reviews& Reviews::Current() { return GivenOrMade<DesktopReviews>(state->setup.reviews); }

Permissions& Permissions::Current() { return GivenOrMade<DesktopPermissions>(state->setup.permissions); }

System& System::Current() { return GivenOrMade<DesktopSystem>(state->setup.system, state->setup.openedByShortcut); }
