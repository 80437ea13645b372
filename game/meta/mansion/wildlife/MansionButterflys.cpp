/*
 * Sends a butterfly round its waypoints in an endless sequence of waiting, turning, flying and
 * resting. Wings, starting point and waits are drawn once in Init, while the lean is drawn anew at
 * each rest. All draws share `chance`, so adding or moving one changes those that follow.
 */
#include "game/meta/mansion/wildlife/MansionButterflys.h"

#include <cmath>
#include <numbers>
#include "engine/draw/SpriteView.h"
#include "engine/files/Assets.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/meta/mansion/wildlife/ShiftList.h"

REGISTER(MansionButterflys);

namespace {

// These two are in degrees. A butterfly is drawn looking up. When it rests, it leans at most `kRestingLean` to either
// side.
constexpr float kButterflyNose = 90;
constexpr float kRestingLean = 35;

}  // namespace

void MansionButterflys::Describe(Description<MansionButterflys>& type) {
  type.Base<WildlifeAI>()
      .Field("leftSprite", &MansionButterflys::leftSprite)
      .Field("rightSprite", &MansionButterflys::rightSprite)
      .Field("variants", &MansionButterflys::variants);
}

void MansionButterflys::Init(const WildlifeData& wildlifeData) {
  if (!variants.empty()) {
    leftSprite->SetSprite(variants[chance.Next(0, int(variants.size()))]);
    rightSprite->SetSprite(leftSprite->GetSprite());
  }
  // Varies the starting point but keeps the order of the round: A, B, C shifted by 1 becomes B, C,
  // A. The butterfly then starts at A and flies to B first.
  const auto waypoints =
      ShiftList::ShiftLeft(wildlifeData.waypoints, chance.Next(0, int(wildlifeData.waypoints.size())));
  // Starting at the last waypoint closes the round: the final leg ends where the first one begins,
  // so the loop repeats without a jump.
  Vec3 previous = waypoints.back();
  Object().SetLocalPosition(previous);
  Rest();
  if (waypoints.size() < 2) return;
  const Tween sequence = Tween::Sequence(this).SetLoops(Tween::kEndless);
  for (const Vec3 waypoint : waypoints) {
    // std::exchange hands over the old `previous` as the start of this leg and stores this
    // waypoint as the start of the next.
    sequence.Interval(WaitOf(wildlifeData))
        .Call([this, waypoint] { SetOffFor(waypoint); })
        .Append(Leg(std::exchange(previous, waypoint), waypoint, wildlifeData.speed).SetEase(Ease::Linear))
        .Call([this] { Rest(); });
  }
}

void MansionButterflys::Rest() {
  Tween::Turn(Object(), chance.Next(-kRestingLean, kRestingLean), 0.4f);
  animator->Play(kWaitState);
}

void MansionButterflys::SetOffFor(Vec3 waypoint) {
  const Vec3 way = waypoint - Object().LocalPosition();
  // atan2 gives 0 degrees for a way to the right and 90 for a way straight up. As the picture
  // already looks up, these become turns to -90 and 0.
  Tween::Turn(Object(), std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> - kButterflyNose, 0.4f);
  animator->Play(kMoveState);
}
