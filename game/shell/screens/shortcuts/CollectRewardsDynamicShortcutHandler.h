#pragma once

#include "game/shell/screens/shortcuts/BaseAndroidDynamicShortcutHandler.h"

// Removes its shortcut when the player has collected the welcome reward.
class CollectRewardsDynamicShortcutHandler final : public BaseAndroidDynamicShortcutHandler {
 public:
  void RegisterShortcutChangeAction() override;
  void UnRegisterShortcutChangeAction() override;
  void CheckForShortcutAdditionOrRemove() override { RemoveDynamicShortcut(); }

  bool CanCollectThisReward() const { return false; }
};
