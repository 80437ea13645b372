/*
 * Plays a clip if the sound setting allows it and the clip wasn't started a moment ago. The times
 * of the last plays are shared by all components and kept by clip name, so the same clip on two
 * objects counts as one. The second component only waits for the length of a clip and then hands
 * its object to the pool.
 */
#include "game/board/core/sound/Match3SoundComponent.h"

#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(Match3SoundComponent);
REGISTER(Match3SoundDestroyer);

namespace {

constexpr float kFadeSeconds = 0.25f;

// When each clip was last played, by the clip's name.
StringMap<double> lastPlayed;

float VolumeWhen(bool isOn) {
  if (!isOn) return 0;
  return AudioManager::Instance ? AudioManager::Instance->DefaultSFXValue() : 1;
}

}  // namespace

void Match3SoundComponent::Describe(Description<Match3SoundComponent>& type) {
  type.Field("soundSource", &Match3SoundComponent::soundSource)
      .Field("playOnEnable", &Match3SoundComponent::playOnEnable)
      .Field("delayBetween", &Match3SoundComponent::delayBetween)
      .Call("PlaySound", &Match3SoundComponent::PlaySound);
}

void Match3SoundComponent::OnCreated() {
  if (!soundSource) soundSource = Object().Get<AudioSource>();
}

void Match3SoundComponent::OnEnabled() {
  // Without a source there is nothing to control, so the component doesn't even subscribe.
  if (!soundSource) return;
  Subscribe();
  ApplySoundSetting();
  if (playOnEnable) PlaySound();
}

void Match3SoundComponent::Subscribe() {
  if (AudioManager::Instance) AudioManager::Instance->SubToSFXToggle(this, &Match3SoundComponent::OnSoundToggle);
}

void Match3SoundComponent::CancelSubscription() {
  if (AudioManager::Instance) AudioManager::Instance->UnsubToSFXToggle(this, &Match3SoundComponent::OnSoundToggle);
}

void Match3SoundComponent::OnSoundToggle(bool isSFXOn) {
  // The fade changes only the volume and leaves the source enabled or disabled as it was. Unscaled
  // time lets it run on while the game's time is paused.
  Tween::Volume(soundSource, VolumeWhen(isSFXOn), kFadeSeconds).SetUnscaled();
}

void Match3SoundComponent::ApplySoundSetting() {
  const bool isOn = AudioManager::SFXOn();
  soundSource->SetVolume(VolumeWhen(isOn));
  soundSource->SetEnabled(isOn);
}

void Match3SoundComponent::PlaySound() {
  if (!soundSource || !soundSource->Clip()) return;
  const std::string& name = soundSource->Clip()->name;
  const double now = Clock::SinceStart();
  // With a delay of 0.1, a clip played at 5.00 is refused at 5.05 but plays at 5.12, because a
  // refused call doesn't renew the time.
  if (const auto last = lastPlayed.find(name); last != lastPlayed.end() && now - last->second <= delayBetween) return;
  // The setting is read again because a source that was disabled while sounds were off isn't
  // enabled by the toggle itself.
  ApplySoundSetting();
  if (!soundSource->IsEnabled()) return;
  soundSource->Play();
  lastPlayed[name] = now;
}

void Match3SoundDestroyer::Describe(Description<Match3SoundDestroyer>& type) {
  type.Field("soundSource", &Match3SoundDestroyer::soundSource);
}

void Match3SoundDestroyer::Init() { Run(WaitAndDestroy()); }

Routine Match3SoundDestroyer::WaitAndDestroy() {
  // Without a clip the wait is zero seconds, and the object goes back without delay.
  co_await UnscaledSeconds(soundSource->Clip() ? Audio::Length(soundSource->Clip()->name) : 0);
  GarbageBoy::DespawnThis(&Object());
}
