#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Fault.h"
#include "engine/objects/Lock.h"
#include "engine/objects/Strings.h"
#include "game/board/core/data/SquareGroupBlockData.h"
#include "game/board/core/kinds/BoardStateEnum.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class BreakableRopeItemModel;
class CandyLevelNameView;
class ChocoKulfiItem;
class RopeItemModel;
class SquareGroupBlockModel;
struct Match3BoardItemsLimitData;
struct Sprite;

// Interfaces to managers of the level scene, for code that can't include the managers' headers:
//   - The code in this folder and in `areas` calls managers that are built on top of it.
//   - The board calls managers in `game/level`.
//   - Windows in `game/level` tell the running level to go on or to end.
// Each manager derives from its interface, and `kManager` is the manager's class name. Code that can include the
// manager's header calls the manager directly.

// Returns the manager with this role, or null if the scene doesn't have it. Reports a fault if the manager doesn't
// derive from the role.
template <class Role>
Role* FindRole() {
  BoardManagerBase* const manager = BoardManagerBase::Find(Role::kManager);
  Role* const role = dynamic_cast<Role*>(manager);
  if (manager && !role) Fault::Report(Concat(Role::kManager, " must derive from ", TypeName<Role>()));
  return role;
}

struct BoardRole {
  virtual ~BoardRole() = default;
};

struct I_LevelGoals : BoardRole {
  static constexpr std::string_view kManager = "Match3MyTargetItemManager";
  virtual void CreateTargetItemModel(Match3TargetItemEnum type, int goal) = 0;
  virtual void RegisterCandyCollectorTargetItem(Match3TargetItemEnum type,
                                                std::shared_ptr<SquareGroupBlockModel> block) = 0;
  // LevelNameView shows the level's number. DropTweenContainer is the parent of pieces that fly to the goals. Both may
  // be null.
  virtual CandyLevelNameView* LevelNameView() const = 0;
  virtual GameObject* DropTweenContainer() const = 0;
};

struct I_LevelLimits : BoardRole {
  static constexpr std::string_view kManager = "Match3LimitsDataManager";
  virtual void CreateLimitModel(int moveLimit, const Match3BoardItemsLimitData& limitData) = 0;
  virtual int MovesLeft() const = 0;
  // For developers. Updates the move counter at once.
  virtual void SetMovesLeft(int moves) = 0;
};

struct I_PlayState : BoardRole {
  static constexpr std::string_view kManager = "Match3GameplayStateManager";
  virtual BoardStateEnum BoardState() const = 0;
  // Locks the player's input until the returned lock is released. UnlockUserInterActions releases all locks with this
  // reason. Input stays locked while there is any other lock.
  virtual Lock HoldInput(std::string_view reason, Owner owner) = 0;
  virtual void UnlockUserInterActions(std::string_view reason) = 0;
  virtual void CompleteLevel() = 0;
  virtual void FailLevel() = 0;
  virtual void ContinueLevel() = 0;
  virtual void LeaveLevel() = 0;
  virtual void SkipEnding() = 0;

  void LockUserInterActionActions(std::string_view reason, Owner owner) { HoldInput(reason, owner).Keep(); }
  bool IsUserInterActionLocked() const { return BoardState() != BoardStateEnum::Unlocked; }
  bool IsComplete() const { return BoardState() == BoardStateEnum::Complete; }
  // Whether the level was won, lost or left. A lost level can still go on if the player gets more moves.
  bool HasEnded() const { return IsComplete() || BoardState() == BoardStateEnum::Fail; }
};

inline Ref<I_PlayState> PlayState() { return FindRole<I_PlayState>(); }

// The tutorial of the running level. Its current step decides what the player may do, and is told what the player does.
struct I_BoardTutorial : BoardRole {
  static constexpr std::string_view kManager = "Match3TutorialController";
  virtual bool HasTutorial() const = 0;
  virtual bool IsSwapActionAllowed(SquarePos positionA, SquarePos positionB) const = 0;
  virtual bool IsClickActionAllowed(SquarePos position) const = 0;
  virtual bool IsDoubleClickActionAllowed(SquarePos position) const = 0;
  virtual bool IsBoosterSelectionAllowed() const = 0;
  virtual void RaiseBoardSwapAction() = 0;
  virtual void RaiseBoardClickAction() = 0;
  virtual void RaiseBoardDoubleClickAction() = 0;
  virtual void RaiseHammerSelectionAction() = 0;
  virtual void RaiseMultiColorBoosterHammerSelectionAction() = 0;
  virtual void RaiseCrossSelectionAction() = 0;
  virtual void RaiseBombSelectionAction() = 0;
};

struct I_BoardDebug : BoardRole {
  static constexpr std::string_view kManager = "Match3CandyDebugManager";
  // Whether a tap on the board does something for developers instead of making a move.
  virtual bool IsActionModeOn() const = 0;
  virtual const std::vector<std::shared_ptr<const Sprite>>& GetSelectedDropViewSprites() const = 0;
  virtual const std::vector<std::shared_ptr<const Sprite>>& GetSelectedDropViewGlows() const = 0;
};

struct I_Hints : BoardRole {
  static constexpr std::string_view kManager = "GameplayCandyHintsManager";
  virtual void ActivateHints() = 0;
  virtual void DeActivateHints() = 0;
};

struct I_UserControls : BoardRole {
  static constexpr std::string_view kManager = "Match3UserControls";
  virtual void TerminateSelection() = 0;
};

