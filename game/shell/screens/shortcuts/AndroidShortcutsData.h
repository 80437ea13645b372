#pragma once

#include <string>

#include "engine/objects/Enum.h"

template <class T>
class Description;

// Published shortcuts carry these numbers, so they never change.
NAMED_ENUM(ShortcutOpenCommand, NONE, DAILY_OFFER, PLAY_LEVEL, MINI_GAME, COLLECT_REWARDS, BUGS);

struct AndroidShortcutsData {
  static void Describe(Description<AndroidShortcutsData>& type);

  std::string shortcutID;
  // The short and, in `shortcutInformation`, the long label; "@" marks a term.
  std::string shortcutDisplayName;
  ShortcutOpenCommand shortcutOpenCommand = ShortcutOpenCommand::NONE;
  std::string shortcutInformation;
  std::string shortcutIconName;
  int priority = 0;
};
