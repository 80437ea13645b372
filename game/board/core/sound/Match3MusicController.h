#pragma once

#include <memory>
#include <vector>

#include "game/board/core/level/BoardManager.h"

class Template;
struct SoundClip;

// Plays the sounds of matches and of the shuffle, and cheers for the use of power-ups.
class Match3MusicController final : public BoardManager<Match3MusicController> {
 public:
  using Clip = std::shared_ptr<const SoundClip>;

  static void Describe(Description<Match3MusicController>& type);

  // Plays the clip on a pooled object. Does nothing if `audioClip` is null.
  void Play(const Clip& audioClip);
  // Plays the sound of a match. If matches follow each other closely, each one plays the next higher sound in
  // `matchSounds`, up to the last.
  void PlayMatchSound();
  void PlayMergeSound() { Play(mergeSound); }
  void PlayShuffleSound() { Play(shuffleSound); }

  // Counts a power-up. Three of them in one move earn a cheer.
  void RegisterPowerUpUse();
  // These two cheer at once, for a multi-colour booster that was combined with another power-up or with a second
  // multi-colour booster. The cheer for three power-ups is then left out.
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
