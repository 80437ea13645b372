#pragma once

#include <string>

#include "engine/objects/Enum.h"

template <class T>
class Description;

// Never change these numbers: the device stores them in the shortcuts that the game has published.
NAMED_ENUM(ShortcutOpenCommand, NONE, DAILY_OFFER, PLAY_LEVEL, MINI_GAME, COLLECT_REWARDS, BUGS);

struct AndroidShortcutsData {
  static void Describe(Description<AndroidShortcutsData>& type);

  std::string shortcutID;
  // The short label. `shortcutInformation` is the long one. Both can be text keys with "@" in front.
  std::string shortcutDisplayName;
  ShortcutOpenCommand shortcutOpenCommand = ShortcutOpenCommand::NONE;
  std::string shortcutInformation;
  std::string shortcutIconName;
  int priority = 0;
};
