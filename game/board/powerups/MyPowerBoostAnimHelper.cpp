/*
 * Spawns the effect objects of fired power-ups and connects the events of their clips to the
 * caller's callbacks. Play spawns an object and records it. PlayToEnd adds the key that holds the
 * board busy and the return to the pool at the end of the clip. The methods for bombs, rockets and
 * pairs start there, then register their phases on the object's component. The multi-colour
 * booster runs on timers and its trails on a tween, so these return their objects themselves. If
 * nothing can be spawned, the completion callback still runs. Clear takes back what is left in
 * `playing`.
 */
#include "game/board/powerups/MyPowerBoostAnimHelper.h"

#include <utility>

#include "engine/draw/Sorting.h"
#include "engine/draw/Trail.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/powerups/GamePlayCharacterPlayAnimationManager.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/board/powerups/multicolour/MultiColorBoosterComponents.h"
#include "game/board/powerups/relays/BombAnimationComponent.h"
#include "game/board/powerups/relays/ComboAnimationComponents.h"
#include "game/board/powerups/rocket/RocketAnimationComponent.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(MyPowerBoostAnimHelper);

using namespace PowerUpBoard;

namespace {

constexpr float kQuarterTurn = 90;
constexpr float kHalfTurn = 180;
constexpr int kUpperHalfOrder = 100;
// The lifetime of an object of PlayOnce. A burst that lasts longer than 0.9 seconds is cut off.
constexpr float kLongestBurstSeconds = 0.9f;
constexpr float kSecondsBeforeTrails = 0.3f;
// The time between the start of the Stop clip and the object's return to the pool.
constexpr float kMultiColorFadeSeconds = 1;
constexpr float kFastTrailSeconds = 0.15f;

// The effect of a pair is drawn for one direction of the swap. Turns holds its angle for each of the four directions.
struct Turns {
  // A step that is none of the four directions gives 0, so the effect keeps the angle at which it
  // was drawn.
  float For(SquarePos step) const {
    if (step == SquarePos::Right) return right;
    if (step == SquarePos::Left) return left;
    if (step == SquarePos::Up) return up;
    return step == SquarePos::Down ? down : 0;
  }

  float right;
  float left;
  float up;
  float down;
};

// The entry with 0 is the direction for which an effect is drawn: down here, left for two rockets,
// right for two multi-colour boosters. A bomb and a rocket swapped upwards are thus turned by 180
// degrees.
constexpr Turns kBombRocketTurns{90, -90, 180, 0};
constexpr Turns kRocketRocketTurns{180, 0, -90, 90};
constexpr Turns kMultiColorPairTurns{0, 180, 90, -90};

float AxisAngle(DropItemType rocket) { return rocket == DropItemType::RocketVertical ? kQuarterTurn : 0; }

// Returns a callback that passes index 0 on only once. It is the rocket's own square, which both halves report.
Callback<int, int> PassZeroOnce(Callback<int, int> action) {
  // All copies of the callback share the flag, so both halves of a rocket see it. It starts as
  // false: the first call with index 0 sets it and goes through, the second finds it set and is
  // dropped. Other indexes, such as 1 or -1, don't touch it.
  return {EffectsOwner(), [action, hasPassed = std::make_shared<bool>()](int index, int direction) {
            if (index != 0 || !std::exchange(*hasPassed, true)) action(index, direction);
          }};
}

// Returns the object to the pool at the end of its clip. This also releases the object's animation key.
void GiveBackAtTheEnd(GameObject& object, Callback<> onComplete) {
  // The despawn comes before `onComplete`, so the object's key no longer holds the board busy when
  // the callback runs.
  object.Get<BaseAnimationComponent>()->RegisterAnimationCompleteAction({&object, [&object, onComplete] {
                                                                           GarbageBoy::DespawnThis(&object);
                                                                           onComplete();
                                                                         }});
}

}  // namespace

