#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

struct SoundClip;

// Plays the sounds of an object in a room. Animation clips call PlaySound with the number of the sound.
class AreaObjectSoundManager final : public Component {
 public:
  static void Describe(Description<AreaObjectSoundManager>& type);

  void PlaySound(int index);

 private:
  std::vector<std::shared_ptr<const SoundClip>> audioClips;
};
