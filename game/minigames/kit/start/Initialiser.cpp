/*
 * Starts the kit and ties the save to the life of the application. OnCreated prepares the device
 * and runs the modules, and OnStart begins the loading. After that, updates keep the save's time
 * current, and losing focus or quitting writes it.
 */
#include "game/minigames/kit/start/Initialiser.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/kit/start/GameLoading.h"

namespace tilematch {

REGISTER(Initialiser);

void ProjectInitSettings::Describe(Description<ProjectInitSettings>& type) {
  type.Field("coreModules", &ProjectInitSettings::coreModules).Field("modules", &ProjectInitSettings::modules);
}

void ProjectInitSettings::Initialise(Initialiser& initialiser) const {
  Log::Info("Called ====== Initialise");
  // Core modules run before the others, so a later module can rely on a service that a core module
  // has set up.
  for (const auto* const list : {&coreModules, &modules}) {
    for (InitModule* const module : *list) {
      // Empty entries in the lists are skipped.
      if (module) module->CreateComponent(initialiser);
    }
  }
}

void Initialiser::Describe(Description<Initialiser>& type) { type.Field("initSettings", &Initialiser::initSettings); }

void Initialiser::OnCreated() {
  instance = this;
  // Both values must be read before the setters below, or OnDestroyed would restore the kit's own
  // settings.
  keptAwake = System::Current().KeepsAwake();
  frameRate = System::Current().FrameRate();
  System::Current().SetKeepAwake(true);
  System::Current().SetFrameRate(0);
  Object().Add<GameLoading>();
  initSettings.Initialise(*this);
}

void Initialiser::OnStart() {
  hasStarted = true;
  GameLoading::LoadGameScene();
}

void Initialiser::OnUpdate() { SaveController::UpdateTime(float(Clock::Now())); }

void Initialiser::OnFocus(bool focused) {
  // Pausing arrives here too. The first write clears the flag, so a pause followed by a loss of
  // focus doesn't write the same change twice.
  if (!focused) SaveController::Save(false);
}

void Initialiser::OnQuit() { SaveController::SaveBeforeQuit(); }

void Initialiser::OnDestroyed() {
  System::Current().SetKeepAwake(keptAwake);
  System::Current().SetFrameRate(frameRate);
}

}  // namespace tilematch
