#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemAnimCompo.h"
#include "game/board/powerups/propeller/PropellerBezierWalkerComponent.h"

class FlightPaths;

// Ladybugs and propellers follow their paths in the same way.
using JarRedBugBezierWalkerComponent = PropellerBezierWalkerComponent;

// A ladybug on its way from a jar to a candy.
class JarRedBugAnimationComponent final : public BoardCandyObstacleItemAnimCompo {
 public:
  static void Describe(Description<JarRedBugAnimationComponent>& type);
  // True if a ladybug already sits on this square, or if there is no piece.
  static bool IsLadyBugAlreadyActive(SquarePos position);

  // Lets the ladybug fly to `target`, its place on the candy in world coordinates. Until it lands, the candy's square
  // is locked and the board is busy. If it cannot sit there any more, it flies on to the goal. Finally the object goes
  // back to the pool.
  void FlyToTargetObject(const MyBoardItemSquareModel& TargetModel, Vec3 target, SquarePos startPosition);
  // Returns the path to a candy that is `num` columns and `num2` rows away.
  const Spline& ChooseSpline(int num, int num2) const;

  void RegisterBugReleaseAnimationEvent(Callback<> action) { BugReleaseAnimationEvent = std::move(action); }
  void OnBugReleaseAnimationEvent() { Relay(BugReleaseAnimationEvent); }

  Ref<FlightPaths> paths;
  Ref<JarRedBugBezierWalkerComponent> bezierWalker;
  Ref<GameObject> LadyBugBody;

 private:
  void ScaleBody(float progress);
  void Arrive(SquarePos jar, SquarePos landing);

  Callback<> BugReleaseAnimationEvent;
};
