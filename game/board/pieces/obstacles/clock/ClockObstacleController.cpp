/*
 * Plays the two stages in which a clock breaks, turns its hands, and works out which type a hit
 * from a side or a booster leads to. Animate chooses the stage by the model's durability: at 2 the
 * blue part breaks and the clock goes on with its Idle clip, at any other value the whole clock
 * breaks. Flags make sure that a stage is not played twice, and the impact functions read or set
 * some of them too. OnUseEnded resets the flags for the object's next use.
 */
#include "game/board/pieces/obstacles/clock/ClockObstacleController.h"

#include "engine/objects/Template.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/ObstacleModels.h"
#include "game/board/pieces/obstacles/clock/ClockObstacleView.h"
#include "game/core/services/DebugClass.h"

REGISTER(ClockObstacleController);

namespace {

constexpr ObstacleItemType kForkHit = ObstacleItemType::Clock3;
constexpr ObstacleItemType kSpoonHit = ObstacleItemType::Clock2;
constexpr ObstacleItemType kNoHit = ObstacleItemType::None;
constexpr int kWholeDurability = 2;
constexpr float kRecoilDelay = 0.2f;
constexpr float kTurnDelay = 3;

}  // namespace

ClockObstacleController* ClockObstacleModel::GetController() const {
  const MyBoardItemSquareModel* const square = HitPosition.squareItemModel();
  if (!square || !square->container) return nullptr;
  for (const ObstacleModelPtr& model : square->container->obstaclesItemModel) {
    // Compares addresses and not types, so another clock on the same square is not mistaken for
    // this one.
    if (model.get() != this) continue;
    return dynamic_cast<ClockObstacleController*>(
        BoardCandyObstacleItemHandler::GetObstacleController(HitPosition, model));
  }
  return nullptr;
}

void ClockObstacleController::Describe(Description<ClockObstacleController>& type) {
  type.Base<BoardCandyObstacleItemController>()
      .Field("forkObject", &ClockObstacleController::forkObject)
      .Field("spoonObject", &ClockObstacleController::spoonObject)
      .Field("ClockParticleTemplate", &ClockObstacleController::ClockParticleTemplate)
      .Field("ClockBluePartTemplate", &ClockObstacleController::ClockBluePartTemplate)
      .Field("_view", &ClockObstacleController::_view);
}

void ClockObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  DebugClass::DebugErrorMessage(obstacleItemModel->durability, " Durability : : ");
  if (obstacleItemModel->durability == kWholeDurability) {
    DebugClass::DebugNormalMessage("Called : ", EnumName(SelectedObstacleItemType));
    PlayBluePartDestroy();
    // The flag is tested only after the 0.2 seconds have passed. If another hit has started the
    // final break by then, the Idle clip must not replace it. The callbacks are captured by value
    // because this function has returned long before.
    Tween::After(this, kRecoilDelay, [this, nearEnd, startFall, onComplete] {
      if (!IsDestroyCalled) Animate(nearEnd, startFall, onComplete, {.animationNamePostfix = "Idle"});
    });
    return;
  }
  // The exchange sets the flag and returns its old value. So the first call goes on to the final
  // break, and a later one only logs a message until OnUseEnded clears the flag.
  if (std::exchange(IsDestroyCalled, true)) return DebugClass::DebugErrorMessage("AlreadyDestroyed");
  PlayDestroyParticles();
  Animate(nearEnd, startFall, onComplete, {.animationNamePostfix = "BreakBlast"});
}

void ClockObstacleController::PlayBluePartDestroy() {
  if (!std::exchange(IsBluePartDestroyed, true)) PlayParticle(ClockBluePartTemplate);
}

void ClockObstacleController::PlayDestroyParticles() {
  PlayParticle(ClockParticleTemplate, EnumName(SelectedObstacleItemType));
  BoardChores::RunGravity({SquareUnder()});
}

void ClockObstacleController::RegisterMove() {
  Tween::After(this, kTurnDelay, &ClockObstacleController::SetClockDirection);
}

void ClockObstacleController::SetClockDirection() {
  _view->SetCurrentRotationValue();
  _view->AnimateToDirection(ClockObstacleView::kTurnSeconds);
}

Routine ClockObstacleController::StartMoveTimer() {
  co_await BoardChores::WaitUntilIdle();
  SetClockDirection();
}

ObstacleItemType ClockObstacleController::OnNeighbourImpact(ClockDirection2 Direction) const {
  // If no hand can be hit, the spoon's side is still looked up below, but both results are then
  // None. If the fork is active and points to Left, a hit from Left gives Clock3 and a hit from Up
  // gives None.
  const ObstacleItemType impact = OnBoosterImpact();
  const ClockDirection2 side =
      impact == kForkHit ? _view->GetClockDirectionForFork() : _view->GetClockDirectionForSpoon();
  return Direction == side ? impact : kNoHit;
}

ObstacleItemType ClockObstacleController::OnBoosterImpact() const {
  if (IsDestroyCalled) return kNoHit;
  // The fork is asked first, so it takes the hit while both hands are active. The spoon's turn
  // comes once the fork is inactive.
  if (forkObject->IsActiveInTree()) return kForkHit;
  return spoonObject->IsActiveInTree() ? kSpoonHit : kNoHit;
}

void ClockObstacleController::IsValidImpect(ClockDirection2 Direction, const Callback<Impact>& TypeToChange) {
  // The flag is exchanged only if the side matches, because && stops at a false left operand. A
  // hit from another side therefore does not use up the fork's single impact.
  if (Direction == _view->GetClockDirectionForFork() && !std::exchange(IsForkImpected, true))
    TypeToChange({true, kForkHit});
  if (Direction == _view->GetClockDirectionForSpoon() && !std::exchange(IsSpoonImpected, true))
    TypeToChange({true, kSpoonHit});
  TypeToChange({false, kNoHit});
}

void ClockObstacleController::RemoveThisObstacle(SquarePos Pos) {
  BoardCandyObstacleItemHandler::Instance->RemoveObstacle(Pos);
}

void ClockObstacleController::OnUseEnded() {
  PerMoveObstacleController::OnUseEnded();
  // Without this reset the next clock that uses this object would start with the old flags:
  // OnBoosterImpact would report no hit, and the blue part would break without its particles.
  IsSpoonImpected = IsForkImpected = IsBluePartDestroyed = IsDestroyCalled = false;
}
