/*
 * Plays the animations of one piece and tells the caller when they near their end and when they
 * are over. A tracked animation first calls PrepareAnimation, which clears what the last one left.
 * PlayTracked then hands the finisher its steps: callbacks, a key held on the track master and a
 * tidy step. Events of the clip drive the finisher, or a timer if no clip plays. Show serves clips
 * that need no such tracking. Animations that use up the piece also call DropTypeDestroyed, which
 * reports it and starts the burst.
 */
#include "game/board/pieces/drops/DropCandyItemController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/pieces/drops/DropAnimComponents.h"
#include "game/board/pieces/drops/DropCandyItemView.h"
#include "game/board/pieces/helpers/BalloonDestroyParticleColorChanger.h"
#include "game/core/helpers/SortingLayerUtils.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/BoardEventsPort.h"

REGISTER(DropCandyItemController);

namespace {

using Drop = DropCandyItemController;

// AnimateToBorn gives up its key after this time, even if the clip is still running.
constexpr float kBirthBusyTime = 0.2f;
constexpr float kVanishNearEndTime = 0.05f;
constexpr float kVanishTime = 0.5f;
// After ContinueIdle has started the idle clip, it ignores further calls for this many seconds.
constexpr float kIdleBreak = 2;
// Added to the sorting order of the piece on the power-up's square. The other pieces slide in behind it.
constexpr int kPrimaryOrder = 10;

constexpr std::string_view kBombStages[] = {"BombFirstStageDestroy", "BombSecondStageDestroy", "BombThirdStageDestroy",
                                            "BombFourthStageDestroy"};

int SignOf(int value) { return (value > 0) - (value < 0); }

struct MergeMove {
  std::string_view state;
  float turn = 0;
  // The direction of the slide in degrees, a multiple of 45.
  float heading = 0;
};

// Chooses the clip of a piece that takes part in making a power-up, and how it is turned. SecondaryLinear is drawn for
// a slide to the right, SecondaryCross for one to the lower right.
MergeMove MergeMoveFor(SquarePos way, bool isPowerUp) {
  if (way == SquarePos::Self) return {isPowerUp ? "PowerUp" : "Primary"};
  // Only the signs count, so a way of (3, 1) becomes (1, 1). This leaves eight directions, however
  // far the piece slides.
  const float heading = SquarePos::New(SignOf(way.SquareCol), SignOf(way.SquareRow)).Angle();
  if (way.SquareCol == 0 || way.SquareRow == 0) return {"SecondaryLinear", heading, heading};
  // The clip already points to the lower right, so that angle is taken off: a slide that way gets
  // turn 0. The heading keeps the full angle for the trail.
  return {"SecondaryCross", heading - SquarePos::BottomRight.Angle(), heading};
}

}  // namespace

void Drop::Describe(Description<Drop>& type) {
  type.Field("view", &Drop::view)
      .Field("animator", &Drop::animator)
      .Field("animationComponent", &Drop::animationComponent)
      .Field("dropDestroyParticle", &Drop::dropDestroyParticle)
      .Field("dropMultiColorBoosterDestroyParticle", &Drop::dropMultiColorBoosterDestroyParticle)
      .Field("dropMergeParticle", &Drop::dropMergeParticle)
      .Field("DropDestroyedCalled", &Drop::DropDestroyedCalled);
}

void Drop::SetDrop(DropModelPtr dropModel) {
  model = std::move(dropModel);
  view->SetDropType(model);
  ResetAnimation();
}

void Drop::OnUseEnded() {
  finisher.Forget();
  model = nullptr;
  // If this stayed true, the piece would ignore ContinueIdle in its next use.
  isWaiting = false;
  DropDestroyedCalled.Clear();
}

bool Drop::IsBalloon() const { return CandyDropItemTypeExtensions::CheckBalloonAt(view->dropType()); }

Lock Drop::HoldKey(std::string_view symbol) const {
  return BoardAnimationTrackMaster::Instance->Hold(Object(), symbol);
}

// Turns the object and hands the view the opposite angle, so the motion changes direction while
// the sprites can stay upright. PrepareAnimation undoes both.
void Drop::Turn(float degrees) {
  Object().SetLocalAngle(degrees);
  view->RotateSprites(-degrees);
}

void Drop::OnMouseDown() {
  // Don't interrupt any other state, because somebody may wait for its end.
  if (animator && animator->State() == "Idle") PlayAnimation("Touch");
}

