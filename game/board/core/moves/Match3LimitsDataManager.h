#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/moves/Match3LimitItemModel.h"

class Match3LimiViewMove;
class Match3SoundController;

// The move counter, and how many items of each kind there are and may be.
class Match3LimitsDataManager final : public BoardManager<Match3LimitsDataManager>, public I_LevelLimits {
 public:
  static void Describe(Description<Match3LimitsDataManager>& type);

  void CreateLimitModel(int moveLimit, const Match3BoardItemsLimitData& limitData) override;
  void InitLevel(CandyLevelModelData& level) override;
  // Spends the life and the chosen boosters, and counts the try.
  void LifeUsedForLevelPlay();

  bool CanMoveItem() const { return currentMoveUseLimit > 0; }
  // A swap is counted when it ends. Until then it holds its move, so that a second gesture cannot spend it too.
  Lock ReserveMove(Owner owner) { return reservedMoves.Take("Swap", owner); }
  bool HasUnreservedMove() const { return currentMoveUseLimit > reservedMoves.TakeCount(); }
  // Counts a move and lets the board act on it. After the last one the level is judged.
  void TriggerMove();
  // Waits for a quiet board; then the level is won or lost, unless moves have come meanwhile.
  Routine WaitForFail();
  void TestCheck();
  // A tool counts as a first action too.
  void MakeFirstMoveActions() { firstMoveMade = true; }
  bool AnyMoveUsed() const { return firstMoveMade; }

  // The moves count at once; input is locked until they have flown to the counter. Divided, up to three things fly.
  void AddMove(int count, bool CanShowDevideAnimation);
  // Adds moves at the start of a level, where the warning of the last moves is still to come.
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

  // All layers of an obstacle share one count. What is made above a spawn square or a portal's exit belongs to the
  // area that it falls into; what leaves is taken from the active area.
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
  // Whether one more may be made.
  bool CheckBoardLimit(DropItemType type) const { return limitModel.drops.FitsBoard(type); }
  bool CheckBoardLimit(ObstacleItemType type) const;
  bool CheckLevelLimit(DropItemType type) const { return limitModel.drops.FitsLevel(type); }
  bool CheckLevelLimit(ObstacleItemType type) const;
  // What a spawner must release in place of its own choice; mostly None.
  DropItemType GetImmediateDropType() const { return limitModel.drops.DrawImmediate(); }
  ObstacleItemType GetImmediateObstacleType() const { return limitModel.obstacles.DrawImmediate(); }
  std::vector<DropItemType> GetAllLimitDropType() const { return limitModel.drops.LimitedKinds(); }
  std::vector<ObstacleItemType> GetAllLimitObstacleItemType() const { return limitModel.obstacles.LimitedKinds(); }

  // True when the active area holds nothing more that a goal needs.
  bool CheckBoardAreaLimits() const;
  // Whether it holds one of the kinds from `first` to `last`: for an open goal, or on a level without goals.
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