void MyPowerBoostAnimHelper::Describe(Description<MyPowerBoostAnimHelper>& type) {
  using Self = MyPowerBoostAnimHelper;
  type.Field("bombAnimationTemplate", &Self::bombAnimationTemplate)
      .Field("bombTNTAnimationTemplate", &Self::bombTNTAnimationTemplate)
      .Field("RocketAnimationTemplate", &Self::RocketAnimationTemplate)
      .Field("RocketCrossBombAnimationTemplate", &Self::RocketCrossBombAnimationTemplate)
      .Field("RocketPowerUpEffectAnimationTemplate", &Self::RocketPowerUpEffectAnimationTemplate)
      .Field("RocketFailTemplate", &Self::RocketFailTemplate)
      .Field("MultiColorBoosterAnimationTemplate", &Self::MultiColorBoosterAnimationTemplate)
      .Field("PropellerAnimationTemplate", &Self::PropellerAnimationTemplate)
      .Field("PropellerTakeOffAnimationTemplate", &Self::PropellerTakeOffAnimationTemplate)
      .Field("PropellerDestroyAnimationTemplate", &Self::PropellerDestroyAnimationTemplate)
      .Field("PropellerTargetDestroyAnimationTemplate", &Self::PropellerTargetDestroyAnimationTemplate)
      .Field("PropellerLandingGlowTemplate", &Self::PropellerLandingGlowTemplate)
      .Field("comboPropellerPropellerAnimaitonTemplate", &Self::comboPropellerPropellerAnimaitonTemplate)
      .Field("comboPropellerPropellerTakeOffAnimationTemplate", &Self::comboPropellerPropellerTakeOffAnimationTemplate)
      .Field("MultiColorBoosterTrailTemplate", &Self::MultiColorBoosterTrailTemplate)
      .Field("comboBombRocketAnimationTemplate", &Self::comboBombRocketAnimationTemplate)
      .Field("comboBombBombAnimationTemplate", &Self::comboBombBombAnimationTemplate)
      .Field("comboMultiColorBoosterMultiColorBoosterAnimationTemplate",
             &Self::comboMultiColorBoosterMultiColorBoosterAnimationTemplate)
      .Field("comboRocketRocketAnimationTemplate", &Self::comboRocketRocketAnimationTemplate)
      .Field("boomerangSingleAnimationTemplate", &Self::boomerangSingleAnimationTemplate)
      .Field("boomerangDestroyAnimationTemplate", &Self::boomerangDestroyAnimationTemplate)
      .Field("_gamePlayCharacterPlayAnimationManager", &Self::_gamePlayCharacterPlayAnimationManager);
}

Vec3 MyPowerBoostAnimHelper::PlaceOf(SquarePos position) {
  return MyBoardManager::Instance->SquarePositionToRealGlobalPosition(position);
}

void MyPowerBoostAnimHelper::MarkBusy(GameObject& object, std::string_view keyText, SquarePos position) {
  // The key joins the text and the square, so two bombs on different squares hold the board busy
  // independently of each other.
  BoardAnimationTrackMaster::Instance->AsignAnimation(object, std::string(keyText) + position.ToString());
}

GameObject* MyPowerBoostAnimHelper::Play(const TemplatePtr& effect, Vec3 place, std::string_view state, float angle) {
  GameObject* const object = BoardEffects::Spawn(effect, place, angle);
  if (!object) return nullptr;
  // Objects that finish don't take themselves off the list. Without this step it would keep
  // growing with leases of objects that are gone.
  std::erase_if(playing, [](const Lease<GameObject>& each) { return !each; });
  playing.emplace_back(object);
  if (!state.empty()) object->Get<Animator>()->Play(state);
  return object;
}

void MyPowerBoostAnimHelper::PlayOnce(const TemplatePtr& effect, Vec3 place, std::string_view state, float angle) {
  GarbageBoy::DespawnThisAfterDelay(Play(effect, place, state, angle), kLongestBurstSeconds);
}

GameObject* MyPowerBoostAnimHelper::PlayToEnd(const TemplatePtr& effect, SquarePos position, std::string_view state,
                                              std::string_view keyText, float angle, Callback<> onComplete) {
  GameObject* const object = Play(effect, PlaceOf(position), state, angle);
  if (!object) {
    // Without an object there is no clip and no end event. The callback is called here instead, or
    // a caller that waits for it would wait forever.
    onComplete();
    return nullptr;
  }
  if (!keyText.empty()) MarkBusy(*object, keyText, position);
  GiveBackAtTheEnd(*object, std::move(onComplete));
  return object;
}

void MyPowerBoostAnimHelper::Clear() {
  // The list is emptied before the first object goes back. If a despawn led to a new effect, that
  // effect would join the new list and not the one that is being walked.
  for (const Lease<GameObject>& object : std::exchange(playing, {})) GarbageBoy::DespawnThis(object);
}

