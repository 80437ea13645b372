#pragma once

#include "engine/objects/Enum.h"
#include "game/ports/Port.h"

NAMED_ENUM(UserPanelButtonKind, Cards, FreeCoin, DailyReward, Inbox, MiniGame, BoosterBagpack, DailyQuest,
           SettingButton);

// The numbers on the buttons of the user panel. They tell how many new things the player finds there.
class PanelBadgesPort : public Port<PanelBadgesPort> {
 public:
  virtual int NotificationCount(UserPanelButtonKind /*button*/) const { return 0; }
  virtual void NotificationRead(UserPanelButtonKind /*button*/) {}
};
