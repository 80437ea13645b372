/*
 * Wraps the board's managers in free functions that an effect can call with little more than a
 * position. Blocks, ropes and carpet are optional, so their wrappers test the manager first and
 * otherwise return null or false or do nothing, while gravity, matching and containers are used
 * without such a test. Delayed work goes through Step or WaitAndCall, which both tie the action to
 * EffectsOwner and wrap it in WhileTheBoardStands. WhenWaveArrives builds on WaitAndCall and looks
 * up the square's content only once the wait is over.
 */
#include "game/board/powerups/PowerUpBoard.h"

#include "engine/motion/Tween.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/blocks/ropes/BreakableRopeManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/carpet/BackCarpetClothManager.h"
#include "game/board/pieces/obstacles/simple/ObstacleControllers.h"
#include "game/board/powerups/MyPowerBoostHandler.h"

namespace PowerUpBoard {

namespace {

// Indexed by ring number, so the order must stay as it is: ring 2 calls
// TriggerSecondRingBreakableRopePositions.
constexpr void (BreakableRopeManager::* kRopeRings[])(SquarePos) = {
    &BreakableRopeManager::TriggerBaseBreakableRopePositions,
    &BreakableRopeManager::TriggerFirstRingBreakableRopePositions,
    &BreakableRopeManager::TriggerSecondRingBreakableRopePositions,
    &BreakableRopeManager::TriggerThirdRingBreakableRopePositions,
    &BreakableRopeManager::TriggerFourthRingBreakableRopePositions,
};

// Only the top obstacle reacts. A square without a container, an obstacle or an obstacle
// controller is passed over.
void StartleObstacle(SquarePos position, SquarePos source, SquarePos push) {
  const DropCandyItemContainerHandler* const container = ContainerAt(position);
  if (!container) return;
  const ObstacleModelPtr top = container->containerItemModel->GetPriorObstacleItem();
  BoardCandyObstacleItemController* const obstacle = top ? container->ObstacleControllerOf(top) : nullptr;
  if (!obstacle) return;

  using enum ObstacleItemType;
  if (IsBetween(top->type, CrossRope1, CrossRope2B) || IsBetween(top->type, Ribbon1, Ribbon4)) obstacle->AnimateClick();
  // The cast yields null if the controller is of another class, and then nothing moves. Only this
  // reaction uses `source` and `push`.
  auto* const bee = top->type == HoneyBee1 ? dynamic_cast<HoneyBeeObstacleController*>(obstacle) : nullptr;
  if (bee) bee->AnimateRocketShake(position, source, push);
}

// Returns an action that does nothing once the level scene is being closed. In that frame the managers are already
// gone, but EffectsOwner still exists and would let the action run.
std::function<void()> WhileTheBoardStands(std::function<void()> action) {
  // The test sits inside the lambda, so it happens when the action is due and not when it is
  // wrapped.
  return [action = std::move(action)] {
    if (MyPowerBoostHandler::Instance) action();
  };
}

// BlockAt returns null if there is no block manager, so the early return also covers the use of
// Instance below.
void StartleBlock(SquarePos position) {
  const SquareGroupBlockModel* const block = BlockAt(position);
  if (!block || block->type == SquareGroupBlockType::StraberryPieBlock) return;
  SquareGroupBlockController* const controller =
      SquareGroupBlockManager::Instance->GetSquareGroupBlockController(*block);
  if (controller) controller->AnimateClick();
}

}  // namespace

MyPowerBoostAnimHelper& Animations() { return *MyPowerBoostHandler::Instance->powerUpAnimationHelper; }

// Ask for the owner anew each time instead of keeping it, because Clear destroys it.
Owner EffectsOwner() { return MyPowerBoostHandler::Instance->EffectsOwner(); }

Callback<> Step(std::function<void()> action) { return {EffectsOwner(), WhileTheBoardStands(std::move(action))}; }

void WaitAndCall(float waitTime, std::function<void()> actionToCall) {
  Tween::After(EffectsOwner(), waitTime, WhileTheBoardStands(std::move(actionToCall))).SetScaled();
}

std::string KeyAt(SquarePos position, std::string_view text) { return position.ToString().append(text); }

// The null test must come before IsPlayable, since a position can lack a square model.
bool IsRealSquare(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return square && square->IsPlayable() && MyBoardManager::Instance->ValidatePosition(position);
}

// Keeps the order of the offsets and any duplicates. The center itself is in the result only if
// `offsets` contains a zero offset.
Squares RealSquaresAround(SquarePos center, std::span<const SquarePos> offsets) {
  Squares squares;
  for (const SquarePos offset : offsets) {
    if (IsRealSquare(center + offset)) squares.push_back(center + offset);
  }
  return squares;
}

// `more` must not be a view of `squares` itself, because the insertion can reallocate the vector
// that the view points into.
void Append(Squares& squares, std::span<const SquarePos> more) {
  squares.insert(squares.end(), more.begin(), more.end());
}

void RunGravity(SquarePos position) { Match3BoardGravityController::Instance->FindSquareGravity(position); }

void RunGravity(std::span<const SquarePos> positions) {
  Match3BoardGravityController::Instance->FindSquareGravities(positions);
}

void CheckMatches(std::span<const SquarePos> positions) {
  for (const SquarePos position : positions) Match3BoardTemplatesManager::Instance->CheckLocalMatch(position);
}

void HitLayers(SquarePos position, DropItemType sourceType) {
  TriggeringCandyHelpers::TriggerEvent(position, TriggeredSourceType::PowerBoost, sourceType);
}

// Takes the container off the square first, then destroys what RemoveContainerAt returned.
void RemoveContainer(SquarePos position) {
  DropCandyItemContainerController& containers = *DropCandyItemContainerController::Instance;
  containers.DestroyContainerOf(containers.RemoveContainerAt(position.squareItemModel()));
}

DropCandyItemContainerHandler* ContainerAt(SquarePos position) {
  return DropCandyItemContainerController::Instance->GetContainerController(position);
}

// The raw pointer does not share ownership of the block. Code that needs the block beyond a hit
// must hold the manager's own pointer, as HammerLayer does.
SquareGroupBlockModel* BlockAt(SquarePos position) {
  return SquareGroupBlockManager::Instance ? SquareGroupBlockManager::Instance->GetSquareGroupBlock(position).get()
                                           : nullptr;
}

bool HasCarpet(SquarePos position) {
  return BackCarpetClothManager::Instance && BackCarpetClothManager::Instance->HasBackCarpet(position);
}

// HasCarpet doubles as the null test of the manager, so it must stay to the left of the &&.
bool CanSpreadCarpet(SquarePos position) {
  return HasCarpet(position) && BackCarpetClothManager::Instance->CanSpreadBackCarpet(position);
}

bool CanCarryCarpet(SquarePos position) {
  return HasCarpet(position) && BackCarpetClothManager::Instance->CanCarryBackCarpet(position);
}

void LayCarpet(SquarePos position) {
  if (BackCarpetClothManager::Instance) BackCarpetClothManager::Instance->CreateBackCarpetAt(position);
}

void SpreadCarpet(SquarePos source, SquarePos position) {
  if (BackCarpetClothManager::Instance) BackCarpetClothManager::Instance->TryCreateBackCarpet(source, position);
}

void BreakRopeBetween(SquarePos a, SquarePos b) {
  if (BreakableRopeManager::Instance) BreakableRopeManager::Instance->DecreaseBreakableRopeBetween(a, b);
}

// `ring` is used as an index without a check, so it must be from 0 to 4.
void BreakRopeRing(SquarePos center, int ring) {
  if (BreakableRopeManager* const ropes = BreakableRopeManager::Instance) (ropes->*kRopeRings[ring])(center);
}

void BreakAllRopes() {
  if (BreakableRopeManager::Instance) BreakableRopeManager::Instance->TriggerAllBreakableRopes();
}

// Despite its name, timeDelay acts as a speed in squares per second and must not be 0. A square 3
// columns and 4 rows away is at distance 5, so with a timeDelay of 20 the wave arrives after 5 /
// 20 = 0.25 seconds. `parameters` is read before this function returns and need not live longer,
// but whatever `shake` refers to must.
void WhenWaveArrives(SquarePos center, SquarePos position, const DropCandyItemContainerShakeParam& parameters,
                     std::function<void(DropCandyItemContainerHandler&)> shake) {
  const float steps = center.SingleDistanceTo(position);
  const float distance = steps <= 1 ? steps : center.EuclideanDistanceTo(position);
  // Captures the position and not the container, because the content of the square can change
  // during the wait.
  WaitAndCall(distance / parameters.timeDelay, [position, shake = std::move(shake)] {
    DropCandyItemContainerHandler* const item = ContainerAt(position);
    if (item && position.squareItemModel()->CanMoveItem()) shake(*item);
  });
}

void Startle(SquarePos position, SquarePos source, SquarePos push) {
  StartleObstacle(position, source, push);
  StartleBlock(position);
}

}  // namespace PowerUpBoard