void MyPowerBoostAnimHelper::AnimateBomb(SquarePos position, const BombPhases& phases, bool isTNT) {
  const TemplatePtr& effect = isTNT ? bombTNTAnimationTemplate : bombAnimationTemplate;
  GameObject* const object = PlayToEnd(effect, position, "Bomb", "Bomb", 0, phases.onComplete);
  // PlayToEnd has already called `onComplete` in this case. The phases in between are not called.
  if (!object) return;
  auto& relay = *object->Get<BombAnimationComponent>();
  relay.RegisterStartWaveEvent(phases.startWave);
  relay.RegisterStartSelfSquareShineEvent(phases.selfSquareShine);
  relay.RegisterFirstDestroyPhaseEvent(phases.firstDestroyPhase);
  relay.RegisterSecondDestroyPhaseEvent(phases.secondDestroyPhase);
  relay.RegisterThirdPhaseEvent(phases.thirdDestroyPhase);
  relay.RegisterStartFallEvent(phases.startFall);
}

void MyPowerBoostAnimHelper::AnimateBombBomb(SquarePos position, const BombBombPhases& phases) {
  GameObject* const object =
      PlayToEnd(comboBombBombAnimationTemplate, position, "BombBomb", "BombBomb", 0, phases.onComplete);
  if (!object) return;
  // The two waves come from different components of the same object. This one reports the wave
  // away, the one below all the other events.
  object->Get<BombAndBombShakeAwayAnimationComponent>()->RegisterStartWaveAwayEvent(phases.startWaveAway);
  auto& relay = *object->Get<BombAndBombAnimationComponent>();
  relay.RegisterStartWaveCloseEvent(phases.startWaveClose);
  relay.RegisterStartSelfSquareShineEvent(phases.selfSquareShine);
  // Only this phase is wrapped, so that the sound of the blast starts right before the caller's
  // first phase.
  relay.RegisterFirstDestroyPhaseEvent(Step([first = phases.firstDestroyPhase] {
    AudioManager::Play(GameplayAudioClipEnum::InGameBomb);
    first();
  }));
  relay.RegisterSecondDestroyPhaseEvent(phases.secondDestroyPhase);
  relay.RegisterThirdDestroyPhaseEvent(phases.thirdDestroyPhase);
  relay.RegisterFourthDestroyPhaseEvent(phases.fourthDestroyPhase);
  relay.RegisterFifthShakePhaseEvent(phases.fifthShakePhase);
  relay.RegisterStartFallEvent(phases.startFall);
}

MyPowerBoostAnimHelper::RocketHalves MyPowerBoostAnimHelper::AnimateRocket(DropItemType type, SquarePos position,
                                                                           Callback<int, int> destroyPhase,
                                                                           Callback<int, int> gravityPhase,
                                                                           Callback<> onComplete, bool isCrossBooster) {
  const TemplatePtr& effect = isCrossBooster ? RocketCrossBombAnimationTemplate : RocketAnimationTemplate;
  // Both halves use the same effect, the second turned by 180 degrees. Only the first carries the
  // key and `onComplete`, so the caller hears of the end once and not twice.
  GameObject* const positive = PlayToEnd(effect, position, "Rocket", "Rocket", 0, std::move(onComplete));
  GameObject* const negative = PlayToEnd(effect, position, "Rocket", {}, kHalfTurn, {});
  if (!positive || !negative) return {};

  // The wrapping is done before the loop, so that both halves share one flag for each phase.
  // Inside the loop each half would get its own flag, and the rocket's square would be reported
  // twice.
  destroyPhase = PassZeroOnce(std::move(destroyPhase));
  gravityPhase = PassZeroOnce(std::move(gravityPhase));
  for (GameObject* const half : {positive, negative}) {
    auto& relay = *half->Get<RocketAnimationComponent>();
    // The object comes from the pool and may have flown before, so it is reset before the new
    // direction and callbacks are set.
    relay.Reset();
    relay.SetDirection(type);
    relay.RegisterDestroyPhaseEvent(destroyPhase);
    relay.RegisterGravityCheckPhaseEvent(gravityPhase);
    // This half counts the other way, so the square three steps from the start is reported as -3
    // and not as 3.
    if (half == negative) relay.RevertIndexes();
  }
  // The halves start on the same square, so one is drawn in front: the upper half of a vertical
  // rocket, the left half of a horizontal one. An order of 5 becomes 105.
  GameObject& upper = type == DropItemType::RocketVertical ? *positive : *negative;
  Sorting::Of(upper).SetOrder(Sorting::OrderOf(upper) + kUpperHalfOrder);
  return {negative, positive};
}

