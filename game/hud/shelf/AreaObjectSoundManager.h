#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

struct SoundClip;

// The sounds that the clips of a map object play by number.
class AreaObjectSoundManager final : public Component {
 public:
  static void Describe(Description<AreaObjectSoundManager>& type);

  void PlaySound(int index);

 private:
  std::vector<std::shared_ptr<const SoundClip>> audioClips;
};
