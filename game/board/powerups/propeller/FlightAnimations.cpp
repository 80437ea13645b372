/*
 * Sends propellers and boomerangs from one square to another and runs the caller's callbacks on
 * the way. AnimatePropeller and AnimateSingleBoomerang each start a clip and hand PrepareFlight a
 * Route with what is special to their object. PrepareFlight reserves the hit and registers
 * callbacks on the relay. The take-off event of the clip then aims the path and starts Walk, and
 * the end of the walk runs the landing steps. A pair of propellers plays only its shared start
 * here and leaves the flights to the takeOff callback.
 */
#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/goals/TweeningShadow.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/powerups/MyPowerBoostAnimHelper.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/board/powerups/propeller/BoomerangAnimationComponent.h"
#include "game/board/powerups/propeller/FlightPaths.h"
#include "game/board/powerups/propeller/PropellerBezierWalkerComponent.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/shell/audio/AudioManager.h"

using namespace PowerUpBoard;

// The settings in which the flights of a propeller and of a boomerang differ.
struct MyPowerBoostAnimHelper::Route {
  SquarePos start;
  SquarePos target;
  std::string_view keyText;
  float speedMultiplier;
  // Runs after the path is aimed and before the walk starts.
  Callback<> onTakeOff{};
  // Called in every frame with the progress from 0 to 1, after the flying object has moved and turned.
  Callback<float> onStep{};
  // Runs after the onTargetReach and onComplete phases, but before the flying object is despawned.
  // A propeller leaves it empty.
  Callback<> onLanded{};
};

namespace {

constexpr float kRestingAngle = 45;
constexpr Vec3 kPieFruit{0, 0.5f, 0};

// Announces a hit to the block on the target square. Later flights then choose their target by what will be left of the
// block.
class Reservation {
 public:
  explicit Reservation(SquarePos target) : target(target), block(BlockAt(target)) {
    using enum SquareGroupBlockType;
    // Only these types get a commit. For other blocks, and for a square without a block, commitId
    // stays -1.
    if (block && IsOneOf(block->type, {MilkBottlesBlock, JamCupsBlock, StraberryPieBlock, IceFreezerBlock,
                                       ChocoKulfiBlock, PurpleChocolateBlock, FlowerSeedBlock, HenBlock})) {
      commitId = block->CommitDecrease();
    }
  }

  // Compares the pointers before it touches the block, because the block may have been destroyed
  // or replaced during the flight. This is not done in a destructor: the reservation is copied
  // into callbacks, and each copy would then release the same commit.
  void Remove() const {
    if (block && BlockAt(target) == block) block->RemoveCommit(commitId);
  }

 private:
  SquarePos target;
  // Valid only while this block is still on the target square.
  SquareGroupBlockModel* block;
  int commitId = -1;
};

void RelayTakeOffPhases(TakeOffRelay& relay, const MyPowerBoostAnimHelper::FlightPhases& phases) {
  relay.RegisterStartSelfSquareShineEvent(phases.selfSquareShine);
  relay.RegisterStartDestroyEvent(phases.startDestroy);
  relay.RegisterStartFallEvent(phases.startFall);
}

void Rest(PropellerAnimationComponent& propeller) {
  propeller.Reset();
  propeller.PropellerObject->SetLocalPosition({});
  propeller.PropellerObject->SetLocalAngle(kRestingAngle);
}

// Turns the object at each step to face the way it has moved since the step before. The lambda is
// mutable because it carries the last position along. The turn comes before onStep, so that onStep
// can set angles that the turn must not change.
void Walk(PropellerBezierWalkerComponent& walker, Callback<float> onStep, Callback<> onComplete, float speed) {
  const auto step = [&body = walker.Object(), last = walker.Object().Position(), onStep](float progress) mutable {
    const Vec3 place = body.Position();
    // Without movement there is no direction, so the object keeps its angle.
    if (place != last) body.SetLocalAngle((place - last).XY().Angle());
    last = place;
    onStep(progress);
  };
  walker.StartMovement({&walker, step}, std::move(onComplete), speed);
}

}  // namespace

