#pragma once

#include <map>

#include "engine/device/Permissions.h"
#include "engine/device/Reviews.h"
#include "engine/device/Sharing.h"

// The desktop's stand-ins that need only one card each.

// Asks for permissions with a card, and stores the answers in the data folder.
class DesktopPermissions final : public Permissions, public Tracked {
 public:
  DesktopPermissions();

  PermissionStatus Status(Permission permission) const override;
  Promise<bool> Request(Permission permission) override;
  void Reset(Permission permission) override;

 private:
  void Save() const;

  std::map<Permission, bool> answers;
  std::map<Permission, Promise<bool>> asking;
};

// Copies what the player shares to the clipboard.
class DesktopSharing final : public Sharing {
 public:
  Promise<bool> Share(const SharedItem& item) override;
};

class DesktopReviews final : public Reviews {
 public:
  Promise<> Prepare() override;
  Promise<> Request() override;
  void OpenStorePage() override;
};