void MyPowerBoostAnimHelper::AnimateRocketPowerUpEffect(DropItemType type, SquarePos position) {
  PlayOnce(RocketPowerUpEffectAnimationTemplate, PlaceOf(position), {}, AxisAngle(type));
}

void MyPowerBoostAnimHelper::FailRocket(GameObject* half, SquarePos position, DropItemType type, bool isLeft) {
  if (half) half->Get<RocketAnimationComponent>()->FailRocket();
  // The burst is turned the way the half was flying: 0 for right, -180 for left, 90 for up, and 90
  // - 180 = -90 for down. It is shown even if `half` is null.
  PlayOnce(RocketFailTemplate, PlaceOf(position), {}, AxisAngle(type) - (isLeft ? kHalfTurn : 0));
}

void MyPowerBoostAnimHelper::AnimateRocketRocket(SquarePos primaryPosition, SquarePos secondaryPosition,
                                                 Callback<> startRockets, Wave startWave) {
  // The step goes from the first square to the second. If the second lies to the left, the angle
  // is 0; if it lies above, the angle is -90.
  const float angle = kRocketRocketTurns.For(secondaryPosition - primaryPosition);
  GameObject* const object =
      PlayToEnd(comboRocketRocketAnimationTemplate, secondaryPosition, "ComboRocketRocket", "RocketRocket", angle, {});
  if (!object) return;
  auto& relay = *object->Get<RocketAndRocketAnimationComponent>();
  relay.RotateParticles(angle);
  relay.RegisterStartRocketsEvent(std::move(startRockets));
  relay.RegisterStartWaveEvent(std::move(startWave));
}

void MyPowerBoostAnimHelper::AnimateComboBombRocket(SquarePos position, SquarePos diff,
                                                    const BombRocketPhases& phases) {
  const float angle = kBombRocketTurns.For(diff);
  GameObject* const object =
      PlayToEnd(comboBombRocketAnimationTemplate, position, "BombRocket", "BombRocket", angle, phases.onComplete);
  if (!object) return;
  auto& relay = *object->Get<BombAndRocketAnimationComponent>();
  // The sprites get the opposite of the object's angle, so that they stay upright while the effect
  // turns. For a swap to the right these are 90 for the object and -90 for the sprites.
  relay.RotateSprites(-angle);
  relay.RegisterStartWaveEvent(phases.startWave);
  relay.RegisterHorizontalRocketPrimaryEvent(phases.horizontalRocketPrimary);
  relay.RegisterHorizontalRocketSecondaryEvent(phases.horizontalRocketSecondary);
  relay.RegisterVerticalRocketPrimaryEvent(phases.verticalRocketPrimary);
  relay.RegisterVerticalRocketSecondaryEvent(phases.verticalRocketSecondary);
}

void MyPowerBoostAnimHelper::AnimateMultiColorBooster(SquarePos position, float intervalOverride, Callback<> nearEnd,
                                                      Callback<> noTarget, Callback<> onComplete) {
  // The timers below keep copies of this lease. They can outlive the object, since Clear may
  // return it early, so the lease is checked before the Stop clip is played.
  const Lease<GameObject> object =
      Play(MultiColorBoosterAnimationTemplate, PlaceOf(position), "MultiColorBooster_powerUp_Start");
  if (object) MarkBusy(*object, "MultiColorBooster", position);
  // The timers don't depend on the object, so the callbacks come even if nothing was spawned. With
  // an interval of 2 seconds they run at 0.3, 2 and 3 seconds. An interval below 0.3 puts
  // `noTarget` before `nearEnd`.
  WaitAndCall(kSecondsBeforeTrails, nearEnd);
  WaitAndCall(intervalOverride, [=] {
    noTarget();
    if (object) object->Get<Animator>()->Play("MultiColorBooster_powerUp_Stop");
  });
  WaitAndCall(intervalOverride + kMultiColorFadeSeconds, [=] {
    GarbageBoy::DespawnThis(object);
    onComplete();
  });
}

