#pragma once

#include <memory>
#include <string>

// What is known of a sound without decoding it.
struct SoundClip {
  // In lower case: "board/match3", "music/map-one".
  std::string name;
  float length = 0;
  // Made to be played round and round.
  bool loop = false;
  // Copies may differ in pitch by so many per cent.
  float vary = 0;
  // In LUFS.
  float loudness = -23;

  bool IsMusic() const { return name.starts_with("music/"); }
  bool IsJingle() const { return IsMusic() && !loop; }
};

using SoundClipPtr = std::shared_ptr<const SoundClip>;
