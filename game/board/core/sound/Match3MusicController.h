#pragma once

#include <memory>
#include <vector>

#include "game/board/core/level/BoardManager.h"

class Template;
struct SoundClip;

// The sounds of matches and of the shuffle, and the cheers for power-ups.
class Match3MusicController final : public BoardManager<Match3MusicController> {
 public:
  using Clip = std::shared_ptr<const SoundClip>;

  static void Describe(Description<Match3MusicController>& type);

  // On a pooled player. None is harmless.
  void Play(const Clip& audioClip);
  // One step higher for each match that follows the last one closely, up to the highest.
  void PlayMatchSound();
  void PlayMergeSound() { Play(mergeSound); }
  void PlayShuffleSound() { Play(shuffleSound); }

  // Three in one move earn a cheer.
  void RegisterPowerUpUse();
  // The two combinations of multicolour boosters have a cheer of their own, in place of that for three power-ups.
  void RegisterMultiColorBoosterCombo();
  void RegisterMultiColorBoosterMultiColorBooster();
  void RegisterMove() override;

  void PlayMscWinSound();
  void PlayMscFailSound();
  void Clear() override { registeredPowerBoostUseCount = 0; }

 private:
  Routine WaitAnimations();
  void CheerForPair(float delay);
  void CancelCheer();

  std::shared_ptr<const Template> audioSourceTemplate;
  std::vector<Clip> matchSounds;
  Clip mergeSound;
  Clip shuffleSound;
  Clip mscSuper;
  Clip mscBravo;
  Clip mscFantastic;
  Clip mscWow;
  Clip mscYay;
  Clip mscHmm;
  float matchComboCooldown = 2;
  float powerBoostUseCooldown = 1.5f;
  int matchComboCounter = 0;
  double lastMatchTime = -1e9;
  double lastPowerBoostUseTime = -1e9;
  int registeredPowerBoostUseCount = 0;
};
