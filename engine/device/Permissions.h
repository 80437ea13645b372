#pragma once

#include "engine/objects/Enum.h"
#include "engine/time/Promise.h"

// Tracking is asked for on iOS only, PersonalAds (the ad networks' consent form) only where the law wants it.
NAMED_ENUM(Permission, Notifications, Tracking, PersonalAds);

NAMED_ENUM(PermissionStatus, NotAsked, Granted, Denied, NotNeeded);

// What the device asks the player on the game's behalf. It remembers the answers.
class Permissions {
 public:
  static Permissions& Current();
  virtual ~Permissions() = default;

  virtual PermissionStatus Status(Permission permission) const = 0;
  bool Has(Permission permission) const {
    const PermissionStatus status = Status(permission);
    return status == PermissionStatus::Granted || status == PermissionStatus::NotNeeded;
  }
  // Asks unless the game has it. Answers with Has, never inside the call.
  virtual Promise<bool> Request(Permission permission) = 0;
  // Forgets the answer, so that the player can be asked anew.
  virtual void Reset(Permission permission) = 0;
};
