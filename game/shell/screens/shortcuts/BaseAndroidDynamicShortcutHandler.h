#pragma once

#include "engine/objects/Component.h"
#include "game/shell/screens/shortcuts/AndroidShortcutsData.h"

// Base class for components that add or remove one of the shortcuts on the game's icon when something in the game
// changes.
class BaseAndroidDynamicShortcutHandler : public Component {
 public:
  static void Describe(Description<BaseAndroidDynamicShortcutHandler>& type);

  void OnEnabled() override { RegisterShortcutChangeAction(); }
  void OnDisabled() override { UnRegisterShortcutChangeAction(); }

  virtual void RegisterShortcutChangeAction() = 0;
  virtual void UnRegisterShortcutChangeAction() = 0;
  virtual void CheckForShortcutAdditionOrRemove() = 0;
  virtual void AddDynamicShortcut();
  virtual void RemoveDynamicShortcut();

 private:
  ShortcutOpenCommand myShortcutOpenCommand = ShortcutOpenCommand::NONE;
};
