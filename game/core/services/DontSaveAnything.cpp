#include "game/core/services/DontSaveAnything.h"

#include "engine/objects/GameObject.h"

REGISTER(DontSaveAnything);

void DontSaveAnything::Describe(Description<DontSaveAnything>& type) {
  type.Field("IsDontSaveAnything", &DontSaveAnything::IsDontSaveAnything);
}

void DontSaveAnything::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
  Object().KeepAcrossScenes();
}
