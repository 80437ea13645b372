/*
 * Moves the copies of pieces off the screen by tweens. A shared provider offers the target points.
 * The mover, when enabled, and the up-and-down effect, when started, each ask it for a random
 * point and fly there. The provider must therefore exist before a copy takes off. Both remember
 * where they began, so that the object can be put back.
 */
#include "game/board/pieces/drops/collectibles/FlyAwayCopies.h"

#include "engine/draw/Spline.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/core/helpers/KovrinExtensionsMethods.h"

REGISTER(LeafTeddyTweenTargetProvider);
REGISTER(LeafTeddyTweenMover);
REGISTER(LeafTeddyDropTweenUI);
REGISTER(UpDownMoveEffectWithScale);

namespace {

using Provider = LeafTeddyTweenTargetProvider;
using Mover = LeafTeddyTweenMover;
using UpDown = UpDownMoveEffectWithScale;

constexpr float kJumpScale = 2;
constexpr float kJumpGrowSeconds = 0.2f;

}  // namespace

void Provider::Describe(Description<Provider>& type) { type.Field("TargetObjects", &Provider::TargetObjects); }

Ref<GameObject> Provider::GetRandomTarget() const { return KovrinExtensionsMethods::GetRandomElement(TargetObjects); }

void Provider::OnCreated() {
  // The first provider wins. A later one does not replace it while the reference is set.
  if (!Instace) Instace = this;
}

void Mover::Describe(Description<Mover>& type) {
  type.Field("DogAnimator", &Mover::DogAnimator)
      .Field("DogStartAnimationName", &Mover::DogStartAnimationName)
      .Field("JumpPower", &Mover::JumpPower)
      .Field("Duration", &Mover::Duration)
      .Field("JumpEase", &Mover::JumpEase)
      .Field("IsDestroyOnAnimComplete", &Mover::IsDestroyOnAnimComplete)
      .Field("TransMovements", &Mover::TransMovements)
      .Field("duration", &Mover::duration)
      .Call("SetToInitialPosition", &Mover::SetToInitialPosition)
      .Call("MoveInArcPath", &Mover::MoveInArcPath);
}

void Mover::PlayOutSideJump() {
  // In this case the copy stays in place, and nothing here destroys it.
  if (BoardChores::HasGoal(Match3TargetItemEnum::LeafAndTeddy)) return;
  // The growth runs beside the jump, not before it. If `Duration` is 1, the copy has doubled in
  // size after the first fifth of the jump.
  Tween::Scale(Object(), kJumpScale, kJumpGrowSeconds);
  Tween::Jump(Object(), Provider::Instace->GetRandomTarget()->Position(), JumpPower, 1, Duration)
      .SetEase(JumpEase)
      .OnComplete([this] {
        // Without the flag, the copy stays at its target, still enlarged, until
        // SetToInitialPosition or another caller resets it.
        if (IsDestroyOnAnimComplete) Object().Destroy();
      });
}

void Mover::SetToInitialPosition() {
  Object().SetPosition(InitialPos);
  Object().SetLocalScale(1);
}

void Mover::MoveInArcPath() {
  Movements.clear();
  for (const auto& point : TransMovements) Movements.push_back(point->Position());
  // The start goes into a second list, so that `Movements` holds only the points of the template.
  // With three points, the path has four, and it begins where the object is now instead of jumping
  // to the first point.
  std::vector<Vec3> way = Movements;
  way.insert(way.begin(), Object().Position());
  Tween::Along(Object(), Spline::Lines(std::move(way)), duration, 0.0f).SetEase(Ease::InOutSine);
}

void Mover::OnEnabled() {
  // This must come before the jump, which changes the position. SetToInitialPosition would
  // otherwise return to a point on the way.
  InitialPos = Object().Position();
  DogAnimator->Play(DogStartAnimationName);
  PlayOutSideJump();
}

void LeafTeddyDropTweenUI::Describe(Description<LeafTeddyDropTweenUI>& type) {
  type.Field("PlayDotTweenUI", &LeafTeddyDropTweenUI::PlayDotTweenUI)
      .Field("AnimationName", &LeafTeddyDropTweenUI::AnimationName);
}

void LeafTeddyDropTweenUI::OnEnabled() { PlayDotTweenUI->Play(AnimationName); }

void UpDown::Describe(Description<UpDown>& type) {
  type.Field("upAmount", &UpDown::upAmount)
      .Field("downAmount", &UpDown::downAmount)
      .Field("upDuration", &UpDown::upDuration)
      .Field("downDuration", &UpDown::downDuration)
      .Field("moveDuration", &UpDown::moveDuration)
      .Field("scaleIncrease", &UpDown::scaleIncrease)
      .Field("scaleDuration", &UpDown::scaleDuration)
      .Field("ScaleEase", &UpDown::ScaleEase)
      .Field("UpEase", &UpDown::UpEase)
      .Field("DownEase", &UpDown::DownEase)
      .Field("MoveEase", &UpDown::MoveEase)
      .Field("InitialPosition", &UpDown::InitialPosition)
      .Call("Test", &UpDown::Test);
}

void UpDown::PerformUpDownMoveWithScale(Callback<> onComplete) {
  GameObject& copy = Object();
  // Both vertical steps count from this fixed point, not from where the step before ended. With
  // the defaults, the copy rises to 1 above it and then sinks to 0.5 above it.
  const Vec3 start = copy.Position();
  Tween::Scale(copy, copy.LocalScale() + Vec3::All(scaleIncrease), scaleDuration).SetEase(ScaleEase);
  // The three moves follow each other and take 0.3 + 0.2 + 0.5 = 1 second by default, while the
  // growth runs beside the first. The target's position is read now, so the flight does not follow
  // a target that moves later.
  Tween::Sequence(this)
      .Append(Tween::Move(copy, start + Vec3(0, upAmount, 0), upDuration).SetEase(UpEase))
      .Append(Tween::Move(copy, start + Vec3(0, upAmount - downAmount, 0), downDuration).SetEase(DownEase))
      .Append(Tween::Move(copy, TargetPositon->Position(), moveDuration).SetEase(MoveEase))
      .OnComplete(std::move(onComplete));
}

void UpDown::Test() { Launch({this, &UpDown::ReturnToStart}); }

void UpDown::OnStart() {
  Launch({this, [this] { Object().Destroy(); }});
}

void UpDown::Launch(Callback<> onComplete) {
  // The first launch records the position, and later ones start from it again, even if the object
  // has moved since.
  if (InitialPosition == Vec3()) InitialPosition = Object().Position();
  // The flight adds to the current position and scale, so both are reset first. With the defaults,
  // the scale then goes from 1 to 1.3, whatever it was before.
  ReturnToStart();
  TargetPositon = Provider::Instace->GetRandomTarget();
  PerformUpDownMoveWithScale(std::move(onComplete));
}

void UpDown::ReturnToStart() {
  Object().SetPosition(InitialPosition);
  Object().SetLocalScale(1);
}
