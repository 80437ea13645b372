#pragma once

#include <map>
#include <memory>
#include <span>
#include <vector>

#include "engine/time/Routine.h"
#include "game/board/blocks/belts/TransporterObstacleModel.h"
#include "game/board/core/level/BoardRoles.h"

class MyCandyPortalController;
class Template;
class TransporterObstacleArrowsController;
class TransporterObstacleBordersView;
class Tween;

// Moves the conveyor belts. After each move of the player, as soon as all pieces lie still, every belt carries its
// pieces on by one square. Until this step has ended, the player cannot make another move.
// A belt must be a closed loop, directly or through pairs of portals. Any other belt is drawn, but never moves. If a
// belt carries a letter box, no belt of the level moves.
class TransporterObstacleManager final : public BoardManager<TransporterObstacleManager>, public I_Conveyors {
 public:
  static void Describe(Description<TransporterObstacleManager>& type);

  void CreateTransporterObstacleModel(MyBoardItemSquareModel& square, ObstacleItemType obstacleType) override;
  void CreateTransporterObstaclePortalModel(SquarePos position, int index) override;
  void Init(CandyLevelModelData& levelModel);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  void RegisterMove() override;
  void Clear() override;
  std::string StatusOf(const SquarePos& square) const override;

  bool IsAnyTransporterObstacleMoveIsWaiting() const override { return isWaiting || pendingMoveCount > 0; }
  bool HasTransporterObstacle(SquarePos position) const { return transporterObstacles.contains(position); }
  // These three return null if the square has no belt or no portal, or an empty span if no portal has this index. The
  // pointers stay valid until Clear.
  TransporterObstacleModel* GetTransporterObstacleModel(SquarePos position);
  TransporterObstaclePortalModel* GetTransporterObstaclePortalModel(SquarePos position);
  std::span<TransporterObstaclePortalModel* const> GetTransporterObstaclePortalModels(int index) const;

  std::shared_ptr<const Template> portalTemplate;
  Ref<TransporterObstacleBordersView> TransporterObstacleBordersController;
  Ref<::TransporterObstacleArrowsController> TransporterObstacleArrowsController;
  bool isAllowedToMove = true;
  bool disableInputDuringMove = true;
  // If true, a move that the player makes while the belts still have to move causes no further step.
  bool onlyAllowOneMoveAtTime = true;
  float transporterObstacleMoveDuration = 0.33f;
  // How long a piece takes to pass a pair of portals, in seconds. The first half leads into one portal, the second half
  // out of the other.
  float transporterObstaclePortalMoveDuration = 0.32f;
  float transporterObstaclePortalScaleDuration = 0.16f;
  float transporterObstaclePortalScaleAmount = 0.4f;

 private:
  struct Belt {
    // The segments of a closed belt are in the order in which the belt runs.
    std::vector<TransporterObstacleModel*> segments;
    bool isClosed = false;
  };

  static Belt BeltOf(TransporterObstacleModel& first);
  static bool CanMove(const Belt& belt);
  static void ShiftContents(const Belt& belt);

  void PairPortals();
  void FormBelts();
  void CreatePortalObject(const TransporterObstacleModel& segment);
  MyCandyPortalController* PortalObjectAt(SquarePos position) const;

  Routine _WaitForFallThenMove();
  Routine Step();
  void MoveAllGroups();
  void MoveTransporterObstacleGroup(int group, Callback<> onComplete);
  void Carry(const TransporterObstacleModel& segment, const Tween& step) const;

  std::map<SquarePos, TransporterObstacleModel> transporterObstacles;
  // All segments, in the order of the level file.
  std::vector<TransporterObstacleModel*> recordedSegments;
  std::vector<Belt> transporterObstacleGroups;
  std::map<SquarePos, TransporterObstaclePortalModel> transporterObstaclePortals;
  std::map<int, std::vector<TransporterObstaclePortalModel*>> transporterObstaclePortalsByIndex;
  std::map<SquarePos, Ref<MyCandyPortalController>> transporterObstaclePortalControllers;
  bool isWaiting = false;
  int pendingMoveCount = 0;
  int runningTransporterGroups = 0;
  Lock gravityLock;
};
