/*
 * Plays single clips on pooled objects and decides which clip fits the course of the game. Matches
 * climb through a list of sounds while they follow each other quickly. Power-ups are counted as
 * they are used, and a routine started by each move reads the count once the board has calmed
 * down. The special cheers and the sounds for winning and failing stop that routine and reset the
 * count, so two cheers don't overlap.
 */
#include "game/board/core/sound/Match3MusicController.h"

#include <algorithm>

#include "engine/audio/AudioSource.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/sound/Match3SoundComponent.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(Match3MusicController);

namespace {

constexpr int kPowerUpsForCheer = 3;
constexpr float kPairCheerDelay = 0.5f;
constexpr float kSweepCheerDelay = 2.5f;

}  // namespace

void Match3MusicController::Describe(Description<Match3MusicController>& type) {
  using Self = Match3MusicController;
  type.Field("audioSourceTemplate", &Self::audioSourceTemplate)
      .Field("matchSounds", &Self::matchSounds)
      .Field("mergeSound", &Self::mergeSound)
      .Field("shuffleSound", &Self::shuffleSound)
      .Field("mscSuper", &Self::mscSuper)
      .Field("mscBravo", &Self::mscBravo)
      .Field("mscFantastic", &Self::mscFantastic)
      .Field("mscWow", &Self::mscWow)
      .Field("mscYay", &Self::mscYay)
      .Field("mscHmm", &Self::mscHmm)
      .Field("matchComboCooldown", &Self::matchComboCooldown)
      .Field("powerBoostUseCooldown", &Self::powerBoostUseCooldown);
}

void Match3MusicController::Play(const Clip& audioClip) {
  GameObject* const player = audioClip ? GarbageBoy::SpawnThis(audioSourceTemplate, {}, 0, &Object()) : nullptr;
  if (!player) return;
  AudioSource& source = *player->Get<AudioSource>();
  source.SetClip(audioClip);
  if (source.IsEnabled()) source.Play();
  // This runs even if the source is disabled and nothing was played, so that the object still
  // returns to the pool. It comes after SetClip because the wait depends on the clip's length.
  player->Get<Match3SoundDestroyer>()->Init();
}

void Match3MusicController::PlayMatchSound() {
  const double now = Clock::SinceStart();
  // With a cooldown of 2, matches at 10, 11.5, 13 and 16 seconds give the counters 0, 1, 2 and 0.
  matchComboCounter = now - lastMatchTime > matchComboCooldown ? 0 : matchComboCounter + 1;
  lastMatchTime = now;
  // The check for an empty list also keeps size() - 1 from wrapping round to a huge index.
  if (!matchSounds.empty()) Play(matchSounds[std::min(size_t(matchComboCounter), matchSounds.size() - 1)]);
}

void Match3MusicController::RegisterPowerUpUse() {
  ++registeredPowerBoostUseCount;
  lastPowerBoostUseTime = Clock::SinceStart();
}

void Match3MusicController::RegisterMultiColorBoosterCombo() { CheerForPair(kPairCheerDelay); }

void Match3MusicController::RegisterMultiColorBoosterMultiColorBooster() { CheerForPair(kSweepCheerDelay); }

void Match3MusicController::CheerForPair(float delay) {
  Tween::After(this, delay, [this] { Play(mscFantastic); });
  CancelCheer();
}

void Match3MusicController::RegisterMove() {
  // Only one wait runs at a time. Stopping an unfinished one leaves the count as it is, for the
  // new wait to read.
  StopAll();
  if (!PlayState()->IsComplete()) Run(WaitAnimations());
}

Routine Match3MusicController::WaitAnimations() {
  // A busy board is waited for only while the last power-up is recent; each further power-up
  // extends the wait.
  while (BoardRest::IsBusy() && Clock::SinceStart() - lastPowerBoostUseTime < powerBoostUseCooldown) {
    co_await Seconds(BoardRest::kPollSeconds);
  }
  // The count is reset whether or not it is enough: two power-ups give no cheer and aren't carried
  // over.
  if (std::exchange(registeredPowerBoostUseCount, 0) < kPowerUpsForCheer) co_return;
  const std::vector<Clip> cheers{mscWow, mscBravo, mscSuper};
  Play(Random::Pick(cheers));
}

void Match3MusicController::PlayMscWinSound() {
  Play(mscYay);
  CancelCheer();
}

void Match3MusicController::PlayMscFailSound() {
  Play(mscHmm);
  CancelCheer();
}

void Match3MusicController::CancelCheer() {
  StopAll();
  registeredPowerBoostUseCount = 0;
}
