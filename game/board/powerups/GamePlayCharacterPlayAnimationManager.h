#pragma once

#include "engine/objects/Component.h"

// The moments that the board tells the cat beside it of. The cat keeps the animation that the scene gives it.
class GamePlayCharacterPlayAnimationManager final : public Component {
 public:
  void ExcellentGameplayAnimationPlay() {}
  void ClapAnimationPlay() {}
  void SadAnimationPlay() {}
  void IdleAnimationPlay() {}
};
