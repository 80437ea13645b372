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

// Returns true if nothing falls or matches on this square, or if there is no playable square. If a match is still due
// here, makes it now.
bool IsQuiet(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square || !square->IsPlayable()) return true;
  if (Board().IsLocked(position) || !square->IsStable()) return false;
  if (square->IsEmpty()) return !BoardChores::IsBusy();
  // A piece that has just landed may still form a match. CheckLocalMatch then removes it.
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

// True for a balloon that cannot rise any further, because there is no playable square above it. But a balloon under an
// obstacle or on a locked square stays.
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
        BoardChores::RunGravity({position});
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
    // A balloon that already lies here must rise first.
    const bool isTaken = HoldsBalloon(square) && owedRises[ItemAt(position)] >= owed;
    if (owed == 0 || isTaken || !Board().ValidatePosition(position) || !IsQuiet(position)) continue;
    --owed;
    if (!CanBecomeBalloon(square)) continue;
    TrySpawn(position);
    // The new balloon must also rise for the moves that were made in the meantime.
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
  // Wait a frame, since the move may be counted before its first animation has begun. Otherwise the board would seem to
  // be idle.
  co_await NextFrame();
  const auto isSettled = [this] {
    // Create new balloons before the others rise. So a new one finds the balloon of the last move directly above it,
    // just as if the player had waited between the moves.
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
    // The balloon may be gone, because the one before it has just made a match.
    if (!HoldsBalloon(*position.squareItemModel())) continue;
    int& owed = owedRises[ItemAt(position)];
    if (owed == 0 || !IsQuiet(position) || !IsQuiet(position + SquarePos::Up)) continue;
    --owed;
    Swap(position, {this, [position](Step step) { OnStepDone(position, step.second); }});
  }
}

// Called when a balloon has risen, even if it was destroyed on the way.
void BalloonManager::OnRisen(SquarePos basePos, Callback<Step> OnComplete) {
  const SquarePos target = basePos + SquarePos::Up;
  if (DropCandyItemController* const balloon = Containers().GetDropController(target))
    balloon->PlayAnimation("GoUpside");
  // Keep the board busy until the squares are unlocked. So a match that the balloon makes now still belongs to the same
  // move.
  const auto key = std::make_shared<Lock>(BoardAnimationTrackMaster::Instance->Hold(SwapLabel(target), this));
  const auto letGo = [basePos, target, OnComplete, key] {
    for (const SquarePos square : {basePos, target}) Board().UnlockSquare(square, SwapLabel(square));
    OnComplete({true, target});
    for (const SquarePos square : {basePos, target}) Gravity().FindExitPoint(square);
    BoardChores::RunGravity({basePos, target});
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
