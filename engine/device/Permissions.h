#pragma once

#include "engine/objects/Enum.h"
#include "engine/time/Promise.h"

// Tracking is only asked for on iOS. PersonalAds is the consent form of the ad networks, which only appears where the
// law requires it.
NAMED_ENUM(Permission, Notifications, Tracking, PersonalAds);

NAMED_ENUM(PermissionStatus, NotAsked, Granted, Denied, NotNeeded);

// The permissions for which the device asks the player. The device remembers the answers.
class Permissions {
 public:
  static Permissions& Current();
  virtual ~Permissions() = default;

  virtual PermissionStatus Status(Permission permission) const = 0;
  bool Has(Permission permission) const {
    const PermissionStatus status = Status(permission);
    return status == PermissionStatus::Granted || status == PermissionStatus::NotNeeded;
  }
  // Asks the player, unless the game has the permission already. Resolves in a later frame with what Has returns then.
  virtual Promise<bool> Request(Permission permission) = 0;
  // Forgets the player's answer, so that the next Request asks again.
  virtual void Reset(Permission permission) = 0;
};
