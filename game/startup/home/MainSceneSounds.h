#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

enum class MusicThemeAudioClipEnum;

// Plays the music themes of the main scene one after the other.
class MainSceneSounds final : public Component {
 public:
  static void Describe(Description<MainSceneSounds>& type);

  void OnCreated() override;

  // Plays the next theme. When it ends, the one after it follows automatically.
  void Play();

  int m_musicIndex = 0;
  bool m_randomizeIndex = true;
  std::vector<MusicThemeAudioClipEnum> m_musicEnums;

 private:
  Tween next;
};
