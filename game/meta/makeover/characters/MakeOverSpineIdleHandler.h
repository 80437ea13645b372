#pragma once

#include "game/meta/makeover/characters/EpisodeInfo.h"

// The animation that one guest loops while he waits: sad when he arrives, happier as he is made over.
class MakeOverSpineIdleHandler final : public EpisodeInfo {
 public:
  static constexpr std::string_view idlePrefix = "_Idle";

  static void Describe(Description<MakeOverSpineIdleHandler>& type);

  std::string path() const override;
  void LoadData();
  void SaveData() const;
  // Does not play it.
  void ChangeIdleAnimation(std::string_view animationName, bool IsSaveImmidiate);
  const std::string& GetIdleAnimtion() const { return myAnimation; }

  void Init() { PlayIdleAnimation(); }
  void PlayIdleAnimation() { Loop(myAnimation, Character()); }
  void playDefaultAnimation() { Loop(defaultAnimation, Character()); }
  void PlayChatIdleAnimation(SpineTextureChange* spineTextureChange) { Loop(myAnimation, spineTextureChange); }

  std::string defaultAnimation;
  std::string myAnimation;

 private:
  void Loop(std::string_view animation, SpineTextureChange* character);
};