// Call this before turning the piece or registering callbacks, because it resets the angle and
// clears the callbacks.
void Drop::PrepareAnimation() {
  finisher.Interrupt();
  if (animationComponent) animationComponent->ClearAnimationActions();
  Object().SetLocalPosition({});
  Object().SetLocalAngle(0);
  Object().SetLocalScale(1);
  view->ResetSpriteRotations();
}

// True means that the state exists, not that it plays: in an inactive tree the clip is not
// started. PlayTracked checks for that itself.
bool Drop::PlayAnimation(std::string_view name) {
  if (!animator || !animator->HasState(name)) return false;
  animator->SetEnabled(true);
  if (Object().IsActiveInTree()) animator->Play(name);
  return true;
}

void Drop::Show(std::string_view state) {
  PrepareAnimation();
  PlayAnimation(state);
}

// Expects PrepareAnimation to have been called. The result tells only whether the state exists,
// and the finisher is started in either case.
bool Drop::PlayTracked(std::string_view state, AnimationFinisher::EndSteps steps) {
  finisher.Begin(std::move(steps));
  const bool isPlayed = PlayAnimation(state);
  // Without a playing clip or a component to relay its events, nothing would ever end the
  // animation. Finish is therefore scheduled with a delay of 0.
  if (!isPlayed || !animationComponent || !Object().IsActiveInTree()) {
    finisher.After(this, 0, &AnimationFinisher::Finish);
    return isPlayed;
  }
  animationComponent->RegisterStartFallAction({this, [this] { finisher.NearEnd(); }});
  animationComponent->RegisterAnimationCompleteAction({this, [this] { finisher.Finish(); }});
  return true;
}

void Drop::ResetAnimation() {
  if (!animator) return;
  Show("Idle");
  if (!animator->Object().IsActive()) DebugClass::DebugErrorMessage("Animator not active in hierarchy");
  ReleaseGlow();
}

void Drop::FreezeAnimation() {
  if (animator) Show("Freeze");
}

// Resumes only a frozen piece, so an update of the view can't cut off another clip.
void Drop::ContinueIdle() {
  if (animator && !isWaiting && animator->State() == "Freeze") RunAlways(PlayIdleWithBreak());
}

Routine Drop::PlayIdleWithBreak() {
  Show("Idle");
  isWaiting = true;
  co_await Seconds(kIdleBreak);
  isWaiting = false;
}

void Drop::Clear() {
  finisher.Interrupt();
  ReleaseGlow();
}

void Drop::ReleaseGlow() {
  if (const Animator* const glow = activeMultiColorBoosterDestroyParticleAnimator) {
    GarbageBoy::DespawnThis(&glow->Object());
  }
}

void Drop::AnimateToHintPrimary(SquarePos from, SquarePos to) {
  Show("TipPrimary");
  // For a hint to the left a balloon is mirrored along x instead of being turned.
  if (IsBalloon() && to - from == SquarePos::Left) {
    Object().SetLocalScale({-1, 1, 1});
  } else {
    Turn((to - from).Angle());
  }
  // The layers change at once, while the steps are being built, and the lambda keeps the earlier
  // names for the tidy step. Begin must follow Show, which interrupts the finisher.
  finisher.Begin({.tidy = {this, [layers = SortingLayerUtils::ChangeAllLayerNames(Object(), "Match3.Swap")] {
                             SortingLayerUtils::ApplyPreviousLayers(layers);
                           }}});
}

void Drop::AnimateToBorn(bool isGeneratorSpawn) {
  PrepareAnimation();
  PlayTracked(isGeneratorSpawn ? "Born_Generator" : "Born",
              {.key = HoldKey("AnimateBorn"), .tidy = {this, &Drop::ResetAnimation}});
  finisher.After(this, kBirthBusyTime, &AnimationFinisher::ReleaseKey);
}

void Drop::AnimateToSpawnPowerBoost(SquarePos /*pos*/, bool isFast, Callback<> nearEnd, Callback<> onComplete) {
  // Comes before PrepareAnimation, so the burst appears where the piece is now and not where the
  // reset puts it.
  DropTypeDestroyed();
  PrepareAnimation();
  PlayTracked(isFast ? "PowerUpFast" : "PowerUp", {.nearEnd = std::move(nearEnd),
                                                   .key = HoldKey("AnimateSpawnPowerUp"),
                                                   .tidy = {this, &Drop::ResetAnimation},
                                                   .onComplete = std::move(onComplete)});
}

