#include "game/startup/boot/InitSingletonScripts.h"

#include "engine/objects/GameObject.h"
#include "game/ports/AdsPort.h"

REGISTER(InitSingletonScripts);

void InitSingletonScripts::OnStart() {
  if (Instance) return;
  Instance = this;
  Object().KeepAcrossScenes();
  AdsPort::Get().CreateProvider();
}
