#pragma once

#include "game/core/store/MyDB.h"
#include "game/ports/PanelBadgesPort.h"

// The number of unread notices on each button of the user panel, stored under the button's name.
class UserPanelNotifications final : public Tracked, public PanelBadgesPort {
 public:
  // Sets the button's number to `amount`. Doesn't add to it.
  static void NewNotificationAdded(UserPanelButtonKind button, int amount) { MyDB::SETDATA(EnumName(button), amount); }

  void NotificationRead(UserPanelButtonKind button) override { NewNotificationAdded(button, 0); }
  int NotificationCount(UserPanelButtonKind button) const override { return MyDB::GetIntData(EnumName(button)); }
};
