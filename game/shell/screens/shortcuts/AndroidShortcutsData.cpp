/*
 * Binds the members of a shortcut entry to the names used by the type description;
 * AndroidShortcutsManager keeps such entries in its static and dynamic lists and publishes them
 * from there.
 */
#include "game/shell/screens/shortcuts/AndroidShortcutsData.h"

#include "engine/objects/Description.h"

void AndroidShortcutsData::Describe(Description<AndroidShortcutsData>& type) {
  type.Field("shortcutID", &AndroidShortcutsData::shortcutID)
      .Field("shortcutDisplayName", &AndroidShortcutsData::shortcutDisplayName)
      .Field("shortcutOpenCommand", &AndroidShortcutsData::shortcutOpenCommand)
      .Field("shortcutInformation", &AndroidShortcutsData::shortcutInformation)
      .Field("shortcutIconName", &AndroidShortcutsData::shortcutIconName)
      .Field("priority", &AndroidShortcutsData::priority);
}
