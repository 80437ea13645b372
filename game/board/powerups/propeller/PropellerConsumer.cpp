/*
 * Runs the flights of propellers and boomerangs from take-off to landing. TakeOff locks the
 * squares around the start and builds a set of callbacks, the methods add their own steps to it,
 * and the animation calls those steps later. Plain flights go through Reserve and Land, which
 * belong together, because the target search reads the hit counts that one raises and the other
 * lowers. CarryPartner takes no hit count and locks its target instead. A pair starts its flights
 * one after another, so that each search sees the earlier reservations.
 */
#include "game/board/powerups/propeller/PropellerConsumer.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/board/powerups/MyPowerBoostAnimHelper.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/PowerUpBoard.h"

using namespace PowerUpBoard;

// Slows a flight down if others already fly to the same square. Otherwise their hits would come at the same time.
struct PropellerConsumer::Slowdown {
  static constexpr float kSlowest = 0.3f;

  // `flights` includes the one that is about to start, so the first gets full speed. With kAlone
  // the second flies at 0.6 - 0.1 = 0.5 and the third at 0.4. The fifth would get 0.2 and is held
  // at 0.3. With kFromPair the second gets 0.65 and the third 0.5.
  float SpeedFor(int flights) const {
    return flights < 2 ? 1 : std::clamp(base - perFlight * float(flights - 1), kSlowest, 1.0f);
  }

  float base;
  float perFlight;

  static const Slowdown kAlone;
  static const Slowdown kFromPair;
};

const PropellerConsumer::Slowdown PropellerConsumer::Slowdown::kAlone{0.6f, 0.1f};
const PropellerConsumer::Slowdown PropellerConsumer::Slowdown::kFromPair{0.8f, 0.15f};

// The state of one flight. It is held by a shared pointer because the arrival callback is built
// before the animation returns the object, and must find it here later.
struct PropellerConsumer::Flight {
  // The key contains the target, so `target` must be set before this call. Land releases the lock.
  void HoldKey(std::string_view name) {
    trackerKey = BoardAnimationTrackMaster::Instance->Hold(KeyAt(start, name) + target.ToString(), EffectsOwner());
  }

  SquarePos start;
  SquarePos target;
  float speed = 1;
  bool hasBackCarpet = false;
  Lease<GameObject> object;
  Lock trackerKey;
};

namespace {

using FlightPhases = MyPowerBoostAnimHelper::FlightPhases;

constexpr DropItemType kPropeller = DropItemType::Propeller;
constexpr SquarePos kCross[] = {SquarePos::Self, SquarePos::Up, SquarePos::Down, SquarePos::Left, SquarePos::Right};
constexpr float kSecondFlightDelay = 0.25f;
constexpr float kTargetRefillDelay = 0.5f;
constexpr float kBoomerangRefillDelays[] = {0.5f, 0.7f, 1};
constexpr int kFlightsOfPair = 3;
constexpr int kFlightsOfDoubledPair = 5;

bool IsDoubled() {
  return MyMatch3BoosterManager::Instance && MyMatch3BoosterManager::Instance->CheckDoublePropellerActive();
}

void Hit(SquarePos target, bool checkGravity) {
  MyPowerBoostHandler::Instance->TriggerByPropeller(UniqueIncreamentalID::GetNewId(), target, kPropeller, checkGravity);
}

// All squares are hit under one source id, so they belong to the same blast. Hit takes a new id
// for each call instead.
void Blast(SquarePos center, const Squares& squares) {
  const int sourceId = UniqueIncreamentalID::GetNewId();
  for (const SquarePos square : squares) {
    SpreadCarpet(center, square);
    MyPowerBoostHandler::Instance->TriggerByPropeller(sourceId, square, kPropeller, false);
  }
}

void ShakeAway(SquarePos center, const DropCandyItemContainerShakeParam& parameters) {
  for (const SquarePos square : RealSquaresAround(center, SquarePos::EightNeighbours)) {
    WhenWaveArrives(center, square, parameters,
                    [=](DropCandyItemContainerHandler& item) { item.AnimateShakeAway(center, square, parameters); });
  }
}

// Returns the callbacks that all take-offs have in common. Locks `squares` under `key` until the blast of the take-off.
FlightPhases TakeOff(SquarePos start, const Squares& squares, const std::string& key) {
  // The squares are locked at once, but the steps below run later. They hold copies of `squares`
  // and `key`, since the unlocking needs the same key and this function has returned by then.
  MyBoardManager::Instance->LockSquares(squares, key, EffectsOwner());
  return {.startWave = {EffectsOwner(), [=](const DropCandyItemContainerShakeParam& wave) { ShakeAway(start, wave); }},
          .selfSquareShine = Step([=] { MyBoardManager::Instance->AnimateSquareView(start); }),
          .startDestroy = Step([=] {
            Blast(start, squares);
            MyBoardManager::Instance->UnlockSquares(squares, key);
            BreakRopeRing(start, 0);
          }),
          .startFall = Step([=] { RunGravity(squares); }),
          .onComplete = Step([=] { RunGravity(start); })};
}

// Appends to a phase. The earlier callback is copied into the new one and runs first, so the steps
// from TakeOff are kept.
void Extend(Callback<>& phase, std::function<void()> more) {
  phase = Step([first = phase, more = std::move(more)] {
    first();
    more();
  });
}

}  // namespace

