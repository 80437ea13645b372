#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/files/Assets.h"

// The properties of a sound, from sounds/index.json. They are known without decoding the sound's own file.
struct SoundClip {
  static const AssetKind kAsset;

  // The path in lower case, such as "board/match3" or "music/map-one".
  std::string name;
  float length = 0;
  // Whether the file is made to be repeated without a break.
  bool loop = false;
  // By how many per cent the pitch may vary at random.
  float vary = 0;
  // In LUFS.
  float loudness = -23;
  // In seconds. The minimum time between two starts of this sound, for callers that pass Audio::kUsualGap. Sounds that
  // start closer together only get louder, and crackle.
  float gap = 0.1f;
  // The pitches of a sound that is played several times in quick succession. Any further ones use the last pitch.
  std::vector<float> rise;

  // True if `asked` is the whole name, the part before the slash ("board") or the part after it ("typing"). Ignores
  // upper and lower case.
  bool IsCalled(std::string_view asked) const;
  bool IsMusic() const { return name.starts_with("music/"); }
  // A short piece that is played once. All other music is silent while it plays. A longer piece that is played once,
  // such as the film's, is no jingle.
  bool IsJingle() const { return IsMusic() && !loop && length < 10; }
};

using SoundClipPtr = std::shared_ptr<const SoundClip>;
