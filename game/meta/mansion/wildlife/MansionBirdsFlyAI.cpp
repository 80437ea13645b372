/*
 * Builds one endless tween sequence for a bird. The waits are drawn while the sequence is built,
 * so each round repeats the same ones.
 */
#include "game/meta/mansion/wildlife/MansionBirdsFlyAI.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"

REGISTER(MansionBirdsFlyAI);

void MansionBirdsFlyAI::Init(const WildlifeData& wildlifeData) {
  const std::vector<Vec3>& waypoints = wildlifeData.waypoints;
  Object().SetLocalPosition(waypoints[0]);
  // The bird is drawn looking right.
  Object().SetLocalScale({wildlifeData.birdDirection == MansionBirdDirection::LeftToRight ? 1.f : -1.f, 1, 1});
  animator->Play(kWaitState);
  // With any other number of waypoints, the bird stays at the first one in its waiting state.
  if (waypoints.size() != 2) return;
  const Tween sequence = Tween::Sequence(this).SetLoops(Tween::kEndless);
  for (const Vec3 waypoint : waypoints) {
    sequence.Interval(WaitOf(wildlifeData)).Call([this, waypoint] {
      Object().SetLocalPosition(waypoint);
      animator->Play(kMoveState);
    });
    // Only the pass for the first waypoint adds a flight, so a round has two waits but one leg,
    // from waypoints[1] to waypoints[0].
    if (waypoint != waypoints[1]) sequence.Append(Leg(waypoints[1], waypoint, wildlifeData.speed));
  }
}
