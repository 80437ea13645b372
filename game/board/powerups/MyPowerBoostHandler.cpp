/*
 * Fires power-ups, alone or in pairs, and applies hits to squares. UsePowerBoost and UseCombo read
 * the types from the board, start the effect through Launch or LaunchPair, then count goals, log
 * the use and remove the fired pieces. Each TriggerBy method handles one hit on one square. It
 * first asks TriggerControl, which tells it whether there is a plain piece to destroy.
 * TriggerControl also fires a power-up that it finds there, so one effect can set off the next.
 * The tables kKinds and kPairs decide what can be fired and combined.
 */
#include "game/board/powerups/MyPowerBoostHandler.h"

#include <algorithm>
#include <optional>

#include "engine/json/Format.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/SwapType.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/sound/Match3MusicController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/state/Match3Appreciations.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/powerups/GamePlayCharacterPlayAnimationManager.h"
#include "game/board/powerups/MyPowerBoostAnimHelper.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/BoardEventsPort.h"

REGISTER(MyPowerBoostHandler);

using namespace PowerUpBoard;

// A power-up as it was found on its square. The type is kept here because the piece may leave the
// board while the effect is being started.
struct MyPowerBoostHandler::Fired {
  SquarePos position;
  DropItemType type;
};

namespace {

using Goal = Match3TargetItemEnum;

struct Kind {
  DropItemType type;
  int priority;
  Goal goal;
  std::optional<SwapType> swap;
};

// Both rocket types share a goal, so kPairs needs no separate rows for them. FourSideRocket has a
// row so that it can be fired, but IsPowerBoost leaves it out, so it never forms a pair.
constexpr Kind kKinds[] = {
    {DropItemType::Bomb, 20, Goal::Bomb, SwapType::Candy_Bomb},
    {DropItemType::RocketHorizontal, 30, Goal::Rocket, SwapType::Candy_Rocket},
    {DropItemType::RocketVertical, 30, Goal::Rocket, SwapType::Candy_Rocket},
    {DropItemType::MultiColorBooster, 40, Goal::MultiColorBooster, SwapType::Candy_MultiColorBooster},
    {DropItemType::Propeller, 10, Goal::Propeller, SwapType::Candy_Propeller},
    {DropItemType::FourSideRocket, 0, Goal::Rocket, std::nullopt},
};

// Two power-ups that can be combined, by the goals for which they count. `first` is counted before `second`.
struct Pair {
  Goal first;
  Goal second;
  SwapType swap;
};

// The four goals of the power-ups give ten pairs if order is ignored, and each has its row. PairOf
// relies on this, because it doesn't compare its result with the end of the table. A new goal
// needs a row with every goal, itself included.
constexpr Pair kPairs[] = {
    {Goal::Bomb, Goal::Bomb, SwapType::Bomb_Bomb},
    {Goal::Bomb, Goal::Rocket, SwapType::Rocket_Bomb},
    {Goal::Rocket, Goal::Rocket, SwapType::Rocket_Rocket},
    {Goal::Propeller, Goal::Rocket, SwapType::Rocket_Propeller},
    {Goal::Propeller, Goal::Bomb, SwapType::Bomb_Propeller},
    {Goal::Propeller, Goal::Propeller, SwapType::Propeller_Propeller},
    {Goal::Bomb, Goal::MultiColorBooster, SwapType::Bomb_MultiColorBooster},
    {Goal::Rocket, Goal::MultiColorBooster, SwapType::Rocket_MultiColorBooster},
    {Goal::Propeller, Goal::MultiColorBooster, SwapType::Propeller_MultiColorBooster},
    {Goal::MultiColorBooster, Goal::MultiColorBooster, SwapType::MultiColorBooster_MultiColorBooster},
};

const Kind* KindOf(DropItemType type) {
  const Kind* const found = std::ranges::find(kKinds, type, &Kind::type);
  return found == std::end(kKinds) ? nullptr : found;
}

const Pair* PairOf(DropItemType one, DropItemType other) {
  // A type that passes this check has a row in kKinds, so KindOf can't return null below.
  if (!MyPowerBoostHandler::IsPowerBoost(one) || !MyPowerBoostHandler::IsPowerBoost(other)) return nullptr;
  const Goal a = KindOf(one)->goal;
  const Goal b = KindOf(other)->goal;
  // The order of the swap doesn't matter. A vertical rocket moved onto a propeller gives Rocket
  // and Propeller, and finds the row {Propeller, Rocket}.
  return std::ranges::find_if(kPairs, [=](const Pair& pair) {
    return (pair.first == a && pair.second == b) || (pair.first == b && pair.second == a);
  });
}

void Praise(SquarePos position) {
  Match3Appreciations* const praise = Match3Appreciations::Instance;
  if (praise && praise->CanShowAppreciationText()) praise->ShowAppreciationText(AppreciationType::Amazing, position);
}

void RecordPair(DropItemType primary, DropItemType secondary) {
  constexpr DropItemType kMultiColor = DropItemType::MultiColorBooster;
  const bool hasMultiColor = primary == kMultiColor || secondary == kMultiColor;
  Match3LogManager* const log = Match3LogManager::Instance;
  // The log gets the partner's type: Bomb for a bomb with a multi-colour booster,
  // MultiColorBooster for two of them.
  if (log && hasMultiColor) log->SaveMultiColorBoosterUse(primary == kMultiColor ? secondary : primary);

  Match3MusicController& music = *Match3MusicController::Instance;
  // The music gets one call for the whole pair. Equal types in the second branch can only be two
  // multi-colour boosters, because pairs without one end in the first.
  if (!hasMultiColor) {
    music.RegisterPowerUpUse();
  } else if (primary == secondary) {
    music.RegisterMultiColorBoosterMultiColorBooster();
  } else {
    music.RegisterMultiColorBoosterCombo();
  }

  if (!log) return;
  log->SavePowerUpUse(primary);
  log->SavePowerUpUse(secondary);
  log->SaveComboUse();
}

}  // namespace

