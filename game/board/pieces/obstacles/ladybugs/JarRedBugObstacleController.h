#pragma once

#include <span>
#include <vector>

#include "engine/objects/Lock.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

// A jar of ladybugs. Every hit lets one out. It flies to a candy, and counts for the goal when this candy is removed.
// The last hit breaks the jar.
class JarRedBugObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<JarRedBugObstacleController>& type);
  // Returns the squares in the active area with a piece of this type. Leaves out pieces under an obstacle, and those
  // that another ladybug has chosen.
  static std::vector<SquarePos> GetSquaresByDropType(DropItemType type);
  // True if a ladybug has already chosen this square, or if there is no piece.
  static bool IsLadyBugChoosen(SquarePos position);

  using BoardCandyObstacleItemController::Animate;
  // Lets a ladybug out, even if the next hit cuts the clip short.
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Called by the clip of the hit. If there is no candy for the ladybug, it flies to the goal at once.
  void ReleaseLadyBugFromJar();
  // Chooses one of the squares at random. Returns nothing if `MaxNumberForRandomLoop` attempts have found only squares
  // that a ladybug cannot use.
  std::optional<SquarePos> GetFinalTargetForLadybugToJump(std::span<const SquarePos> candidates) const;
  void PlayClickAnimations();

  void OnMouseDown() override { PlayClickAnimations(); }
  void OnEnabled() override { animating = false; }

  // The colours of candy to which the ladybugs fly, the best first.
  std::vector<DropItemType> dropPriorityToFlyOnForBugs;
  TemplatePtr JarRedBugTween;
  int MaxNumberForRandomLoop = 50;

 private:
  std::optional<SquarePos> ChooseLanding() const;

  bool animating = false;
  // Held from a hit until its ladybug has left the jar.
  Lock dueLadybug;
};

class JarRedBugObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<JarRedBugObstacleView>& type);

  // Only the first call has an effect, until the object goes back to the pool. The clips of the hits show the later
  // layers.
  void SetObstacleItemType(ObstacleItemType type) override;
  // Called by animation clips. Does nothing, because the clips play the sounds themselves.
  void PlayDestroyAudio() {}
  void OnUseEnded() override;

 private:
  bool IsSetSuccess = false;
};