void Drop::AnimateToGeneratePowerBoost(SquarePos from, SquarePos to, Callback<> onComplete) {
  DropTypeDestroyed();
  PrepareAnimation();
  // IsPowerBoost matters only if `from` equals `to`. Any other way gives one of the two secondary
  // clips.
  const MergeMove move = MergeMoveFor(to - from, model->IsPowerBoost);
  // A power-up on the target square plays PowerUp and is not lifted. The tidy step subtracts the
  // same lift, so the sorting order comes out even.
  const int lift = move.state == "Primary" ? kPrimaryOrder : 0;
  if (lift != 0) SortingLayerUtils::IncreaseAllSortingOrders(Object(), lift);
  Turn(move.turn);
  // The trail is turned by the heading and not by `move.turn`: on a diagonal slide only the
  // piece's own clip needs the correction.
  const Lease<GameObject> trail = BoardEffects::Spawn(dropMergeParticle, Object().Position(), move.heading);
  if (auto* const effect = trail ? trail->Get<DropCandyItemMergeAnimCompo>() : nullptr) {
    effect->RotateParticles(int(std::lround(-move.heading)));
    effect->anim->Play(move.state);
  }

  // The tweens are killed first. Otherwise a running slide could go on moving the piece after
  // ResetAnimation has put it back at its origin.
  const auto tidy = [this, lift, trail] {
    Tween::KillAll(Object());
    if (lift != 0) SortingLayerUtils::IncreaseAllSortingOrders(Object(), -lift);
    GarbageBoy::DespawnThis(trail);
    ResetAnimation();
  };
  PlayTracked(move.state, {.key = HoldKey(Object().Name() + "AnimateCreatePowerUp"),
                           .tidy = {this, tidy},
                           .onComplete = std::move(onComplete)});
  if (!animationComponent) return;
  // Runs when the clip raises OnStartMove, not at once. Piece and trail move by the same relative
  // offset with the same duration and ease, so they stay together. A missing trail is skipped.
  const auto slide = [this, trail, way = (to - from).ToVector3()] {
    for (GameObject* const sliding : {&Object(), trail.Get()}) {
      if (!sliding) continue;
      Tween::Move(sliding, way, animationComponent->mergeMoveDuration)
          .SetRelative()
          .SetEase(animationComponent->mergeMoveEaseType);
    }
  };
  animationComponent->RegisterStartMoveAction({this, slide});
}

// Hides the piece at once, but still reports the near end and the completion later, like an
// animation with a clip.
void Drop::DestroyItImmidiately(Callback<> nearEnd, Callback<> onComplete) {
  PrepareAnimation();
  finisher.Begin(
      {.nearEnd = std::move(nearEnd), .key = HoldKey("ImmediateDestroy"), .onComplete = std::move(onComplete)});
  finisher.After(this, kVanishNearEndTime, &AnimationFinisher::NearEnd);
  finisher.After(this, kVanishTime, &AnimationFinisher::Finish);
  view->Object().SetActive(false);
  DropTypeDestroyed();
}

void Drop::AnimatePinkFruitDestroy(Callback<> nearEnd, Callback<GameObject&> onStartTween, Callback<> onComplete) {
  // Runs while the piece is still visible and before PrepareAnimation resets its position, angle
  // and scale.
  onStartTween(Object());
  DestroyItImmidiately(std::move(nearEnd), std::move(onComplete));
}

// The common path of the destroy clips. It sets no tidy step, so the piece is not put back to idle
// at the end.
void Drop::PlayDestroy(std::string_view state, std::string_view symbol, float turn, Callback<> nearEnd,
                       Callback<> onComplete) {
  PrepareAnimation();
  Turn(turn);
  PlayTracked(state, {.nearEnd = std::move(nearEnd), .key = HoldKey(symbol), .onComplete = std::move(onComplete)});
  DropTypeDestroyed();
}

void Drop::AnimateToDestroy(bool /*enableParticles*/, Callback<> nearEnd, Callback<> onComplete) {
  PlayDestroy("Destroy", Object().Name() + "_AnimateDestroy", 0, nearEnd, onComplete);
}