void MyPowerBoostHandler::Describe(Description<MyPowerBoostHandler>& type) {
  type.Field("powerUpAnimationHelper", &MyPowerBoostHandler::powerUpAnimationHelper);
}

// None stands both for a position without a square and for a square without a piece.
DropItemType MyPowerBoostHandler::GetPowerBoostType(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return square ? GetPowerBoostType(*square) : DropItemType::None;
}

DropItemType MyPowerBoostHandler::GetPowerBoostType(const MyBoardItemSquareModel& square) {
  return square.HasDropItem() ? square.DropItem()->type : DropItemType::None;
}

bool MyPowerBoostHandler::IsPowerBoost(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return square && IsPowerBoost(*square);
}

bool MyPowerBoostHandler::IsPowerBoost(const MyBoardItemSquareModel& square) {
  return square.HasDropItem() && IsPowerBoost(*square.DropItem());
}

bool MyPowerBoostHandler::IsPowerBoost(const DropCandyItemModel& drop) { return drop.IsPowerBoost; }

bool MyPowerBoostHandler::IsPowerBoost(DropItemType type) {
  return type != DropItemType::FourSideRocket && KindOf(type);
}

int MyPowerBoostHandler::GetPowerBoostPriority(DropItemType type) {
  const Kind* const kind = KindOf(type);
  return kind ? kind->priority : 0;
}

// Hits and leftover halves of a combo come through this overload, so they can't fire a power-up
// under a merge lock. The overload with `selectedType` doesn't check for the lock itself.
bool MyPowerBoostHandler::UsePowerBoost(SquarePos position) {
  return !HasMergeLock(position) && UsePowerBoost(position, DropItemType::None);
}

