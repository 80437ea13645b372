#include "game/startup/boot/SignalBusProvider.h"

#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"

REGISTER(SignalBusProvider);

void SignalBusProvider::Describe(Description<SignalBusProvider>& type) { type.Inject(&SignalBusProvider::_SignalBus); }

void SignalBusProvider::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
}

// The injected signal bus is deleted when the game restarts. Then the process has a new one.
Signals& SignalBusProvider::GetSignalBusInstance() const { return _SignalBus ? *_SignalBus : Signals::Process(); }
