#pragma once

#include "game/meta/makeover/characters/EpisodeInfo.h"

// Stores the animation that a guest repeats while waiting. It is sad at first, and gets happier during the make-over.
class MakeOverSpineIdleHandler final : public EpisodeInfo {
 public:
  static constexpr std::string_view idlePrefix = "_Idle";

  static void Describe(Description<MakeOverSpineIdleHandler>& type);

  std::string path() const override;
  void LoadData();
  void SaveData() const;
  // Changes the animation's name, but doesn't play it. Call PlayIdleAnimation for that.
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