Squares PropellerConsumer::GetPropellerTriggerPositions(SquarePos position) {
  return RealSquaresAround(position, kCross);
}

Squares PropellerConsumer::GetPropellerPropellerTriggerPositions(SquarePos position) {
  return RealSquaresAround(position, SquarePos::EightNeighbours);
}

void PropellerConsumer::Clear() {
  selectedPropellerTargets.clear();
  selectedPropellerTargetHits.clear();
}

// The target is chosen before it is counted, so that this flight doesn't compete with itself. A
// square without an entry starts at 0 and becomes 1, which gives full speed. Each call needs one
// Land, or the square stays reserved until Clear.
std::shared_ptr<PropellerConsumer::Flight> PropellerConsumer::Reserve(SquarePos start, const Slowdown& slowdown) {
  const auto flight = std::make_shared<Flight>();
  flight->start = start;
  flight->target = GetTargetForPropeller(start);
  selectedPropellerTargets.insert(flight->target);
  flight->speed = slowdown.SpeedFor(++selectedPropellerTargetHits[flight->target]);
  flight->hasBackCarpet = HasCarpet(start);
  return flight;
}

void PropellerConsumer::Land(Flight& flight) {
  selectedPropellerTargets.erase(flight.target);
  // If Clear ran during the flight, the lookup creates a new entry with 0. It drops to -1 and is
  // erased here, so no negative count remains.
  if (--selectedPropellerTargetHits[flight.target] <= 0) selectedPropellerTargetHits.erase(flight.target);
  if (flight.hasBackCarpet) LayCarpet(flight.target);
  Hit(flight.target, true);
  flight.trackerKey.Release();
}

void PropellerConsumer::ConsumePropeller(SquarePos position) {
  SinglePropeller(position, GetPropellerTriggerPositions(position));
  // The second propeller clears no squares of its own. Its target is searched only after the
  // delay, when the first one's reservation is already counted.
  if (IsDoubled()) WaitAndCall(kSecondFlightDelay, [this, position] { SinglePropeller(position, {}); });
}

void PropellerConsumer::SinglePropeller(SquarePos position, const Squares& positionsToRemove) {
  // TakeOff must come before Reserve, because its locks keep the neighbours from being candidates.
  // The start itself can still be one: IsPropellerConsumeSquare looks for exactly this ending of
  // the key.
  FlightPhases phases = TakeOff(position, positionsToRemove, KeyAt(position, "ConsumePropellerExplosion"));
  const std::shared_ptr<Flight> flight = Reserve(position, Slowdown::kAlone);
  const SquarePos target = flight->target;
  flight->HoldKey(" Propeller ");
  Extend(phases.onComplete, [=] { WaitAndCall(kTargetRefillDelay, [=] { RunGravity(target); }); });
  // Runs after `object` was filled in below. The destroy animation needs that object, so it is
  // started before the flight lands.
  phases.onTargetReach = Step([this, flight] {
    Animations().AnimatePropellerTargetDestroy(flight->object, flight->start, flight->target);
    Land(*flight);
  });
  flight->object = Animations().AnimatePropeller(position, target, phases, {.speedMultiplier = flight->speed});
}

void PropellerConsumer::ConsumePropellerRocket(SquarePos, SquarePos, DropItemType RocketType, SquarePos comboPosition) {
  CarryPartner(comboPosition, RocketType);
}

void PropellerConsumer::ConsumePropellerBomb(SquarePos, SquarePos, SquarePos comboPosition) {
  CarryPartner(comboPosition, DropItemType::Bomb);
}

// Flies a bomb or rocket to the target and fires it there. It uses neither Reserve nor Land, so it
// must insert, lock, unlock and erase the target itself.
void PropellerConsumer::CarryPartner(SquarePos comboPosition, DropItemType partner) {
  const bool isBomb = partner == DropItemType::Bomb;
  FlightPhases phases =
      TakeOff(comboPosition, GetPropellerTriggerPositions(comboPosition),
              KeyAt(comboPosition, isBomb ? "ConsumePropellerBombTarget" : "ConsumePropellerRocketTarget"));
  const SquarePos target = GetTargetForPropeller(comboPosition);
  const std::string targetKey = KeyAt(comboPosition, "ConsumePropellerTarget");
  selectedPropellerTargets.insert(target);
  MyBoardManager::Instance->LockSquare(target, targetKey, EffectsOwner());
  const bool hasBackCarpet = HasCarpet(comboPosition);
  // The extra propeller is sent after the target was locked, so that IsCandidate refuses this
  // square for it.
  if (IsDoubled()) SinglePropeller(comboPosition, {});

  Extend(phases.startDestroy, [=] { HitLayers(comboPosition, kPropeller); });
  phases.onTargetReach = Step([=, this] {
    MyBoardManager::Instance->UnlockSquare(target, targetKey);
    selectedPropellerTargets.erase(target);
    if (hasBackCarpet) LayCarpet(target);
    // The square is read on arrival, since its content may have changed during the flight.
    const MyBoardItemSquareModel& square = *target.squareItemModel();
    // A piece that lies free gets its own hit before the partner fires. Under an obstacle it gets
    // none.
    if (square.HasDropItem() && !square.HasObstacleItem()) Hit(target, false);
    if (isBomb) return BombConsumer::ConsumeBomb(target);
    RocketConsumer::ConsumeRocketPowerUp(target, partner, true, true);
  });
  Audio::Play(isBomb ? "board/pair-bomb-propeller" : "board/pair-rocket-propeller");
  Animations().AnimatePropeller(comboPosition, target, phases, {.cargo = partner});
}

