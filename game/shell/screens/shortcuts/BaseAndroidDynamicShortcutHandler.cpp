/*
 * Passes a handler's wish to add or remove a shortcut on to AndroidShortcutsManager, which finds
 * the entry by the handler's command. `Instance` must be set by then, so a manager has to be
 * created first.
 */
#include "game/shell/screens/shortcuts/BaseAndroidDynamicShortcutHandler.h"

#include "engine/objects/Description.h"
#include "game/shell/screens/shortcuts/AndroidShortcutsManager.h"

void BaseAndroidDynamicShortcutHandler::Describe(Description<BaseAndroidDynamicShortcutHandler>& type) {
  type.Field("myShortcutOpenCommand", &BaseAndroidDynamicShortcutHandler::myShortcutOpenCommand);
}

void BaseAndroidDynamicShortcutHandler::AddDynamicShortcut() {
  AndroidShortcutsManager::Instance->AddDynamicShortcut(myShortcutOpenCommand);
}

void BaseAndroidDynamicShortcutHandler::RemoveDynamicShortcut() {
  AndroidShortcutsManager::Instance->RemoveDynamicShortcut(myShortcutOpenCommand);
}
