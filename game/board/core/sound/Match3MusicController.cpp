#include "game/board/core/sound/Match3MusicController.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"

REGISTER(Match3MusicController);

namespace {

constexpr int kLadderSteps = 8;
constexpr float kMatchComboCooldown = 2;

}  // namespace

void Match3MusicController::PlayMatchSound() {
  const double now = Clock::SinceStart();
  matchComboCounter = now - lastMatchTime > kMatchComboCooldown ? 0 : matchComboCounter + 1;
  lastMatchTime = now;
  Audio::Play(Concat("board/match", std::min(matchComboCounter + 1, kLadderSteps)));
}

void Match3MusicController::PlayMergeSound() { Audio::Play("board/merge"); }

void Match3MusicController::PlayShuffleSound() { Audio::Play("board/shuffle-gather"); }
