/*
 * These cutscene commands play transitions: an iris with a text, a night that passes, a fade to
 * black and a barking dog. `ProcessCommandData` copies the parameters into fields that `Execute`
 * reads, so it has to run first. Each command ends through `Complete`, called here or handed to
 * the effect as a callback. The iris and the barking outlive the command that creates them, and a
 * later command finds them by name in the scene.
 */
#include "game/meta/cutscenes/transitions/TransitionCommands.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "game/hud/helpers/NewDayPopup.h"
#include "game/meta/cutscenes/transitions/BlackFadeImage.h"
#include "game/meta/cutscenes/transitions/SomeTimeLaterTransEffect.h"
#include "game/meta/mansion/ambient/MansionDogBarkingTransEffect.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SomeTimeLaterTransition);
REGISTER(ShowCafe);
REGISTER(BlackFade);

namespace {

using IrisMode = SomeTimeLaterTransEffect::Mode;

GameObject* MainCameraObject() { return Camera::Main() ? &Camera::Main()->Object() : nullptr; }

// Does nothing if there is no such object, so a command can be skipped before its effect exists.
void DestroyByName(std::string_view name) {
  if (GameObject* const found = Scenes::Find(name)) found->Destroy();
}

// Returns null, after logging which of the two is absent, if the canvas or the effect below it
// can't be found.
SomeTimeLaterTransEffect* FindClosedIris() {
  GameObject* const canvas = Scenes::Find("SomeTimeLaterCanvas");
  auto* const effect = canvas ? canvas->GetFirstBelow<SomeTimeLaterTransEffect>(true) : nullptr;
  if (!effect) Log::Error(canvas ? "SomeTimeLaterTransEffect not found" : "SomeTimeLaterCanvas not found");
  return effect;
}

Promise<> MoveIris(SomeTimeLaterTransEffect& iris, IrisMode mode, float seconds) {
  iris.Initialize(MainCameraObject(), mode, seconds, 0, SomeTimeLaterTransEffect::kDefaultText, false);
  return iris.StartSequence();
}

}  // namespace

void SomeTimeLaterTransition::ProcessCommandData() {
  _isHideMode = commandData.GetBoolParam("IsHideMode");
  _transitionDuration = commandData.GetOptionalFloatParam("TransitionDuration", 1.2f);
  // The default depends on `_isHideMode`, which must therefore be read first: 2 seconds for
  // closing, 0.1 for opening.
  _textDuration = commandData.GetOptionalFloatParam("TextDuration", _isHideMode ? 2 : 0.1f);
  _transitionText = commandData.GetOptionalParam("Text", SomeTimeLaterTransEffect::kDefaultText);
  _IsBigSizeText = commandData.GetOptionalParam("IsBigSizeText", "False") != "False";
}

void SomeTimeLaterTransition::Execute() {
  // Closing creates a new iris. Opening has to reuse the one that an earlier command left closed;
  // without it the command completes at once, so that the cutscene goes on.
  SomeTimeLaterTransEffect* const effect = _isHideMode ? &SomeTimeLaterTransEffect::Create() : FindClosedIris();
  if (!effect) return Complete();
  effect->Initialize(MainCameraObject(), _isHideMode ? IrisMode::Hide : IrisMode::Reveal, _transitionDuration,
                     _textDuration, _transitionText, _IsBigSizeText);
  effect->StartSequence().Finally(this, &CutsceneCommand::Complete);
}

void SomeTimeLaterTransition::ExecuteInstant() {
  DestroyByName("SomeTimeLater(Clone)");
  Complete();
}

void ShowCafe::Describe(Description<ShowCafe>& type) { type.Inject(&ShowCafe::_popupManager); }

void ShowCafe::ProcessCommandData() {
  _transitionDuration = commandData.GetFloatParam("TransitionDuration");
  // The area and the locator's name are only logged. `PassTheNight` uses the duration alone.
  const int area = commandData.GetIntParam("LocatorAreaId");
  Log::Info("_transitionDuration:", _transitionDuration, "| intParam:", area,
            "| param:", commandData.GetParam("LocatorName"), "|");
}

// Each `co_await` holds the routine until that step has ended, so the steps never overlap.
Routine ShowCafe::PassTheNight() {
  constexpr float kDuskShorterBy = 0.2f;
  constexpr float kDawnShorterBy = 0.5f;
  const Ref<GameObject> fade = GameObject::Spawn("Prefabs/TransitionEffect/FadeEffect", _popupManager->DefaultCanvas());
  // `max` keeps short durations from going below zero. A duration of 2 gives 1.8 seconds to darken
  // and 1.5 to lighten; 0.3 gives 0.1 and 0.
  co_await Tween::Fade(fade, 1, std::max(_transitionDuration - kDuskShorterBy, 0.0f));
  co_await Tween::Fade(fade, 0, std::max(_transitionDuration - kDawnShorterBy, 0.0f));
  fade->Destroy();

  const Ref<SomeTimeLaterTransEffect> iris = &SomeTimeLaterTransEffect::Create();
  AudioManager::Play(UIAudioClipEnum::NewDay);
  // The iris closes in 0 seconds, and the same object then takes the full duration to open.
  co_await MoveIris(*iris, IrisMode::Hide, 0);
  co_await MoveIris(*iris, IrisMode::Reveal, _transitionDuration);

  AudioManager::Play(UIAudioClipEnum::NewDay);
  NewDayPopup* const card = _popupManager->Show<NewDayPopup>();
  // The card completes the command when there is one. Otherwise it must complete here, or the
  // cutscene would wait forever.
  card ? card->Init(Completion()) : Complete();
}

void BlackFade::Describe(Description<BlackFade>& type) { type.Inject(&BlackFade::blackImage); }

void BlackFade::ProcessCommandData() {
  BlackComeTime = commandData.GetFloatParam("BlackComeTime");
  BlackGoTime = commandData.GetFloatParam("BlackGoTime");
  IdleDuration = commandData.GetFloatParam("IdleDuration");
}

void BlackFade::Execute() { blackImage->DoFade(BlackComeTime, BlackGoTime, IdleDuration, Completion()); }

// Doesn't call `Complete` itself: the completion was handed to the image in `Execute`.
void BlackFade::Skip() { blackImage->Skip(); }

void DogBarking::ProcessCommandData() {
  _isShow = commandData.GetBoolParam("IsShow");
  const auto angle = ParseEnum<DogBarkingAngle>(commandData.GetOptionalParam("Angle", "Right"));
  // A missing "Angle" means right, but a word that isn't in the enum means left.
  _angleSide = int(angle.value_or(DogBarkingAngle::Left));
}

void DogBarking::Execute() {
  if (!_isShow) return ExecuteInstant();
  const Ref<GameObject> barking = GameObject::Spawn("Prefabs/TransitionEffect/DogBarking", Scenes::Find("Transitions"));
  Ref<MansionDogBarkingTransEffect>(barking->Get<MansionDogBarkingTransEffect>())
      ->Initialize(DogBarkingAngle(_angleSide));
  // The command completes at once, while the barking stays in the scene.
  Complete();
}

// Removes the barking even if `_isShow` is set, so a skipped command leaves none behind.
void DogBarking::ExecuteInstant() {
  DestroyByName("DogBarking(Clone)");
  Complete();
}
