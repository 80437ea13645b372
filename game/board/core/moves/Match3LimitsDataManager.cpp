/*
 * Holds the moves of the level and the counts of its items, and judges the level when the moves
 * run out. CreateLimitModel must come before InitLevel, because the view that InitLevel starts
 * reads the move count. TriggerMove spends a move and at zero starts WaitForFail, which ends in a
 * win, a loss, or no verdict if there are moves again. The item counts live in KindLimits. Spawn
 * limits are checked against them, and AreaNeeds uses the area checks to find out what the active
 * area still holds.
 */
#include "game/board/core/moves/Match3LimitsDataManager.h"

#include "engine/audio/Audio.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/data/Match3BoardItemsLimitData.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/BoardUtilities.h"
#include "game/board/core/level/AllBoardManagers.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/AreaNeeds.h"
#include "game/board/core/moves/Match3LimiViewMove.h"
#include "game/board/core/sound/Match3SoundController.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/helpers/UtilsObjects.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/LivesPort.h"
#include "game/ports/RewardPort.h"

REGISTER(Match3LimitsDataManager);

using BoardCandyObstacleItemTypeExtension::GetBaseItemObstacleType;

namespace {

constexpr float kJudgementDelay = 0.15f;
constexpr int kBoostersUsedReason = 100013;
constexpr float kJumpSeconds = 0.7f;
constexpr float kJumpHeight = 0.8f;
constexpr float kJumpDelay = 0.5f;

// Returns the numbers on the icons that fly to the counter. If they are divided, they only suggest the sum: 5 moves fly
// as 1, 2 and 3.
std::vector<int> ShownAmounts(int count, bool divided) {
  if (!divided) return {count};
  std::vector<int> amounts;
  // A count of 1 gives one icon, 2 or 3 give two, and 4 or more give three. A count of 0 gives
  // none.
  for (const int least : {1, 2, 4}) {
    if (count >= least) amounts.push_back(int(amounts.size()) + 1);
  }
  return amounts;
}

int ActiveArea() { return MyBoardManager::Instance->activeBoardAreaIndex; }

int AreaOfNewItem(const MyBoardItemSquareModel& square) {
  const SquarePos below = square.pos + SquarePos::Down;
  // The square below or the spawner may be missing. That half of the test is then false, and the
  // item may count for the area of its own square.
  const MyBoardItemSquareModel* const lower = below.squareItemModel();
  const MyMatch3ItemSpawnController* const spawner = MyMatch3ItemSpawnController::Instance;
  const bool fallsIn = (lower && lower->isSpawnZone) || (spawner && spawner->IsMatch3PortalOutPoint(below));
  return (fallsIn ? below : square.pos).multiBoardIndex();
}

}  // namespace

void Match3LimitsDataManager::Describe(Description<Match3LimitsDataManager>& type) {
  type.Field("moveItemLimitView", &Match3LimitsDataManager::moveItemLimitView)
      .Field("gameplayAudioComponentObject", &Match3LimitsDataManager::gameplayAudioComponentObject)
      .Call("TestCheck", &Match3LimitsDataManager::TestCheck);
}

void Match3LimitsDataManager::CreateLimitModel(int moveLimit, const Match3BoardItemsLimitData& limitData) {
  // A wait left from the previous level would otherwise wake up and judge the new one.
  failWait.Stop();
  // A leftover reservation would make HasUnreservedMove count one move too few.
  reservedMoves.Clear();
  currentMoveUseLimit = initialMoveUseLimit = moveLimit;
  AddedMove = 0;
  limitModel = {};
  for (const DropCandyItemLimitData& limit : limitData.dropItemLimitsData) {
    limitModel.drops.AddLimit(limit.dropType, {limit.boardLimit, limit.levelLimit, limit.immediateProbability});
  }
  for (const BoardCandyObstacleItemLimitData& limit : limitData.obstacleItemLimitsData) {
    // Limits are stored under the base type, like the counts, or the two would never meet. If the
    // data limits two layers of one family, they are therefore the same kind, and the second entry
    // is refused.
    limitModel.obstacles.AddLimit(GetBaseItemObstacleType(limit.obstacleItemType),
                                  {limit.boardMaxLimit, limit.levelMaxLimit, limit.immediateProbabilityItem});
  }
}

