#pragma once

#include <memory>
#include <string_view>

#include "game/board/core/kinds/Match3BoardSoundEnums.h"
#include "game/board/core/level/BoardManager.h"

class Template;

// Plays the sounds of obstacles, blocks and pieces that are collected. Each sound has a pooled object of its own.
class CandyAudioPoolManager final : public BoardManager<CandyAudioPoolManager> {
 public:
  static void Describe(Description<CandyAudioPoolManager>& type);
  // Calls PlaySound if the manager exists.
  static void Play(Match3BoardSoundEnums boardSound);

  void PlaySound(Match3BoardSoundEnums boardSound);
  void CreateAudio(std::string_view clip);

  std::shared_ptr<const Template> soundTemplate;
};
