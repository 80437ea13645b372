/*
 * Animates buttons when they are pressed or clicked, and plays their sounds. The tweens change
 * only `factor`; OnUpdate and OnLateUpdate take it off the object's scale and put it back on in
 * each frame. ClickSounds hears the clicks of controls and leaves the sound to the effect
 * component if the object has one. Button_ComponentHandler plays the same effect together with
 * particles.
 */
#include "game/shell/widgets/NewButtonClickEffectScript.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Particles.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(NewButtonClickEffectScript);
REGISTER(ClickSounds);
REGISTER(Button_ComponentHandler);

namespace {

// Both stretches last `stepSeconds` each, and the way back to rest lasts `returnSeconds`.
struct Wobble {
  Vec2 first;
  Vec2 second;
  float stepSeconds;
  float returnSeconds;
};

// One entry for each value of ClickEffectType.
constexpr Wobble kWobbles[] = {
    {{0.8f, 0.8f}, {1.1f, 1.1f}, 0.15f, 0.15f},
    {{1.1f, 0.85f}, {0.85f, 1.2f}, 0.16f, 0.15f},
    {{1.25f, 0.85f}, {0.85f, 1.05f}, 0.17f, 0.2f},
    {{0.85f, 1.1f}, {1.2f, 0.85f}, 0.16f, 0.15f},
};

constexpr Vec2 kAtRest{1, 1};
constexpr Vec2 kPressed{0.9f, 0.9f};
constexpr float kPressSeconds = 0.2f;
constexpr float kChoiceVolume = 0.2f;

// Plays the sound that the control's template names. Returns false if it names none.
bool PlayOwnSound(const Control* control) {
  if (!control || control->Sound().empty()) return false;
  // The name "none" silences the click but still counts as an own sound, as does any name while
  // sounds are off. The caller then plays no common sound instead.
  if (control->Sound() != "none" && AudioManager::SFXOn()) Audio::Play(control->Sound());
  return true;
}

}  // namespace

void NewButtonClickEffectScript::Describe(Description<NewButtonClickEffectScript>& type) {
  type.Field("AnimatableObject", &NewButtonClickEffectScript::AnimatableObject)
      .Field("clickDetectType", &NewButtonClickEffectScript::clickDetectType)
      .Field("SoundType", &NewButtonClickEffectScript::SoundType)
      .Field("ChoosenClickEffectType", &NewButtonClickEffectScript::ChoosenClickEffectType)
      .Field("canHidePressEffect", &NewButtonClickEffectScript::canHidePressEffect)
      .Call("DirectPlayClickEffect", &NewButtonClickEffectScript::DirectPlayClickEffect);
}

void NewButtonClickEffectScript::DirectPlayClickEffect() {
  // The remainder keeps the index inside the table: with four entries, a value of 5 would use
  // entry 1.
  const Wobble& wobble = kWobbles[size_t(ChoosenClickEffectType) % std::size(kWobbles)];
  // Starts from the current factor, so a click in the middle of a press motion goes on without a
  // jump. The first entry takes 0.45 seconds in all.
  Play(Tween::Sequence(this)
           .Append(Stretch(factor, wobble.first, wobble.stepSeconds))
           .Append(Stretch(wobble.first, wobble.second, wobble.stepSeconds))
           .Append(Stretch(wobble.second, kAtRest, wobble.returnSeconds)));
  PlayClickSound();
}

void NewButtonClickEffectScript::OnPressed(const Touch&) {
  // The flag pairs each press with one release. A second press before the release changes nothing,
  // and a release without a press is ignored.
  if (canHidePressEffect || std::exchange(oneTimePressEffect, true)) return;
  Play(Stretch(factor, kPressed, kPressSeconds));
}

void NewButtonClickEffectScript::OnReleased(const Touch&) {
  if (canHidePressEffect || !std::exchange(oneTimePressEffect, false)) return;
  Play(Stretch(factor, kAtRest, kPressSeconds));
}

void NewButtonClickEffectScript::OnClicked(const Touch&) {
  // Under any other type, neither the sound nor the wobble starts here.
  if (clickDetectType == ClickDetectType::None) PlayClickSound();
  if (clickDetectType == ClickDetectType::OnClick) DirectPlayClickEffect();
}