void Match3LimitsDataManager::InitLevel(CandyLevelModelData& /*level*/) {
  firstMoveMade = false;
  madeMoves = 0;
  moveItemLimitView->StartLevel();
}

void Match3LimitsDataManager::LifeUsedForLevelPlay() {
  LivesPort::Get().SpendLifeOnLevel(MyCandyLevelMaster::Instance->currentLevelNo);
  if (MyMatch3BoosterManager::Instance) MyMatch3BoosterManager::Instance->UseBoosters(kBoostersUsedReason);
  LevelProgressPort::Get().CountTry();
}

void Match3LimitsDataManager::TriggerMove() {
  if (currentMoveUseLimit == initialMoveUseLimit) firstMoveMade = true;
  --currentMoveUseLimit;
  ++madeMoves;
  moveItemLimitView->UpdateMoveLimitView();
  // The verdict waits at least for kJudgementDelay, so RegisterMove below still reaches the other
  // managers before it.
  if (currentMoveUseLimit == 0) TestCheck();
  AllBoardManagers::RegisterMove();
}

void Match3LimitsDataManager::SetMovesLeft(int moves) {
  SetMoveLimit(moves);
  moveItemLimitView->UpdateMoveLimitView();
}

void Match3LimitsDataManager::TestCheck() {
  // Stopping the earlier wait leaves one routine at a time. Two of them could each end the level.
  failWait.Stop();
  failWait = Run(WaitForFail());
}

Routine Match3LimitsDataManager::WaitForFail() {
  // Don't judge the level too early. The last move may not have set anything in motion yet, the belts may still have to
  // move, or the next area may be about to appear.
  do {
    // The conditions are read again after the delay, so motion that starts within those 0.15
    // seconds leads to another round.
    co_await BoardRest::Wait();
    co_await Seconds(kJudgementDelay);
  } while (BoardRest::IsBusy() || AreBeltsWaiting() || MyBoardManager::Instance->IsBoardMoving());
  if (CanMoveItem()) co_return;
  Match3MyTargetItemManager& goals = *Match3MyTargetItemManager::Instance;
  // Progress that is still pending must reach the goals before they are checked. Otherwise a level
  // won by its last move could be judged as lost.
  goals.PushAllCommits();
  if (goals.AreAllTargetsItemComplete()) co_return PlayState()->CompleteLevel();
  PlayState()->FailLevel();
}

void Match3LimitsDataManager::AddMove(int count, bool CanShowDevideAnimation) {
  // This must be off before the icons arrive, because OnMovesArrived updates the view. After 3
  // moves are added to 0, the count is still within kFewMoves, but the sign is hidden.
  Match3LimiViewMove::ShowFiveMove = false;
  AddMoveWithAction(count, {}, CanShowDevideAnimation);
}

void Match3LimitsDataManager::AddMoveWithAction(int count, Callback<> completeAction, bool CanShowDevideAnimation) {
  // The name "Moves" must match the one in OnMovesArrived, or input would stay locked.
  PlayState()->LockUserInterActionActions("Moves", this);
  std::vector<RewardJump> jumps;
  const Vec2 start = Utils::ScreenRect().Center();
  for (const int amount : ShownAmounts(count, CanShowDevideAnimation)) {
    // The target is read before the count is raised. With 8 moves and 5 more, the icons fly to the
    // one-digit box that is still on screen. After the addition, GetDigitPoss would choose the
    // two-digit box, which is still hidden.
    jumps.push_back({start, moveItemLimitView->GetDigitPoss(), kJumpSeconds, kJumpHeight, JumpObjType::Move, amount});
  }
  // The moves count before their icons land, so a WaitForFail that is under way finds CanMoveItem
  // true and doesn't fail the level.
  currentMoveUseLimit += count;
  AddedMove += count;
  // The callback is copied, because the arrival comes after this call has returned. It runs last,
  // when input is unlocked and the counter shows the new number.
  const auto arrive = [this, completeAction] {
    OnMovesArrived();
    completeAction();
  };
  RewardPort::Get().JumpTogether(jumps, {this, arrive}, kJumpDelay);
}

