#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/files/Assets.h"

// What is known of a sound without decoding it.
struct SoundClip {
  static const AssetKind kAsset;

  // In lower case: "board/match3", "music/map-one".
  std::string name;
  float length = 0;
  // Made to be played round and round.
  bool loop = false;
  // Copies may differ in pitch by so many per cent.
  float vary = 0;
  // In LUFS.
  float loudness = -23;
  // Less than so many seconds after its last start another would only add to it, and crackle.
  float gap = 0.1f;
  // The pitches of plays that follow each other closely; the last one stays.
  std::vector<float> rise;

  // By its whole name, by the part after the group ("typing"), or by its group ("board"), in any letter case.
  bool IsCalled(std::string_view asked) const;
  bool IsMusic() const { return name.starts_with("music/"); }
  // Other music is silent under it. A long piece may be played once too, but gives way like any music.
  bool IsJingle() const { return IsMusic() && !loop && length < 10; }
};

using SoundClipPtr = std::shared_ptr<const SoundClip>;
