#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

class YellowJellyObstacleView final : public BoardCandyObstacleItemView {
 public:
  static void Describe(Description<YellowJellyObstacleView>& type);
  void PlayDestroyAudio() const;
};

// One square of yellow jelly. If it is destroyed, the jelly does not spread after this move.
class YellowJellyObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<YellowJellyObstacleController>& type);

  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Plays how the jelly appears when it spreads to this square.
  void AnimateBirth() { PlayOwnState("Born"); }
  void OnDisabled() override;

  TemplatePtr yellowJellyParticleTemplate;
  std::string TrackerKey;
};
