/*
 * Listens for the collected welcome reward while the component is enabled, and then removes its
 * shortcut. The manager can run the same check at start; it removes the shortcut without looking
 * at any state.
 */
#include "game/shell/screens/shortcuts/CollectRewardsDynamicShortcutHandler.h"

#include "engine/objects/Description.h"
#include "game/core/services/GameDelegates.h"

REGISTER(CollectRewardsDynamicShortcutHandler);

void CollectRewardsDynamicShortcutHandler::RegisterShortcutChangeAction() {
  GameDelegates::onWelcomRewardCollected.Add(this,
                                             &CollectRewardsDynamicShortcutHandler::CheckForShortcutAdditionOrRemove);
}

void CollectRewardsDynamicShortcutHandler::UnRegisterShortcutChangeAction() {
  GameDelegates::onWelcomRewardCollected.RemoveAll(this);
}
