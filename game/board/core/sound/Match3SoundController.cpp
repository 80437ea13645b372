/*
 * Chooses the music when a level starts and fades it out when the level is won or the moves run
 * out. All of it goes through AudioManager, and the music is left alone if there is none.
 */
#include "game/board/core/sound/Match3SoundController.h"

#include "game/board/core/level/LevelDifficultyUtils.h"
#include "game/ports/LevelProgressPort.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(Match3SoundController);

namespace {

void FadeMusicOut() {
  if (AudioManager::Instance) AudioManager::Instance->StopMusicSmoothly();
}

}  // namespace

void Match3SoundController::OnWinning() { AudioManager::Play(GameplayAudioClipEnum::LevelCompleteSpk); }

void Match3SoundController::OnLevelSuccess() { FadeMusicOut(); }

void Match3SoundController::OnOutOfMoves() { FadeMusicOut(); }

void Match3SoundController::StartLevelMusic() {
  AudioManager* const audio = AudioManager::Instance;
  if (!audio) return;
  const CandyLevelDifficulty difficulty = LevelDifficultyUtils::GetActiveLevelDifficulty();
  const bool isHard =
      difficulty == CandyLevelDifficulty::HardLevel || difficulty == CandyLevelDifficulty::SuperHardLevel;
  // Difficulty goes before parity: level 8 gets SecondGameplayMusic and level 7 GameplayMusic, but
  // either gets HardGameplayMusic if it is hard or super hard.
  const bool isEven = LevelProgressPort::Get().GetLevel() % 2 == 0;
  audio->levelTheme = isHard   ? MusicThemeAudioClipEnum::HardGameplayMusic
                      : isEven ? MusicThemeAudioClipEnum::SecondGameplayMusic
                               : MusicThemeAudioClipEnum::GameplayMusic;
  audio->StartMusicSmoothly(audio->levelTheme);
}
