#include "game/board/pieces/drops/balloons/BalloonManager.h"

#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/board/blocks/ropes/BreakableRopeManager.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/helpers/BoardChores.h"

REGISTER(BalloonManager);

namespace {

constexpr float kLockedAfterRise = 0.2f;
constexpr float kLockedAfterPop = 0.4f;
constexpr float kDeflateSeconds = 2;

MyBoardManager& Board() { return *MyBoardManager::Instance; }
DropCandyItemContainerController& Containers() { return *DropCandyItemContainerController::Instance; }
Match3BoardGravityController& Gravity() { return *Match3BoardGravityController::Instance; }
Match3BoardTemplatesManager& Matches() { return *Match3BoardTemplatesManager::Instance; }

std::string BalloonLabel(SquarePos position) { return Concat(position, " Balloon"); }
std::string SwapLabel(SquarePos position) { return Concat(position, "BalloonSwap"); }

bool HoldsBalloon(const MyBoardItemSquareModel& square) {
  return square.HasDropItem() && CandyDropItemTypeExtensions::CheckBalloonAt(square.DropItem()->type);
}

bool IsFreeToSwap(SquarePos position) {
  return Board().ValidatePosition(position) && position.squareItemModel()->IsSwapableItem() &&
         !Board().IsLocked(position) && Gravity().CheckIsStable(position);
}

// Whether nothing falls to this square, leaves it or matches here; also where there is no square.
bool IsQuiet(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square || !square->IsPlayable()) return true;
  if (Board().IsLocked(position) || !square->IsStable()) return false;
  if (square->IsEmpty()) return !BoardChores::IsBusy();
  // What has just landed may still wait for its match.
  return !Matches().CheckLocalMatch(position);
}

int ItemAt(SquarePos position) { return position.squareItemModel()->container->guid; }

bool CanRise(SquarePos from) {
  const SquarePos to = from + SquarePos::Up;
  const BreakableRopeManager* const ropes = BreakableRopeManager::Instance;
  if (ropes && ropes->IsBreakableRopeBlockingBetween(from, to)) return false;
  return IsFreeToSwap(from) && IsFreeToSwap(to) && to.squareItemModel()->IsPlayable() &&
         Containers().IsContainerAt(from) && !HoldsBalloon(*to.squareItemModel());
}

// One that an obstacle holds, or that something else is busy with, stays.
bool IsAboutToBeLost(const MyBoardItemSquareModel& square) {
  const MyBoardItemSquareModel& above = *(square.pos + SquarePos::Up).squareItemModel();
  if (!above.IsEmpty() || above.IsSwapableItem()) return false;
  return HoldsBalloon(square) && !square.HasObstacleItem() && !Board().IsLocked(square.pos);
}

bool CanBecomeBalloon(const MyBoardItemSquareModel& square) {
  if (!square.HasDropItem() || square.HasObstacleItem()) return false;
  const DropItemType type = square.DropItem()->type;
  const Match3LimitsDataManager* const limits = Match3LimitsDataManager::Instance;
  if (limits && !(limits->CheckBoardLimit(type) && limits->CheckLevelLimit(type))) return false;
  return CandyDropItemTypeExtensions::CheckColorAt(type) && square.IsSwapableItem() && square.CanMoveItem() &&
         Board().ValidatePosition(square.pos) && !Board().IsLocked(square.pos);
}

}  // namespace

void BalloonManager::PopBalllon::PopBalloon(MyBoardItemSquareModel& Item) {
  const SquarePos position = Item.pos;
  Board().LockSquare(position, BalloonLabel(position), Instance);
  if (DropCandyItemController* const balloon = Containers().GetDropController(position)) {
    balloon->PrepareAnimation();
    balloon->PlayAnimation(Random::Range(0, 2) == 1 ? "BalloonDeflate2" : "BalloonDeflate");
  }
  const int container = Containers().RemoveContainerAt(Item);
  Tween::Sequence(Instance)
      .Interval(kLockedAfterPop)
      .Call([position] {
        Board().UnlockSquare(position, BalloonLabel(position));
        BoardChores::Refill({position});
      })
      .Interval(kDeflateSeconds)
      .Call([container] { Containers().DestroyContainerOf(container); });
}

bool BalloonManager::IsTargetCompleted() { return BoardChores::IsGoalMet(Match3TargetItemEnum::Balloon); }

std::vector<SquarePos> BalloonManager::GetBalloonsToSwap() {
  std::vector<SquarePos> balloons;
  for (const MyBoardItemSquareModel& square : Board()) {
    if (HoldsBalloon(square)) balloons.push_back(square.pos);
  }
  return balloons;
}

void BalloonManager::Init(const CandyLevelModelData& levelModel) {
  for (const MyBoardItemSquareModel& square : levelModel.squaresModel) {
    if (square.isBalloonSpawnPoint) _balloonSpawnPositions.push_back(square.pos);
  }
}

void BalloonManager::Clear() {
  StopAll();
  _balloonSpawnPositions.clear();
  owedRises.clear();
  owedBalloons.clear();
  IsCurrentBalloonLevel.reset();
}

