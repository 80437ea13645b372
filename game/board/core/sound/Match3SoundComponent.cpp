#include "game/board/core/sound/Match3SoundComponent.h"

#include <unordered_map>

#include "engine/audio/AudioSource.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"

REGISTER(Match3SoundComponent);

namespace {

std::unordered_map<SoundClipPtr, double> lastPlayed;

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
  if (playOnEnable) PlaySound();
}

void Match3SoundComponent::PlaySound() {
  if (!soundSource || !soundSource->Clip()) return;
  const double now = Clock::SinceStart();
  const auto [last, isFirst] = lastPlayed.try_emplace(soundSource->Clip(), now);
  if (!isFirst && now - last->second <= delayBetween) return;
  last->second = now;
  soundSource->Play();
}