struct I_DropMaker : BoardRole {
  static constexpr std::string_view kManager = "DropCandyItemManager";
  virtual void CreateDropCandyModel(MyBoardItemSquareModel& square, DropItemType type, bool isStable) = 0;
};

struct I_PieceViews : BoardRole {
  static constexpr std::string_view kManager = "DropCandyItemContainerController";
  virtual bool IsLadyBugOn(const MyBoardItemSquareModel& square) const = 0;
};

struct I_ObstacleMaker : BoardRole {
  static constexpr std::string_view kManager = "BoardCandyObstacleItemHandler";
  virtual void CreateObstacleItemModel(MyBoardItemSquareModel& square, ObstacleItemType type) = 0;
};

struct I_BackCarpet : BoardRole {
  static constexpr std::string_view kManager = "BackCarpetClothManager";
  virtual void CreateBackCarpetModel(MyBoardItemSquareModel& square, ObstacleItemType type) = 0;
};

struct I_ChickenEggs : BoardRole {
  static constexpr std::string_view kManager = "ChickenEggFlyManager";
  virtual void AddGeneratedChickenFlyToList(SquarePos position, MyBoardItemSquareModel& square) = 0;
};

struct I_FloorIce : BoardRole {
  static constexpr std::string_view kManager = "MyChocoKulfiManager";
  virtual void CreateIceObstacleModel(MyBoardItemSquareModel& square, ObstacleItemType type) = 0;
  virtual std::shared_ptr<ChocoKulfiItem> CreateChocoKulfiItem(SquarePos position, ChocoKulfiEnum type) = 0;
};

struct I_Ropes : BoardRole {
  static constexpr std::string_view kManager = "MyRopeManager";
  virtual std::shared_ptr<RopeItemModel> CreateRopeModel(SquarePos position, ObstacleItemType type) = 0;
  virtual void InjectRopeChecker() = 0;
};

struct I_BreakableRopes : BoardRole {
  static constexpr std::string_view kManager = "BreakableRopeManager";
  virtual std::shared_ptr<BreakableRopeItemModel> CreateBreakableRopeModel(SquarePos position,
                                                                           ObstacleItemType type) = 0;
  virtual void InjectBreakableRopeChecker() = 0;
  virtual void TriggerAllBreakableRopes() = 0;
};

struct I_Conveyors : BoardRole {
  static constexpr std::string_view kManager = "TransporterObstacleManager";
  virtual void CreateTransporterObstacleModel(MyBoardItemSquareModel& square, ObstacleItemType type) = 0;
  virtual void CreateTransporterObstaclePortalModel(SquarePos position, int index) = 0;
  virtual bool IsAnyTransporterObstacleMoveIsWaiting() const = 0;
};

// Whether the conveyor belts haven't yet made their step for an earlier move.
inline bool AreBeltsWaiting() {
  const I_Conveyors* const belts = FindRole<I_Conveyors>();
  return belts && belts->IsAnyTransporterObstacleMoveIsWaiting();
}

struct I_BlockMaker : BoardRole {
  static constexpr std::string_view kManager = "SquareGroupBlockManager";
  // These return null if the block can't be built.
  virtual std::shared_ptr<SquareGroupBlockModel> CreateSquareGroupBlockModel(const SquareGroupBlockData& data) = 0;
  virtual std::shared_ptr<SquareGroupBlockModel> CreateChocolateBoxBlockModel(const ChocolateBlockItemData& data) = 0;
  virtual std::shared_ptr<SquareGroupBlockModel> CreateChocoKulfiBlockModel(const ChocoKulfiBucketData& data) = 0;
  virtual std::shared_ptr<SquareGroupBlockModel> CreateJellyBucketBlockModel(const IceFreezerBlockData& data) = 0;
  virtual std::shared_ptr<SquareGroupBlockModel> CreateCandyCollectorBlockModel(
      const CandyCollectorBlockData& data) = 0;
  virtual std::shared_ptr<SquareGroupBlockModel> CreateWoodCutterBlockModel(const WoodCutterBlockData& data) = 0;
  virtual std::shared_ptr<SquareGroupBlockModel> CreateBlueCartoonBlockModel(const BlueCartoonBlockData& data) = 0;
  virtual std::shared_ptr<SquareGroupBlockModel> CreatePillerBalloonBlockModel(const PillerBalloonBlockData& data) = 0;
};

struct I_Boosters : BoardRole {
  static constexpr std::string_view kManager = "MyMatch3BoosterManager";
  // Call this when a tile of the active area is pressed. Uses the tool that the player has picked up, such as the
  // hammer, on this square. If the tool has no use there, only shows a sign that says so. Does nothing while input is
  // locked, if the tutorial doesn't allow the tap, or if enough pieces are already flying to the goals to win the
  // level.
  virtual void UseArmedBoosterOn(SquarePos position) = 0;
  virtual bool IsAnyToolArmed() const = 0;
  virtual int GetBoosterActivationMoveNumber() const = 0;
  virtual Routine WaitAndActivateBoosters() = 0;
};

struct I_LevelCutOut : BoardRole {
  static constexpr std::string_view kManager = "LevelCutOutMask";
  virtual void TurnOnOffMaskCanvas(bool on) = 0;
  virtual void ApplyMask(int areaIndex) = 0;
  virtual void ApplyByCalculation() = 0;
};