bool MyPowerBoostHandler::UsePowerBoost(SquarePos position, DropItemType selectedType) {
  Praise(position);
  const DropItemType type = GetPowerBoostType(position);
  BoardEventsPort::Get().SingleBoosterUseCall(type);
  Cheer();
  const Kind* const kind = KindOf(type);
  if (!kind) return false;

  // This is read before the launch, because the effect may change or remove the piece.
  const bool isCreatedByCombo = position.squareItemModel()->DropItem()->isCreatedByCombo;
  if (kind->swap) BoardEventsPort::Get().SwapCallback(*kind->swap);
  Launch({position, type}, selectedType);
  Match3MyTargetItemManager::Instance->AddToTargetItem(kind->goal, 1);
  // A piece made by a combo still counts for its goal, but the music and the log don't get it as a
  // use of its own.
  if (!isCreatedByCombo) {
    Match3MusicController::Instance->RegisterPowerUpUse();
    if (Match3LogManager::Instance) Match3LogManager::Instance->SavePowerUpUse(type);
  }
  // The container goes only after the launch, so it is not taken away before the effect has
  // started. The code below uses the saved `type` and no longer needs the piece.
  RemoveContainer(position);
  if (PlayState()->IsComplete()) {
    Match3MyTargetItemManager::Instance->CreateCoinItemTween(position, CoinGiverTypeEnum(type));
  }
  return true;
}

void MyPowerBoostHandler::Launch(Fired powerUp, DropItemType selectedType) {
  const auto fireRocket = [&](DropItemType type) {
    RocketConsumer.ConsumeRocketPowerUp(powerUp.position, type, false, true);
  };
  switch (powerUp.type) {
    case DropItemType::Bomb: return bombConsumer.ConsumeBomb(powerUp.position);
    case DropItemType::MultiColorBooster:
      return MultiColorBoosterConsumer.ConsumeMultiColorBooster(powerUp.position, std::nullopt, selectedType);
    case DropItemType::Propeller: return PropellerConsumer.ConsumePropeller(powerUp.position);
    case DropItemType::FourSideRocket:
      // A vertical and a horizontal rocket start from the same square, so their halves fly in all
      // four directions.
      fireRocket(DropItemType::RocketVertical);
      return fireRocket(DropItemType::RocketHorizontal);
    // Only the two plain rocket types get here, since UsePowerBoost returns before the launch if a
    // type has no row in kKinds.
    default: return fireRocket(powerUp.type);
  }
}

void MyPowerBoostHandler::UseCombo(SquarePos primaryPosition, SquarePos secondaryPosition) {
  Praise(primaryPosition);
  DebugClass::DebugNormalMessage(Format("UseCombo: ({0},{1}), ({2},{3}) ", primaryPosition.SquareRow,
                                        primaryPosition.SquareCol, secondaryPosition.SquareRow,
                                        secondaryPosition.SquareCol));
  // Both types are read before anything is fired. The steps after the launch use these copies and
  // don't depend on what is left on the squares.
  const DropItemType primary = GetPowerBoostType(primaryPosition);
  const DropItemType secondary = GetPowerBoostType(secondaryPosition);
  BoardEventsPort::Get().MultipleBoosterUseCall(primary, secondary);
  Cheer();

  const Pair* const pair = PairOf(primary, secondary);
  if (!pair) {
    // Another effect has taken one of the two while they slid together. Fire the one that is left.
    for (const SquarePos position : {primaryPosition, secondaryPosition}) {
      // The check is made anew for each square, because firing the first power-up may already have
      // used up the second.
      if (IsPowerBoost(position)) UsePowerBoost(position);
    }
    return;
  }
  BoardEventsPort::Get().SwapCallback(pair->swap);
  LaunchPair(pair->swap, {primaryPosition, primary}, {secondaryPosition, secondary});
  // The goals follow the row and not the swap. A rocket moved onto a bomb and a bomb moved onto a
  // rocket both count Bomb first, then Rocket.
  Match3MyTargetItemManager::Instance->AddToTargetItem(pair->first, 1);
  Match3MyTargetItemManager::Instance->AddToTargetItem(pair->second, 1);
  RecordPair(primary, secondary);
  RemoveContainer(primaryPosition);
  RemoveContainer(secondaryPosition);
}

