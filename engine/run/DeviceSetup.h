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

// The device's services for an App. If one is null, the desktop's stand-in is used.
struct DeviceSetup {
  std::shared_ptr<Purchases> purchases;
  std::array<std::shared_ptr<Ads>, 2> ads;
  std::shared_ptr<Notifications> notifications;
  std::shared_ptr<Sharing> sharing;
  std::shared_ptr<Reviews> reviews;
  std::shared_ptr<Permissions> permissions;
  std::shared_ptr<System> system;

  // These two are only for the stand-ins. They tell what the player has started the game with: a scheduled
  // notification's id, or a shortcut's id or position in its menu.
  std::optional<int> openedByNotification;
  std::string openedByShortcut;
};
