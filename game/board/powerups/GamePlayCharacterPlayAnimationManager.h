#pragma once

#include "engine/objects/Component.h"

// The board tells this class when the cat beside it could cheer or be sad. Nothing happens: the cat keeps the animation
// that the scene gives it.
class GamePlayCharacterPlayAnimationManager final : public Component {
 public:
  void ExcellentGameplayAnimationPlay() {}
  void ClapAnimationPlay() {}
  void SadAnimationPlay() {}
  void IdleAnimationPlay() {}
};
