#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/moves/Match3LimitItemModel.h"

class Match3LimiViewMove;
class Match3SoundController;

// The move counter. It also counts the pieces and obstacles of each kind, and knows how many there may be.
class Match3LimitsDataManager final : public BoardManager<Match3LimitsDataManager>, public I_LevelLimits {
 public:
  static void Describe(Description<Match3LimitsDataManager>& type);

  void CreateLimitModel(int moveLimit, const Match3BoardItemsLimitData& limitData) override;
  void InitLevel(CandyLevelModelData& level) override;
  // Spends a life and the boosters that were chosen for the level, and counts the try.
  void LifeUsedForLevelPlay();

  bool CanMoveItem() const { return currentMoveUseLimit > 0; }
  // Reserves the move of a swap that has begun. The swap is counted only when it ends. Without the reservation, a
  // second swap could spend the same move.
  Lock ReserveMove(Owner owner) { return reservedMoves.Take("Swap", owner); }
  bool HasUnreservedMove() const { return currentMoveUseLimit > reservedMoves.TakeCount(); }
  // Counts a move and tells the other managers about it (RegisterMove). After the last move, checks whether the level
  // is won or lost.
  void TriggerMove();
  // Waits until the board is at rest. Then wins or loses the level, unless the player has got more moves in the
  // meantime.
  Routine WaitForFail();
  void TestCheck();
  // Call this when a tool is used. AnyMoveUsed then returns true, as it does after a move.
  void MakeFirstMoveActions() { firstMoveMade = true; }
  bool AnyMoveUsed() const { return firstMoveMade; }

  // Adds moves, and switches the sign "few moves left" off. The moves count at once, but input stays locked until their
  // icons have flown to the counter. With CanShowDevideAnimation up to three icons fly, otherwise one.
  void AddMove(int count, bool CanShowDevideAnimation);
  // Like AddMove, but leaves the sign "few moves left" as it is. Calls `completeAction` when the icons have arrived.
  void AddMoveWithAction(int count, Callback<> completeAction, bool CanShowDevideAnimation);

  int GetRemainingMoves() const { return currentMoveUseLimit; }
  int GetMadeMoves() const { return madeMoves; }
  int GetAddedMoves() const { return AddedMove; }
  int GetInitialMoves() const { return initialMoveUseLimit; }
  void SetMoveLimit(int moves) { currentMoveUseLimit = moves; }
  int MovesLeft() const override { return currentMoveUseLimit; }
  void SetMovesLeft(int moves) override;
  void SetMovesLeftAndLevelCompleted(int moves) { MovesLeftAndLevelCompleted = moves; }
  int GetMovesRemainingAfterLevelCompleted() const { return MovesLeftAndLevelCompleted; }

  // These functions keep the counts of pieces and obstacles up to date. An item that is made above a spawn square or a
  // portal's exit counts for the area into which it falls. A removed item is always taken from the active area's count.
  void AddToCounter(const MyBoardItemSquareModel& square, DropItemType type);
  void AddToCounter(const MyBoardItemSquareModel& square, ObstacleItemType type);
  void DeleteFromCounter(DropItemType type);
  void DeleteFromCounter(ObstacleItemType type);
  void DeleteFromLevelCounter(DropItemType type) { limitModel.drops.RemoveFromLevel(type); }
  void DeleteFromLevelCounter(ObstacleItemType type);
  int GetBoardCount(DropItemType type) const { return limitModel.drops.OnBoard(type); }
  int GetBoardCount(ObstacleItemType type) const;
  int GetLevelCount(DropItemType type) const { return limitModel.drops.InLevel(type); }
  int GetLevelCount(ObstacleItemType type) const;
  // These four return true if one more item of this kind may be made.
  bool CheckBoardLimit(DropItemType type) const { return limitModel.drops.FitsBoard(type); }
  bool CheckBoardLimit(ObstacleItemType type) const;
  bool CheckLevelLimit(DropItemType type) const { return limitModel.drops.FitsLevel(type); }
  bool CheckLevelLimit(ObstacleItemType type) const;
  // These two return a limited kind that a spawner must make now instead of its own choice. Mostly they return None.
  DropItemType GetImmediateDropType() const { return limitModel.drops.DrawImmediate(); }
  ObstacleItemType GetImmediateObstacleType() const { return limitModel.obstacles.DrawImmediate(); }
  std::vector<DropItemType> GetAllLimitDropType() const { return limitModel.drops.LimitedKinds(); }
  std::vector<ObstacleItemType> GetAllLimitObstacleItemType() const { return limitModel.obstacles.LimitedKinds(); }

  // True if the active area holds nothing more that a goal needs.
  bool CheckBoardAreaLimits() const;
  // These three return true if the active area holds a kind from `first` to `last`. The first two also need an open
  // `goal`, the third a level without goals.
  bool CheckObstacleTargetItemBoardArea(Match3TargetItemEnum goal, ObstacleItemType first, ObstacleItemType last) const;
  bool CheckDropTargetItemBoardArea(Match3TargetItemEnum goal, DropItemType first, DropItemType last) const;
  bool CheckNonTargetItemBoardArea(ObstacleItemType first, ObstacleItemType last) const;

  Ref<Match3LimiViewMove> moveItemLimitView;
  Ref<Match3SoundController> gameplayAudioComponentObject;

 private:
  void OnMovesArrived();

  int MovesLeftAndLevelCompleted = 0;
  int currentMoveUseLimit = 0;
  int initialMoveUseLimit = 0;
  int AddedMove = 0;
  int madeMoves = 0;
  Match3LimitItemModel limitModel;
  bool firstMoveMade = false;
  LockSet reservedMoves{"moves under way", LockSet::Counted};
  Running failWait;
};
