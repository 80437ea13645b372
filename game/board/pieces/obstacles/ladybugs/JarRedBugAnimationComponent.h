#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemAnimCompo.h"
#include "game/board/powerups/propeller/PropellerBezierWalkerComponent.h"

class FlightPaths;

// A ladybug walks its way as a propeller does.
using JarRedBugBezierWalkerComponent = PropellerBezierWalkerComponent;

// A ladybug on its way from a jar to a candy.
class JarRedBugAnimationComponent final : public BoardCandyObstacleItemAnimCompo {
 public:
  static void Describe(Description<JarRedBugAnimationComponent>& type);
  // Whether a ladybug is active there; also true where there is no piece.
  static bool IsLadyBugAlreadyActive(SquarePos position);

  // `target` is its seat in the world. The square is locked, and the board busy, until it arrives; if it cannot sit
  // down there, it flies on to the goal. It ends in the pool.
  void FlyToTargetObject(const MyBoardItemSquareModel& TargetModel, Vec3 target, SquarePos startPosition);
  // For a candy so many columns and rows away.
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