// Takes the effect off the object's scale until OnLateUpdate. Otherwise an animation clip that changes the same scale
// would take the pressed size for the normal one, and the object would shrink more in each frame.
void NewButtonClickEffectScript::OnUpdate() {
  GameObject& object = AnimatableObject ? *AnimatableObject : Object();
  // A scale that differs from `written` was set by something else in the meantime. It is kept, and
  // OnLateUpdate takes it as the new normal scale.
  if (object.LocalScale() != written) return;
  object.SetLocalScale(ownScale);
  written.reset();
}

void NewButtonClickEffectScript::OnLateUpdate() {
  // While the button rests, its object's scale is left alone.
  if (!written && factor == kAtRest) return;
  GameObject& object = AnimatableObject ? *AnimatableObject : Object();
  // After OnUpdate `written` is empty, which differs from every scale, so the current scale is
  // read as the normal one.
  if (object.LocalScale() != written) ownScale = object.LocalScale();
  // A normal scale of 2 with the pressed factor 0.9 is written as 1.8.
  written = ownScale * Vec3(factor.x, factor.y, 1);
  object.SetLocalScale(*written);
  if (factor == kAtRest) written.reset();
}

void NewButtonClickEffectScript::OnDisabled() {
  motion.Kill();
  oneTimePressEffect = false;
  factor = kAtRest;
  // With the factor at rest, this writes the normal scale back. Otherwise the object could keep
  // its pressed size while it is disabled.
  OnLateUpdate();
}

Tween NewButtonClickEffectScript::Stretch(Vec2 from, Vec2 to, float seconds) {
  return Tween::Value(this, from, to, seconds, [this](Vec2 now) { factor = now; });
}

// Stores the new motion and kills the one before it, so that two tweens do not change `factor` at
// once. Unscaled time keeps buttons moving while the game's time is stopped.
void NewButtonClickEffectScript::Play(const Tween& next) { std::exchange(motion, next.SetUnscaled()).Kill(); }

// A sound named by the control goes before SoundType. A SoundType other than the two below stays
// silent.
void NewButtonClickEffectScript::PlayClickSound() {
  // If the object is a control, both ClickSounds and OnClicked call this for the same click. Play only one sound.
  if (std::exchange(soundFrame, Clock::Frame()) == Clock::Frame() || PlayOwnSound(Object().Get<Control>())) return;
  if (SoundType == Sound::CommonTap) AudioManager::Play(UIAudioClipEnum::ButtonClick);
  if (SoundType == Sound::ChoiceSelection) AudioManager::Play(UIAudioClipEnum::ChoiceSelection, kChoiceVolume);
}

void ClickSounds::OnCreated() { Control::OnAnyClick.Add(this, &ClickSounds::OnAnyClick); }

void ClickSounds::OnAnyClick(Control& control) {
  auto* const effect = control.Object().Get<NewButtonClickEffectScript>();
  if (!effect) {
    // A control without the effect component still gets the common click, unless its template
    // names a sound or "none".
    if (!PlayOwnSound(&control)) AudioManager::Play(UIAudioClipEnum::ButtonClick);
    return;
  }
  const bool byLiftedFinger = !control.IsPressed();
  // A click that arrives while the control is still pressed plays nothing from here.
  if (byLiftedFinger && effect->clickDetectType != NewButtonClickEffectScript::ClickDetectType::OnPointerDown) {
    effect->PlayClickSound();
  }
}

void Button_ComponentHandler::Describe(Description<Button_ComponentHandler>& type) {
  type.Field("buttonClickEffect", &Button_ComponentHandler::buttonClickEffect)
      .Field("buttonBlastParticale", &Button_ComponentHandler::buttonBlastParticale)
      .Call("PlayButtonHitEffect", &Button_ComponentHandler::PlayButtonHitEffect);
}

void Button_ComponentHandler::PlayButtonHitEffect() {
  if (buttonClickEffect) buttonClickEffect->DirectPlayClickEffect();
  if (!buttonBlastParticale) return;
  // Removes what is left of the previous burst, so that a quick second hit starts a fresh one.
  buttonBlastParticale->Stop();
  buttonBlastParticale->Clear();
  buttonBlastParticale->Play();
}
