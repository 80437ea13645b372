#include "game/board/core/sound/Match3SoundController.h"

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

void Match3SoundController::OnOutOfMovePurchase() {
  if (AudioManager::Instance) AudioManager::Instance->StartMusicSmoothly(MusicThemeAudioClipEnum::GameplayMusic);
}
