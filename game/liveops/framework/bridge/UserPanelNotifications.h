#pragma once

#include "game/core/store/MyDB.h"
#include "game/ports/PanelBadgesPort.h"

// The numbers on the buttons of the user panel, stored under the buttons' names.
class UserPanelNotifications final : public Tracked, public PanelBadgesPort {
 public:
  // The amount replaces the button's count.
  static void NewNotificationAdded(UserPanelButtonKind button, int amount) { MyDB::SETDATA(EnumName(button), amount); }

  void NotificationRead(UserPanelButtonKind button) override { NewNotificationAdded(button, 0); }
  int NotificationCount(UserPanelButtonKind button) const override { return MyDB::GetIntData(EnumName(button)); }
};
