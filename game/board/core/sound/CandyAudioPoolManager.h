#pragma once

#include <memory>
#include <string_view>

#include "game/board/core/kinds/Match3BoardSoundEnums.h"
#include "game/board/core/level/BoardManager.h"

class Template;

// The sounds of obstacles, blocks and collectibles; each plays on a pooled object of its own.
class CandyAudioPoolManager final : public BoardManager<CandyAudioPoolManager> {
 public:
  static void Describe(Description<CandyAudioPoolManager>& type);
  // PlaySound, if there is a manager.
  static void Play(Match3BoardSoundEnums boardSound);

  void PlaySound(Match3BoardSoundEnums boardSound);
  void CreateAudio(std::string_view clip);

  std::shared_ptr<const Template> soundTemplate;
};
