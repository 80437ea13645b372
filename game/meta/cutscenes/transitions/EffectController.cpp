/*
 * Keeps the vignette's settings in SPrefs as JSON and passes them to the view. SetVignetteEffect
 * stores them before it updates the view, and the handler for the loaded main scene sends the
 * stored settings through the same method.
 */
#include "game/meta/cutscenes/transitions/EffectController.h"

#include "engine/inject/Signals.h"
#include "engine/json/Json.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/store/SPrefs.h"
#include "game/meta/cutscenes/transitions/VignetteView.h"

REGISTER(EffectController);

void EffectController::Describe(Description<EffectController>& type) {
  type.Inject(&EffectController::_signalBus).Field("_vignetteView", &EffectController::_vignetteView);
}

void EffectController::OnCreated() {
  if (!Instance) Instance = this;
  _signalBus->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] {
    // If nothing is stored, `isShow` is false, and the view is left alone.
    if (const Data stored = CurrentEffectData(); stored.isShow) SetVignetteEffect(stored);
  });
}

EffectController::Data EffectController::CurrentEffectData() const {
  if (!SPrefs::HasKey(EFFECT_DATA_KEY)) return {};
  // Text that can't be read as settings gives the same defaults as a missing key.
  return Json::Read<Data>(SPrefs::GetString(EFFECT_DATA_KEY)).value_or(Data());
}

void EffectController::SetCurrentEffectData(const Data& effectData) {
  SPrefs::SetString(EFFECT_DATA_KEY, Json::Write(effectData));
}

void EffectController::SetVignetteEffect(const Data& effectData, const Callback<>& onComplete) {
  SetCurrentEffectData(effectData);
  _vignetteView->Init(effectData);
  // Called before this method returns, so it doesn't wait for an animation.
  onComplete();
}
