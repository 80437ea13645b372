#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

enum class MusicThemeAudioClipEnum;

// Plays the themes of the main scene in turn.
class MainSceneSounds final : public Component {
 public:
  static void Describe(Description<MainSceneSounds>& type);

  void OnCreated() override;

  // The next theme, and so on whenever one has run its length.
  void Play();

  int m_musicIndex = 0;
  bool m_randomizeIndex = true;
  std::vector<MusicThemeAudioClipEnum> m_musicEnums;

 private:
  Tween next;
};
