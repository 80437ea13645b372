/*
 * Turns the night image over the room on or off at once, and fades it out when a cutscene ends
 * while it is still active. That fade ends in Set, which also prepares the image for the next
 * night.
 */
#include "game/meta/cutscenes/transitions/NightLight.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"

REGISTER(NightLight);

void NightLight::Describe(Description<NightLight>& type) {
  type.Inject(&NightLight::_signalBus).Field("sky", &NightLight::sky);
}

void NightLight::OnCreated() {
  if (!Instance) Instance = this;
  _signalBus->Subscribe<CutsceneSignal>(this, [this](const CutsceneSignal& signal) {
    if (!signal.IsStarted) EndWithTheScene();
  });
}

void NightLight::Set(bool isNight) {
  Tween::KillAll(sky.Get());
  // The fade at the end of a scene leaves the alpha at 0, so the next night would be invisible
  // without this.
  sky->SetAlpha(1);
  sky->Object().SetActive(isNight);
}

void NightLight::EndWithTheScene() {
  constexpr float kDawnSeconds = 1;
  if (!sky->Object().IsActive()) return;
  Tween::Fade(&sky->Object(), 0, kDawnSeconds).OnComplete([this] { Set(false); });
}
