/*
 * Makes the first created instance available to all code, with the signals and the popup manager
 * that were injected into it.
 */
#include "game/shell/screens/device/InstanceStore.h"

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(InstanceStore);

void InstanceStore::Describe(Description<InstanceStore>& type) {
  type.Inject(&InstanceStore::_signalBus).Inject(&InstanceStore::_popupManger);
}

void InstanceStore::OnCreated() {
  if (!Instance) Instance = this;
}