void BalloonManager::RegisterMove() {
  if (!IsCurrentLevelBalloonLevel() || IsTargetCompleted()) return;
  for (const SquarePos balloon : GetBalloonsToSwap()) ++owedRises[ItemAt(balloon)];
  for (const SquarePos position : _balloonSpawnPositions) ++owedBalloons[position];
  if (!settling.IsRunning()) settling = Run(StartSwapAction());
}

bool BalloonManager::IsCurrentLevelBalloonLevel() {
  if (!IsCurrentBalloonLevel) IsCurrentBalloonLevel = BoardChores::HasGoal(Match3TargetItemEnum::Balloon);
  return *IsCurrentBalloonLevel;
}

void BalloonManager::Swap(SquarePos basePos, Callback<Step> OnComplete) {
  if (CanRise(basePos)) {
    const SquarePos target = basePos + SquarePos::Up;
    if (const auto hints = GameplayCandyHintsManager::Instance) hints->Reset();
    for (const SquarePos square : {basePos, target}) Board().LockSquare(square, SwapLabel(square), this);
    Containers().Swap(basePos, target, {this, [this, basePos, OnComplete] { OnRisen(basePos, OnComplete); }});
  }
  OnComplete({false, basePos});
}

void BalloonManager::Spawn() {
  for (auto& [position, owed] : owedBalloons) {
    if (IsTargetCompleted()) return;
    const MyBoardItemSquareModel& square = *position.squareItemModel();
    // The balloon that lies there rises first.
    const bool isTaken = HoldsBalloon(square) && owedRises[ItemAt(position)] >= owed;
    if (owed == 0 || isTaken || !Board().ValidatePosition(position) || !IsQuiet(position)) continue;
    --owed;
    if (!CanBecomeBalloon(square)) continue;
    TrySpawn(position);
    // It rises for the moves that were made meanwhile.
    if (HoldsBalloon(square)) owedRises[ItemAt(position)] = owed;
  }
}

void BalloonManager::TrySpawn(SquarePos Pos) {
  MyBoardItemSquareModel& square = *Pos.squareItemModel();
  Lock lock = Board().HoldSquare(Pos, BalloonLabel(Pos), this);
  const DropItemType balloon = CandyDropItemTypeExtensions::ColorToBalloon(square.DropItem()->type);
  Containers().DestroyContainerOf(Containers().RemoveContainerAt(square));
  DropCandyItemManager::Instance->CreateDropCandy(Pos, balloon, true);
  Containers().GetContainerController(Pos)->AnimateItemSpawn(false, false);
  lock.Release();
  Matches().CheckLocalMatch(Pos);
}

Routine BalloonManager::StartSwapAction() {
  // The move may be counted before its first animation has begun.
  co_await NextFrame();
  const auto isSettled = [this] {
    // In this order a new balloon finds the one of the move before right above it, as it would on a board at rest.
    Spawn();
    SwapNow();
    return !BoardChores::IsBusy();
  };
  co_await Until(isSettled);
  owedRises.clear();
  owedBalloons.clear();
}

void BalloonManager::SwapNow() {
  for (const SquarePos position : GetBalloonsToSwap()) {
    if (IsTargetCompleted()) return;
    // The one before may just have made a match.
    if (!HoldsBalloon(*position.squareItemModel())) continue;
    int& owed = owedRises[ItemAt(position)];
    if (owed == 0 || !IsQuiet(position) || !IsQuiet(position + SquarePos::Up)) continue;
    --owed;
    Swap(position, {this, [position](Step step) { OnStepDone(position, step.second); }});
  }
}

// Also for a balloon that was blown up on its way.
void BalloonManager::OnRisen(SquarePos basePos, Callback<Step> OnComplete) {
  const SquarePos target = basePos + SquarePos::Up;
  if (DropCandyItemController* const balloon = Containers().GetDropController(target))
    balloon->PlayAnimation("GoUpside");
  // The board stays busy, so that what the risen balloon sets off still belongs to the move.
  const auto key = std::make_shared<Lock>(BoardAnimationTrackMaster::Instance->Hold(SwapLabel(target), this));
  const auto letGo = [basePos, target, OnComplete, key] {
    for (const SquarePos square : {basePos, target}) Board().UnlockSquare(square, SwapLabel(square));
    OnComplete({true, target});
    for (const SquarePos square : {basePos, target}) Gravity().FindExitPoint(square);
    BoardChores::Refill({basePos, target});
    key->Release();
  };
  Tween::After(this, kLockedAfterRise, letGo).SetScaled();
}

void BalloonManager::OnStepDone(SquarePos basePos, SquarePos position) {
  if (IsTargetCompleted()) return;
  MyBoardItemSquareModel& square = *position.squareItemModel();
  if (IsAboutToBeLost(square)) PopBalllon::PopBalloon(square);
  for (const SquarePos changed : {basePos, position}) {
    if (!Board().IsLocked(changed)) Matches().CheckLocalMatch(changed);
  }
}