void Match3LimitsDataManager::OnMovesArrived() {
  Audio::Play("level/moves-added");
  I_PlayState& state = *PlayState();
  if (!state.IsComplete()) gameplayAudioComponentObject->OnOutOfMovePurchase();
  state.UnlockUserInterActions("Moves");
  state.ContinueLevel();
  GameplayCandyHintsManager::Instance->Reset();
  // The new total appears only here, although it has counted since the icons set off.
  moveItemLimitView->UpdateMoveLimitView();
}

void Match3LimitsDataManager::AddToCounter(const MyBoardItemSquareModel& square, DropItemType type) {
  limitModel.drops.Add(type, AreaOfNewItem(square));
}

void Match3LimitsDataManager::AddToCounter(const MyBoardItemSquareModel& square, ObstacleItemType type) {
  limitModel.obstacles.Add(GetBaseItemObstacleType(type), AreaOfNewItem(square));
}

void Match3LimitsDataManager::DeleteFromCounter(DropItemType type) { limitModel.drops.Remove(type, ActiveArea()); }

void Match3LimitsDataManager::DeleteFromCounter(ObstacleItemType type) {
  limitModel.obstacles.Remove(GetBaseItemObstacleType(type), ActiveArea());
}

void Match3LimitsDataManager::DeleteFromLevelCounter(ObstacleItemType type) {
  limitModel.obstacles.RemoveFromLevel(GetBaseItemObstacleType(type));
}

int Match3LimitsDataManager::GetBoardCount(ObstacleItemType type) const {
  return limitModel.obstacles.OnBoard(GetBaseItemObstacleType(type));
}

int Match3LimitsDataManager::GetLevelCount(ObstacleItemType type) const {
  return limitModel.obstacles.InLevel(GetBaseItemObstacleType(type));
}

bool Match3LimitsDataManager::CheckBoardLimit(ObstacleItemType type) const {
  return limitModel.obstacles.FitsBoard(GetBaseItemObstacleType(type));
}

bool Match3LimitsDataManager::CheckLevelLimit(ObstacleItemType type) const {
  return limitModel.obstacles.FitsLevel(GetBaseItemObstacleType(type));
}

bool Match3LimitsDataManager::CheckBoardAreaLimits() const { return !AreaNeeds::IsAnythingLeft(*this); }

bool Match3LimitsDataManager::CheckObstacleTargetItemBoardArea(Match3TargetItemEnum goal, ObstacleItemType first,
                                                               ObstacleItemType last) const {
  // The range isn't converted to base types, unlike the types in the counting functions. It must
  // include the base type under which the obstacle is counted, or nothing is found.
  return Match3MyTargetItemManager::Instance->IsOpen(goal) && limitModel.obstacles.IsAnyIn(ActiveArea(), first, last);
}

bool Match3LimitsDataManager::CheckDropTargetItemBoardArea(Match3TargetItemEnum goal, DropItemType first,
                                                           DropItemType last) const {
  return Match3MyTargetItemManager::Instance->IsOpen(goal) && limitModel.drops.IsAnyIn(ActiveArea(), first, last);
}

bool Match3LimitsDataManager::CheckNonTargetItemBoardArea(ObstacleItemType first, ObstacleItemType last) const {
  // The area must also have had a piece counted in it. Until then the result is false, even if it
  // holds a matching obstacle.
  return !Match3MyTargetItemManager::Instance->isTargetItemExist && limitModel.drops.HasCountsIn(ActiveArea()) &&
         limitModel.obstacles.IsAnyIn(ActiveArea(), first, last);
}
