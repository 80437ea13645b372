#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>

class Ads;
class Notifications;
class Permissions;
class Purchases;
class Reviews;
class Sharing;
class System;

// Each service that is none here is the desktop's stand-in.
struct DeviceSetup {
  std::shared_ptr<Purchases> purchases;
  std::array<std::shared_ptr<Ads>, 2> ads;
  std::shared_ptr<Notifications> notifications;
  std::shared_ptr<Sharing> sharing;
  std::shared_ptr<Reviews> reviews;
  std::shared_ptr<Permissions> permissions;
  std::shared_ptr<System> system;

  // For the stand-ins: the id of the scheduled notification, or of the shortcut, that the player started the game by.
  std::optional<int> openedByNotification;
  std::string openedByShortcut;
};
