/*
 * Plays one half of a time jump. A command in hide mode creates an iris and closes it, and a later
 * command without that mode finds the iris in the scene and opens it. The two commands share
 * nothing but this iris. ExecuteInstant sets the light, removes an iris if there is one, and
 * completes without any animation.
 */
#include "game/meta/cutscenes/transitions/SomeTimeLaterTransition.h"

#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/cutscenes/transitions/NightLight.h"
#include "game/meta/cutscenes/transitions/SomeTimeLaterTransEffect.h"

REGISTER(SomeTimeLaterTransition);

namespace {

// Returns null if the canvas or the effect is missing, and logs which of the two it was.
SomeTimeLaterTransEffect* FindClosedIris() {
  GameObject* const canvas = Scenes::Find("SomeTimeLaterCanvas");
  auto* const effect = canvas ? canvas->GetFirstBelow<SomeTimeLaterTransEffect>(true) : nullptr;
  if (!effect) Log::Error(canvas ? "SomeTimeLaterTransEffect not found" : "SomeTimeLaterCanvas not found");
  return effect;
}

}  // namespace

void SomeTimeLaterTransition::ProcessCommandData() {
  _isHideMode = commandData.GetBoolParam("IsHideMode");
  _transitionDuration = commandData.GetOptionalFloatParam("TransitionDuration", 1.2f);
  // The default depends on the mode, so `_isHideMode` must be read first. An opening iris shows no
  // caption, so the text time has no effect there.
  _textDuration = commandData.GetOptionalFloatParam("TextDuration", _isHideMode ? 2 : 0.1f);
  _transitionText = commandData.GetOptionalParam("Text", SomeTimeLaterTransEffect::kDefaultText);
  _isNight = commandData.GetOptionalBoolParam("IsNight", false);
  _IsBigSizeText = commandData.GetOptionalParam("IsBigSizeText", "False") != "False";
}

void SomeTimeLaterTransition::SetDaylight() {
  // A closing command leaves the light alone, because the room can still be seen when it starts.
  // The opening command changes it before the iris moves.
  if (!_isHideMode && NightLight::Instance) NightLight::Instance->Set(_isNight);
}

void SomeTimeLaterTransition::Execute() {
  SetDaylight();
  SomeTimeLaterTransEffect* const effect = _isHideMode ? &SomeTimeLaterTransEffect::Create() : FindClosedIris();
  // With no iris to open, the command completes at once, so that the cutscene can go on. The light
  // has already been set.
  if (!effect) return Complete();
  effect->Initialize(&Camera::Main()->Object(),
                     _isHideMode ? SomeTimeLaterTransEffect::Mode::Hide : SomeTimeLaterTransEffect::Mode::Reveal,
                     _transitionDuration, _textDuration, _transitionText, _IsBigSizeText);
  // A tap can speed up the caption, but only once it is on the screen. Otherwise a tap on the closing iris would also
  // hide the caption too soon.
  if (_isHideMode) {
    // With the default duration the lock is taken after 1.2 seconds, when the iris has closed.
    Tween::After(this, _transitionDuration, [this] { show = CutsceneSkipController::LetTouchHurry(this); }).SetScaled();
  }
  effect->StartSequence().Finally(this, [this] {
    // Ends the time in which a tap can hurry the caption. An opening command took no lock, so
    // there is nothing to release.
    show.Release();
    Complete();
  });
}

void SomeTimeLaterTransition::ExecuteInstant() {
  SetDaylight();
  // A spawned iris is found by its prefab's name with "(Clone)" added.
  if (GameObject* const effect = Scenes::Find("SomeTimeLater(Clone)")) effect->Destroy();
  Complete();
}