// Aims at the middle of a pie block, whichever of its squares was chosen, and half a unit above
// it. With square centres at (0, 0), (1, 0), (0, 1) and (1, 1), the mean is (0.5, 0.5) and the
// result (0.5, 1). A pie needs at least one entry in templatePositions, because the sum is divided
// by their number.
Vec3 MyPowerBoostAnimHelper::GetPropellerTargetGlobalPosition(SquarePos target) {
  const SquareGroupBlockModel* const block = BlockAt(target);
  if (!block || block->type != SquareGroupBlockType::StraberryPieBlock) return PlaceOf(target);
  Vec3 sum;
  for (const SquarePos square : block->templatePositions) sum += PlaceOf(square);
  return sum / float(block->templatePositions.size()) + kPieFruit;
}

void MyPowerBoostAnimHelper::PrepareFlight(TakeOffRelay& flyer, const Route& route, const FlightPhases& phases) {
  // Taken once, before take-off, so the flight keeps its aim even if the block leaves the square
  // in the meantime.
  const Vec3 landing = GetPropellerTargetGlobalPosition(route.target);
  const Reservation reservation(route.target);
  // Only a target square without a block gets a glow. Otherwise the lease is null.
  const Lease<GameObject> glow =
      BlockAt(route.target) ? nullptr : Play(PropellerLandingGlowTemplate, landing, "PropellerLanding");
  MarkBusy(flyer.Object(), route.keyText, route.start);

  // The order matters. The reservation outlasts onTargetReach and onComplete, so a flight that
  // chooses its target inside them still counts this hit. The object goes last, because onLanded
  // may still play a clip on it.
  const Callback<> arrive = Step([=, object = Lease<GameObject>(&flyer.Object())] {
    phases.onTargetReach();
    phases.onComplete();
    route.onLanded();
    AudioManager::Play(GameplayAudioClipEnum::PropellerAttack);
    GarbageBoy::DespawnThis(glow);
    reservation.Remove();
    GarbageBoy::DespawnThis(object);
  });
  // The path is built at take-off and not earlier, because it has to start where the walker is at
  // that moment. From column 2, row 3 to column 5, row 3 the difference is 3, 0, which selects the
  // path to the right.
  const auto takeOff = [=, &flyer] {
    AudioManager::Play(GameplayAudioClipEnum::PropellerFly);
    const SquarePos way = route.target - route.start;
    PropellerBezierWalkerComponent& walker = *flyer.bezierWalker;
    walker.spline =
        FlightPaths::Aim(flyer.paths->GetSpline(way.SquareCol, way.SquareRow), walker.Object().Position(), landing);
    route.onTakeOff();
    Walk(walker, route.onStep, arrive, route.speedMultiplier);
  };
  RelayTakeOffPhases(flyer, phases);
  // Replaces the startDestroy callback that RelayTakeOffPhases has just registered, to add the
  // sound. In the other order the sound would be lost.
  flyer.RegisterStartDestroyEvent(Step([blast = phases.startDestroy] {
    AudioManager::Play(GameplayAudioClipEnum::PropellerBlast);
    blast();
  }));
  flyer.RegisterTakeOffEvent({&flyer, takeOff});
}

GameObject* MyPowerBoostAnimHelper::AnimatePropeller(SquarePos itemStartPosition, SquarePos itemTargetPosition,
                                                     const FlightPhases& phases, const FlightLook& look) {
  const Vec3 start = PlaceOf(itemStartPosition);
  if (look.showTakeOffAnimation) PlayOnce(PropellerTakeOffAnimationTemplate, start, "TakeOff");
  GameObject* const object = Play(PropellerAnimationTemplate, start, look.fast ? "PropellerFast" : "Propeller");
  if (!object) return nullptr;

  auto& propeller = *object->Get<PropellerAnimationComponent>();
  TweeningShadowSpriteCompo& shadow = *propeller.tweenShadowComponent;
  Rest(propeller);
  // The shadow stays hidden while the propeller is still on its square; showShadow turns it on at
  // take-off.
  shadow.Object().SetActive(false);
  propeller.RegisterStartWaveEvent(phases.startWave);
  propeller.SetCargo(look.cargo);
  // Keep the carried rocket upright, so that it shows in which direction it will fire.
  GameObject& cargo = propeller.cargo->Object();
  cargo.SetAngle(0);

  const auto showShadow = [&shadow] {
    shadow.Object().SetActive(true);
    shadow.StartShadow();
  };
  // Walk turns the object before this runs, so the cargo's angle has to be set again at each step.
  const auto follow = [&shadow, &cargo](float progress) {
    cargo.SetAngle(0);
    shadow.Step(progress);
  };
  PrepareFlight(propeller,
                {itemStartPosition,
                 itemTargetPosition,
                 "Propeller",
                 look.speedMultiplier,
                 {object, showShadow},
                 {object, follow}},
                phases);
  return object;
}