void MyPowerBoostHandler::LaunchPair(SwapType pair, Fired primary, Fired secondary) {
  const SquarePos from = primary.position;
  const SquarePos to = secondary.position;
  const auto theOne = [&](DropItemType type) { return primary.type == type ? primary : secondary; };
  const auto partnerOf = [&](DropItemType type) { return primary.type == type ? secondary : primary; };
  // Only the cases that join a propeller with a rocket or a bomb use these two. If a bomb is moved
  // onto a propeller, the primary is the bomb, so `propeller` becomes the second square and
  // `cargo` the bomb on the first.
  const SquarePos propeller = theOne(DropItemType::Propeller).position;
  const Fired cargo = partnerOf(DropItemType::Propeller);
  switch (pair) {
    case SwapType::Bomb_Bomb: return bombConsumer.ConsumeBombBomb(from, to, to);
    case SwapType::Rocket_Bomb: return RocketConsumer.ConsumeBombRocket(from, to, to);
    case SwapType::Rocket_Rocket: return RocketConsumer.ConsumeRocketRocket(from, to, to);
    case SwapType::Rocket_Propeller:
      return PropellerConsumer.ConsumePropellerRocket(propeller, cargo.position, cargo.type, to);
    case SwapType::Bomb_Propeller: return PropellerConsumer.ConsumePropellerBomb(propeller, cargo.position, to);
    case SwapType::Propeller_Propeller: return PropellerConsumer.ConsumePropellerPropeller(from, to, to);
    case SwapType::MultiColorBooster_MultiColorBooster:
      return MultiColorBoosterConsumer.ConsumeMultiColorBoosterMultiColorBooster(to, from, to);
    // This covers one multi-colour booster with a bomb, a rocket or a propeller. The partner's
    // type goes where a single booster passes its `selectedType`.
    default:
      return MultiColorBoosterConsumer.ConsumeMultiColorBooster(to, from,
                                                                partnerOf(DropItemType::MultiColorBooster).type);
  }
}

void MyPowerBoostHandler::Cheer() const {
  GamePlayCharacterPlayAnimationManager* const character =
      powerUpAnimationHelper->_gamePlayCharacterPlayAnimationManager;
  if (character) character->ExcellentGameplayAnimationPlay();
}

// Does the work that all hits share. True means that the caller still has to destroy a plain
// piece, in the way that suits its effect. A power-up gives false, because it is fired from here
// or, on a square that is not stable, left alone.
bool MyPowerBoostHandler::TriggerControl(int sourceId, SquarePos position, bool checkGravity, DropItemType sourceType) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square) return false;

  // An obstacle shields the piece on its square: with `drop` null, the piece is neither destroyed
  // nor fired. The trigger event below is still sent.
  const DropCandyItemModel* const drop = square->HasObstacleItem() ? nullptr : square->DropItem();
  const bool destroys = drop && !drop->IsPowerBoost && drop->candyAffectedByPowerUp;
  if (destroys) {
    Match3MyTargetItemManager::Instance->CreateTween(position, drop->type, 0);
  } else if (drop && drop->IsPowerBoost) {
    if (Match3BoardGravityController::Instance->CheckIsStable(position)) UsePowerBoost(position);
  } else if (!drop && !square->HasObstacleItem() && checkGravity) {
    // The square is already empty, so no destruction will follow that could start the refill
    // later.
    RunGravity(position);
  }
  TriggeringCandyHelpers::TriggerEvent(position, TriggeredSourceType::PowerBoost, sourceId, sourceType);
  MyBoardManager::Instance->AnimateSquareView(position);
  return destroys;
}

