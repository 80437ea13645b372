/*
 * Gives the main font a fixed line height at the start and again after each change of language,
 * until Dispose ends the subscription.
 */
#include "game/startup/shelf/LocalizationFontChanger.h"

#include "engine/files/Assets.h"
#include "engine/inject/Signals.h"
#include "game/shell/localisation/I_LocalizationSub.h"

REGISTER(LocalizationFontChanger);

void LocalizationFontChanger::Describe(Description<LocalizationFontChanger>& type) {
  type.Inject(&LocalizationFontChanger::_signalBus).Field("MainFont", &LocalizationFontChanger::MainFont);
}

void LocalizationFontChanger::Initialize() {
  // The signal only reports later changes, so the first language needs this direct call.
  Apply();
  _signalBus->Subscribe<ChangedLanguageSignal>(this, &LocalizationFontChanger::Apply);
}

void LocalizationFontChanger::Dispose() { _signalBus->UnsubscribeAll(this); }

void LocalizationFontChanger::Apply() {
  constexpr float kLineHeight = 80;
  // The height is assigned and not scaled, so repeated calls do not add up.
  if (MainFont) MainFont->lineHeight = kLineHeight;
}
