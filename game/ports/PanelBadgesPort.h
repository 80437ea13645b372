#pragma once

#include "engine/objects/Enum.h"
#include "game/ports/Port.h"

NAMED_ENUM(UserPanelButtonKind, Cards, FreeCoin, DailyReward, Inbox, MiniGame, BoosterBagpack, DailyQuest,
           SettingButton);

// The unread notices behind the buttons of the user panel.
class PanelBadgesPort : public Port<PanelBadgesPort> {
 public:
  virtual int NotificationCount(UserPanelButtonKind /*button*/) const { return 0; }
  virtual void NotificationRead(UserPanelButtonKind /*button*/) {}
};