void Drop::AnimateRocketDestroy(int diffCol, int diffRow, Callback<> nearEnd, Callback<> onComplete) {
  // The row decides if it differs at all: (2, -1) flies along (0, -1). With no row difference, 1
  // or more flies right, and 0 or less flies left.
  const SquarePos flight = diffRow != 0 ? SquarePos::New(0, diffRow) : diffCol < 1 ? SquarePos::Left : SquarePos::Right;
  PlayDestroy("RocketDestroy", Object().Name() + "AnimateRocketDestroy", flight.Angle(), nearEnd, onComplete);
}

void Drop::AnimateMultiColorBoosterDestroy(SquarePos /*comboPosition*/, SquarePos /*position*/, Callback<> nearEnd,
                                           Callback<> onComplete) {
  PlayDestroy("MultiColorBoosterMultiColorBoosterDestroy", "AnimateMultiColorBoosterMultiColorBoosterDestroy", 0,
              nearEnd, onComplete);
}

void Drop::AnimateMultiColorBoosterDestroyIdle() {
  // Only one glow is remembered, so the last one goes back to the pool before the pointer is
  // overwritten.
  ReleaseGlow();
  Show("MultiColorBoosterIdle");
  if (!dropMultiColorBoosterDestroyParticle) return;
  const GameObject* const glow =
      GarbageBoy::SpawnThis(dropMultiColorBoosterDestroyParticle, Object().Position(), 0, &Object());
  activeMultiColorBoosterDestroyParticleAnimator = glow ? glow->Get<Animator>() : nullptr;
}

void Drop::AnimateMultiColorBoosterDestroyStop(Callback<> nearEnd, Callback<> onComplete) {
  // The glow plays its own Stop clip beside the piece and is released when the piece's animation
  // completes, just before the caller is told.
  const auto putOutGlow = [this, onComplete] {
    ReleaseGlow();
    onComplete();
  };
  PlayDestroy("MultiColorBoosterStop", "AnimateMultiColorBoosterDestroyStop", 0, nearEnd, {this, putOutGlow});
  if (Animator* const glow = activeMultiColorBoosterDestroyParticleAnimator) glow->Play("Stop");
}

void Drop::AnimateBombStagesDestroy(int stage, bool destroy, SquarePos bombPosition, SquarePos position,
                                    Callback<> nearEnd, Callback<> onComplete) {
  PrepareAnimation();
  const bool isBalloon = IsBalloon();
  // The clips are meant for a piece straight above the bomb, which gets turn 0. Other pieces are
  // turned by the difference, and balloons not at all.
  if (!isBalloon) Turn((position - bombPosition).Angle() - SquarePos::Up.Angle());
  std::string_view state;
  // Stages count from 1, so stage 1 takes `kBombStages[0]`. A stage outside 1 to 4 leaves the
  // state empty, and so does a balloon that is only shaken.
  if (destroy && stage >= 1 && stage <= std::ssize(kBombStages)) state = kBombStages[stage - 1];
  if (!destroy && !isBalloon) state = "BombThirdStageShake";

  const bool isPlayed = PlayTracked(state, {.nearEnd = std::move(nearEnd),
                                            .key = HoldKey(Object().Name() + "AnimateBombDestroy"),
                                            .tidy = destroy ? Callback<>() : Callback<>(this, &Drop::ResetAnimation),
                                            .onComplete = std::move(onComplete)});
  if (!isPlayed) DebugClass::DebugErrorMessage("UnRegistered Directedly : ", Object().Name());
  // With no such clip, or for a balloon, the key is not held until the end.
  if (!isPlayed || isBalloon) finisher.ReleaseKey();
  if (destroy) DropTypeDestroyed();
}

// Call this once for each piece that is used up, since every call reports a destroyed piece. The
// type comes from the view.
void Drop::DropTypeDestroyed() {
  const DropItemType type = view->dropType();
  BoardEventsPort::Get().DropDestroyedCallbacks(type);
  const GameObject* const burst = BoardEffects::Play(dropDestroyParticle, Object().Position());
  if (!burst) return;
  // A burst may carry either of these components or neither, so each is looked up separately.
  if (auto* const tinted = burst->Get<BalloonDestroyParticleColorChanger>()) tinted->SetColor(type);
  if (auto* const shards = burst->Get<DropCandyItemColorParticleCompo>()) shards->SetColor(type);
  DropDestroyedCalled.Raise();
}