void PropellerConsumer::ConsumePropellerPropeller(SquarePos primaryPosition, SquarePos, SquarePos comboPosition) {
  const Squares ring = GetPropellerPropellerTriggerPositions(comboPosition);
  const std::string key = KeyAt(primaryPosition, " ") + KeyAt(comboPosition, "ConsumePropellerTarget");
  const bool hasBackCarpet = HasCarpet(comboPosition);

  // Other take-offs unlock their squares at the blast. This one keeps them locked until the pieces may fall.
  FlightPhases phases = TakeOff(comboPosition, ring, key);
  // Replaces the step from TakeOff instead of extending it, which would hit the ring twice. The
  // ring leaves out the centre, so HitLayers deals with that square.
  phases.startDestroy = Step([=] {
    Blast(comboPosition, ring);
    BreakRopeRing(comboPosition, 0);
    BreakRopeRing(comboPosition, 1);
    HitLayers(comboPosition, kPropeller);
  });
  phases.startFall = Step([=] {
    // The unlocking comes before the gravity and the search for matches, which both work on these
    // squares.
    MyBoardManager::Instance->UnlockSquares(ring, key);
    RunGravity(ring);
    CheckMatches(ring);
  });
  // The animation calls this with both delays, and the booster decides which one counts. Three
  // flights with a delay of 0.2 start at 0, 0.2 and 0.4. Each one reserves its target only when it
  // starts.
  const auto takeOff = [=, this](float normalDelay, float boosterDelay) {
    const int flights = IsDoubled() ? kFlightsOfDoubledPair : kFlightsOfPair;
    const float delay = IsDoubled() ? boosterDelay : normalDelay;
    for (int i = 0; i < flights; ++i) {
      WaitAndCall(float(i) * delay, [=, this] { FlyFromPair(comboPosition, hasBackCarpet); });
    }
  };
  Animations().AnimatePropellerPropeller(comboPosition, phases, {EffectsOwner(), takeOff});
}

void PropellerConsumer::FlyFromPair(SquarePos comboPosition, bool hasBackCarpet) {
  const std::shared_ptr<Flight> flight = Reserve(comboPosition, Slowdown::kFromPair);
  // Overrides what Reserve has read. The blast may have changed the start by now, so the value
  // from before the take-off counts.
  flight->hasBackCarpet = hasBackCarpet;
  const auto arrive = [this, flight] {
    Animations().AnimatePropellerTargetDestroy(flight->object, flight->start, flight->target);
    Land(*flight);
  };
  flight->object =
      Animations().AnimatePropeller(comboPosition, flight->target, {.onTargetReach = Step(arrive)},
                                    {.showTakeOffAnimation = false, .fast = true, .speedMultiplier = flight->speed});
}

SquarePos PropellerConsumer::ConsumeSingleBoomerang(DropItemType type, SquarePos position, bool startFast) {
  const Squares cross = GetPropellerTriggerPositions(position);
  // This key lacks the ending that IsPropellerConsumeSquare looks for. The lock therefore doesn't
  // let the boomerang choose its own start as a candidate, as a propeller may.
  const std::string key = KeyAt(position, "ConsumeBoomerangExplosion");
  FlightPhases phases = TakeOff(position, cross, key);
  const std::shared_ptr<Flight> flight = Reserve(position, Slowdown::kAlone);
  const SquarePos target = flight->target;
  flight->HoldKey(" Boomerang ");
  Extend(phases.onComplete, [=] {
    // Gravity runs three times on both squares, at 0.5, 0.7 and 1 after the end of the take-off.
    for (const float delay : kBoomerangRefillDelays) {
      WaitAndCall(delay, [=] {
        RunGravity(position);
        RunGravity(target);
      });
    }
  });
  phases.onTargetReach = Step([=, this] {
    MyBoardManager::Instance->UnlockSquares(cross, key);
    Animations().AnimateBoomerangTargetDestroy(flight->object, position, target);
    Land(*flight);
  });
  flight->object = Animations().AnimateSingleBoomerang(type, position, target, startFast, phases, flight->speed);
  RunGravity(position);
  return target;
}