void MyPowerBoostHandler::TriggerByPowerBoost(int sourceId, SquarePos position, DropItemType sourceType,
                                              std::string_view source, bool checkGravity) {
  if (!TriggerControl(sourceId, position, checkGravity, sourceType)) return;
  const std::string key = KeyAt(position, source);
  // The square is locked before the destruction starts and released by its callback. The unlock
  // comes before the gravity run, which would otherwise meet a square that this hit still holds.
  // The source is part of the key, so hits from different sources hold separate locks.
  MyBoardManager::Instance->LockSquare(position, key, EffectsOwner());
  const auto release = [=] {
    MyBoardManager::Instance->UnlockSquare(position, key);
    if (checkGravity) RunGravity(position);
  };
  DropCandyItemManager::Instance->DestroyDropByPowerBoost(position, Step(release), {});
}

void MyPowerBoostHandler::TriggerByRocket(int sourceId, SquarePos sourcePosition, SquarePos position,
                                          bool checkGravity) {
  // `checkGravity` matters only for a square that is already empty. No refill is started here
  // after a piece is destroyed.
  if (!TriggerControl(sourceId, position, checkGravity, DropItemType::RocketHorizontal)) return;
  // The offset from the rocket's square is passed with the column first. From row 4, column 2 to
  // row 4, column 5 it is 3 and 0.
  const SquarePos way = position - sourcePosition;
  DropCandyItemManager::Instance->DestroyDropByRocket(*position.squareItemModel(), way.SquareCol, way.SquareRow, {},
                                                      {});
}

void MyPowerBoostHandler::TriggerByBomb(int sourceId, int stage, SquarePos sourcePosition, SquarePos position) {
  if (!TriggerControl(sourceId, position, false, DropItemType::Bomb)) return;
  DropCandyItemManager::Instance->DestroyDropCandyByBomb(stage, sourcePosition, position, {}, {});
}

// The unnamed type is ignored, and the hit is reported as Propeller. Unlike TriggerByPowerBoost,
// this takes no lock on the square.
void MyPowerBoostHandler::TriggerByPropeller(int sourceId, SquarePos position, DropItemType, bool checkGravity) {
  if (!TriggerControl(sourceId, position, checkGravity, DropItemType::Propeller)) return;
  const auto refill = [=] {
    if (checkGravity) RunGravity(position);
  };
  DropCandyItemManager::Instance->DestroyDropByPowerBoost(position, Step(refill), {});
}

void MyPowerBoostHandler::TriggerByMultiColorBoosterMultiColorBooster(int sourceId, SquarePos sourcePosition,
                                                                      SquarePos position) {
  if (!TriggerControl(sourceId, position, false, DropItemType::MultiColorBooster)) return;
  DropCandyItemManager::Instance->DestroyDropByMultiColorBoosterMultiColorBooster(sourcePosition, position, {}, {});
}

void MyPowerBoostHandler::ShakeAllClose(SquarePos center, const DropCandyItemContainerShakeParam& parameters,
                                        Vec3 offset) {
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (!square.IsPlayable()) continue;
    // The callback keeps copies of all it needs, because the wave may arrive after this loop has
    // ended.
    WhenWaveArrives(center, square.pos, parameters, [=, position = square.pos](DropCandyItemContainerHandler& item) {
      item.AnimateShakeClose(center, position, parameters, offset);
    });
  }
}

void MyPowerBoostHandler::Clear() {
  // The old owner is destroyed before the steps below, so whatever is bound to its lifetime ends
  // before the objects and consumers are cleared.
  effectsOwner = std::make_unique<Tracked>();
  if (powerUpAnimationHelper) powerUpAnimationHelper->Clear();
  bombConsumer.Clear();
  RocketConsumer.Clear();
  MultiColorBoosterConsumer.Clear();
  PropellerConsumer.Clear();
  // A lock left over from a merge that was cut short would keep the power-up on its square from
  // being fired by hits.
  mergeLocks.clear();
}
