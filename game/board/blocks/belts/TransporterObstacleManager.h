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

// The conveyors. After each move, as soon as its pieces lie, every belt carries what stands on it one square on. Until
// then the board takes no moves, but a swipe right before the end counts.
// A belt must be a loop, directly or through pairs of portals; any other is drawn but never moves.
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
  // None, or empty, when there is no such thing. Good until Clear.
  TransporterObstacleModel* GetTransporterObstacleModel(SquarePos position);
  TransporterObstaclePortalModel* GetTransporterObstaclePortalModel(SquarePos position);
  std::span<TransporterObstaclePortalModel* const> GetTransporterObstaclePortalModels(int index) const;

  std::shared_ptr<const Template> portalTemplate;
  Ref<TransporterObstacleBordersView> TransporterObstacleBordersController;
  Ref<::TransporterObstacleArrowsController> TransporterObstacleArrowsController;
  bool isAllowedToMove = true;
  bool disableInputDuringMove = true;
  // A move that is made while a step is pending gets no step of its own.
  bool onlyAllowOneMoveAtTime = true;
  float transporterObstacleMoveDuration = 0.33f;
  // Half into the one portal, half out of the other.
  float transporterObstaclePortalMoveDuration = 0.32f;
  float transporterObstaclePortalScaleDuration = 0.16f;
  float transporterObstaclePortalScaleAmount = 0.4f;

 private:
  struct Belt {
    // The segments of a closed belt stand in the order in which it runs.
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
  // The segments in the order of the level file.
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
