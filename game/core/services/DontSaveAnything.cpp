/*
 * Sets the frame rate and keeps the first instance across scenes.
 */
#include "game/core/services/DontSaveAnything.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"

REGISTER(DontSaveAnything);

namespace {

constexpr int kFrameRate = 60;

}  // namespace

void DontSaveAnything::Describe(Description<DontSaveAnything>& type) {
  type.Field("IsDontSaveAnything", &DontSaveAnything::IsDontSaveAnything);
}

void DontSaveAnything::OnCreated() {
  System::Current().SetFrameRate(kFrameRate);
  // A later instance removes its whole object, but has set the frame rate by then.
  if (instance) return Object().Destroy();
  instance = this;
  Object().KeepAcrossScenes();
}
