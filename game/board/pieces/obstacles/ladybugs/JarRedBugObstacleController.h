#pragma once

#include <span>
#include <vector>

#include "engine/objects/Lock.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

// Every hit lets one ladybug out, which flies to a candy and counts when that candy goes. The last hit breaks the jar.
class JarRedBugObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<JarRedBugObstacleController>& type);
  // The squares of the active area with such a piece, uncovered and not chosen.
  static std::vector<SquarePos> GetSquaresByDropType(DropItemType type);
  // Whether a ladybug has chosen the square; also true where there is no piece.
  static bool IsLadyBugChoosen(SquarePos position);

  using BoardCandyObstacleItemController::Animate;
  // A clip that is cut short lets its ladybug out all the same.
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // An event of the hit's clip. A ladybug that finds no candy flies to the goal.
  void ReleaseLadyBugFromJar();
  // None when every draw has met a square that takes no ladybugs.
  std::optional<SquarePos> GetFinalTargetForLadybugToJump(std::span<const SquarePos> candidates) const;
  void PlayClickAnimations();

  void OnMouseDown() override { PlayClickAnimations(); }
  void OnEnabled() override { animating = false; }

  // The candies to land on, the best first.
  std::vector<DropItemType> dropPriorityToFlyOnForBugs;
  TemplatePtr JarRedBugTween;
  int MaxNumberForRandomLoop = 50;

 private:
  std::optional<SquarePos> ChooseLanding() const;

  bool animating = false;
  // Held until the last hit's ladybug is out.
  Lock dueLadybug;
};

class JarRedBugObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<JarRedBugObstacleView>& type);

  // Acts once in a use; later layers show through the hits.
  void SetObstacleItemType(ObstacleItemType type) override;
  // An event of the clips, which name their sounds themselves.
  void PlayDestroyAudio() {}
  void OnUseEnded() override;

 private:
  bool IsSetSuccess = false;
};
