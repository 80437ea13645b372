#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

class YellowJellyObstacleView final : public BoardCandyObstacleItemView {
 public:
  static void Describe(Description<YellowJellyObstacleView>& type);
  void PlayDestroyAudio() const;
};

// One square of yellow jelly. Its end keeps the rest from spreading after this move.
class YellowJellyObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<YellowJellyObstacleController>& type);

  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Grows in with the jelly that creeps onto its square.
  void AnimateBirth() { PlayOwnState("Born"); }
  void OnDisabled() override;

  TemplatePtr yellowJellyParticleTemplate;
  std::string TrackerKey;
};