GameObject* MyPowerBoostAnimHelper::AnimateSingleBoomerang(DropItemType type, SquarePos startPosition,
                                                           SquarePos targetPosition, bool startFast,
                                                           const FlightPhases& phases, float speedMultiplier) {
  GameObject* const object = Play(boomerangSingleAnimationTemplate, PlaceOf(startPosition),
                                  startFast ? "Boomrang_StartFast" : "Boomrang_Start");
  if (!object) return nullptr;

  auto* const boomerang = object->Get<BoomerangAnimationComponent>();
  boomerang->Reset();
  boomerang->SetVisuals(type);
  boomerang->RegisterBoomerangTriggerEvent(Step([=] {
    RunGravity(startPosition);
    RunGravity(targetPosition);
  }));
  // Runs as onLanded, after the last step of the walk. No later step can therefore switch the
  // animator back to the in-air clip.
  const auto finish = [=, startFall = phases.startFall] {
    startFall();
    object->Get<Animator>()->Play(startFast ? "Boomrang_FinishFast" : "Boomrang_Finish");
  };
  PrepareFlight(*boomerang,
                {.start = startPosition,
                 .target = targetPosition,
                 .keyText = "Boomerang",
                 .speedMultiplier = speedMultiplier,
                 .onStep = {boomerang, &BoomerangAnimationComponent::CheckOnFlyAnimationPlayIfNot},
                 .onLanded = {object, finish}},
                phases);
  return object;
}

// Reserves no target and moves nothing along a path. When the clip reaches its take-off event,
// takeOff receives the two delays from the template and decides which one to use for the flights.
void MyPowerBoostAnimHelper::AnimatePropellerPropeller(SquarePos startPosition, const FlightPhases& phases,
                                                       Callback<float, float> takeOff) {
  GameObject* const object = PlayToEnd(comboPropellerPropellerAnimaitonTemplate, startPosition,
                                       "ComboPropellerPropeller", "PropellerPropellerTakeOff", 0, phases.onComplete);
  if (!object) return;
  auto& pair = *object->Get<PropellerAnimationComponent>();
  Rest(pair);
  RelayTakeOffPhases(pair, phases);
  pair.RegisterStartWaveEvent(phases.startWave);
  pair.RegisterTakeOffEvent(
      {&pair, [&pair, takeOff] { takeOff(pair.ComboNormalDelayBetween, pair.ComboBoosterDelayBetween); }});
}

// Plays one effect at the aiming point, which for a pie is its middle, and one on the target
// square itself, turned along the line of flight. `propeller` may be null, as AnimatePropeller can
// return null; the effects play all the same.
void MyPowerBoostAnimHelper::AnimatePropellerTargetDestroy(GameObject* propeller, SquarePos startPosition,
                                                           SquarePos targetPosition) {
  PlayOnce(PropellerTargetDestroyAnimationTemplate, GetPropellerTargetGlobalPosition(targetPosition), "Destroy");
  if (propeller) propeller->Get<PropellerAnimationComponent>()->DisableVisuals();
  PlayOnce(PropellerDestroyAnimationTemplate, PlaceOf(targetPosition), {}, (targetPosition - startPosition).Angle());
}

// Accepts a null boomerang, like the propeller's version, but also runs gravity for both squares
// itself.
void MyPowerBoostAnimHelper::AnimateBoomerangTargetDestroy(GameObject* boomerang, SquarePos startPosition,
                                                           SquarePos targetPosition) {
  PlayOnce(boomerangDestroyAnimationTemplate, GetPropellerTargetGlobalPosition(targetPosition));
  if (boomerang) boomerang->Get<BoomerangAnimationComponent>()->DisableVisuals();
  RunGravity(startPosition);
  RunGravity(targetPosition);
}
