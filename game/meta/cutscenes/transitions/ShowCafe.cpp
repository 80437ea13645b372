/*
 * Plays the start of a new day as one routine. The order matters: the light changes while a dark
 * cover and a closed iris hide the room, and the cover goes away before the iris opens. The
 * duration read by ProcessCommandData sets the length of both fades and of the opening.
 */
#include "game/meta/cutscenes/transitions/ShowCafe.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/hud/helpers/NewDayPopup.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/cutscenes/transitions/NightLight.h"
#include "game/meta/cutscenes/transitions/SomeTimeLaterTransEffect.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(ShowCafe);

namespace {

// The text time is 0, so a closing iris is done without a caption and the default text isn't
// shown.
Promise<> MoveIris(SomeTimeLaterTransEffect& iris, SomeTimeLaterTransEffect::Mode mode, float seconds) {
  iris.Initialize(&Camera::Main()->Object(), mode, seconds, 0, SomeTimeLaterTransEffect::kDefaultText, false);
  return iris.StartSequence();
}

}  // namespace

void ShowCafe::Describe(Description<ShowCafe>& type) { type.Inject(&ShowCafe::_popupManager); }

void ShowCafe::ProcessCommandData() {
  _transitionDuration = commandData.GetFloatParam("TransitionDuration");
  const int area = commandData.GetIntParam("LocatorAreaId");
  Log::Info("_transitionDuration:", _transitionDuration, "| intParam:", area,
            "| param:", commandData.GetParam("LocatorName"), "|");
}

Routine ShowCafe::PassTheNight() {
  constexpr float kDuskShorterBy = 0.2f;
  constexpr float kDawnShorterBy = 0.5f;
  Lock show = CutsceneSkipController::LetTouchHurry(this);
  const Ref<GameObject> fade = GameObject::Spawn("Prefabs/TransitionEffect/FadeEffect", _popupManager->DefaultCanvas());
  // With a duration of 2 the cover darkens in 1.8 seconds and clears in 1.5. The lower limit of 0
  // keeps very short durations from giving a negative time.
  co_await Tween::Fade(fade, 1, std::max(_transitionDuration - kDuskShorterBy, 0.0f));
  // Close the iris while the screen is dark. Otherwise the room would be seen for a moment before the iris opens on it.
  const Ref<SomeTimeLaterTransEffect> iris = &SomeTimeLaterTransEffect::Create();
  co_await MoveIris(*iris, SomeTimeLaterTransEffect::Mode::Hide, 0);
  if (NightLight::Instance) NightLight::Instance->Set(false);
  co_await Tween::Fade(fade, 0, std::max(_transitionDuration - kDawnShorterBy, 0.0f));
  fade->Destroy();

  AudioManager::Play(UIAudioClipEnum::NewDay);
  co_await MoveIris(*iris, SomeTimeLaterTransEffect::Mode::Reveal, _transitionDuration);

  // Touches hurry the routine only up to here, so they don't do so while the popup is shown.
  show.Release();
  AudioManager::Play(UIAudioClipEnum::NewDay);
  NewDayPopup* const card = _popupManager->Show<NewDayPopup>();
  // The popup finishes the command through its callback. If it couldn't be shown, the command must
  // finish here, or the cutscene would wait for it.
  card ? card->Init(Completion()) : Complete();
}