void MyPowerBoostAnimHelper::AnimateMultiColorBoosterTrail(SquarePos from, SquarePos to, Callback<> onComplete) {
  SendTrail(from, to, std::move(onComplete), false);
}

void MyPowerBoostAnimHelper::AnimateMultiColorBoosterTrailFast(SquarePos from, SquarePos to, Callback<> onComplete) {
  SendTrail(from, to, std::move(onComplete), true);
}

void MyPowerBoostAnimHelper::SendTrail(SquarePos from, SquarePos to, Callback<> onComplete, bool isFast) {
  const Lease<GameObject> object = Play(MultiColorBoosterTrailTemplate, PlaceOf(from), {}, (to - from).Angle());
  if (!object) return onComplete();
  auto& trail = *object->Get<MultiColorBoosterTrailAnimationComponent>();
  // A pooled object can still hold the line of its last flight, which would show up in this one.
  trail.trailRenderer->Clear();
  // The type is read now, while the piece is still on the target. After the arrival it may be
  // gone.
  trail.SetColor(MyPowerBoostHandler::GetPowerBoostType(to));
  const float delay = isFast ? 0 : std::lerp(trail.randomDelayMin, trail.randomDelayMax, Random::Value());
  // A normal trail has a constant speed, so a target 6 squares away takes twice as long as one 3
  // squares away. A fast trail takes 0.15 seconds for any distance.
  const float seconds = isFast ? kFastTrailSeconds : from.EuclideanDistanceTo(to) / trail.trailVelocity;
  // A delayed trail stays hidden until the sequence below switches it on.
  object->SetActive(isFast);

  // Both ends are part of the key, because several trails can leave the same booster at once.
  const std::string key = BoardAnimationTrackMaster::Instance->AsignAnimation(
      *object, "MultiColorBoosterTrail" + KeyAt(from, to.ToString()));
  const auto hasArrived = std::make_shared<bool>();
  // The flag is set first, so that a kill caused by `onComplete` doesn't run this a second time.
  // The key is given up only after `onComplete`, so the board still counts as busy while the
  // callback does its work.
  const auto arrive = [=] {
    *hasArrived = true;
    onComplete();
    BoardAnimationTrackMaster::Instance->UnAssignAnimation(key);
    // The object may be gone by now, or still inactive if the flight was cut short during its
    // delay.
    if (object && object->IsActiveInTree()) object->Get<Animator>()->Play("Arrive");
  };
  Tween::Sequence(object)
      .Interval(delay)
      .Call([=] { object->SetActive(true); })
      .Append(Tween::Move(object, PlaceOf(to), seconds).SetEase(Ease::Linear))
      .Call(arrive)
      .Interval(trail.destroyDelay)
      .OnComplete([=] { GarbageBoy::DespawnThis(object); })
      .OnKill(EffectsOwner(), [=] {
        // After an arrival nothing is left to do, and without a handler the callback is not
        // called. In the remaining case the flight was cut short. The arrival is then made up for
        // here, or the caller would wait for it in vain and the key would stay assigned.
        if (*hasArrived || !MyPowerBoostHandler::Instance) return;
        arrive();
        GarbageBoy::DespawnThis(object);
        DebugClass::DebugErrorMessage("Unregistered By Force : " + key);
      });
}

MultiColorBoosterAndMultiColorBoosterAnimationComponent*
MyPowerBoostAnimHelper::AnimateMultiColorBoosterMultiColorBooster(SquarePos from, SquarePos to, Callback<> nearEnd,
                                                                  Callback<> onComplete) {
  const float angle = kMultiColorPairTurns.For(to - from);
  GameObject* const object = PlayToEnd(comboMultiColorBoosterMultiColorBoosterAnimationTemplate, to,
                                       "ComboMultiColorBoosterMultiColorBoosterAnim_Start",
                                       "MultiColorBoosterMultiColorBooster", angle, std::move(onComplete));
  if (!object) return nullptr;
  auto* const relay = object->Get<MultiColorBoosterAndMultiColorBoosterAnimationComponent>();
  relay->RotateSprites(-angle);
  relay->RegisterDestroyPhaseEvent(std::move(nearEnd));
  // The component sits on a pooled object that goes back when the clip ends, just before
  // `onComplete`. The pointer must not be used after that.
  return relay;
}
