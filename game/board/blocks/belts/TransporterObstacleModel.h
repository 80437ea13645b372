#pragma once

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class TransporterObstacleManager;

// One square of a belt. Segments and portals belong to the manager and end together, so they may point at each other.
struct TransporterObstacleModel {
  SquarePos Direction() const;
  SquarePos DirectionPosition() const { return position + Direction(); }
  SquarePos OppositePosition() const { return position - Direction(); }

  // Finds the segment that this one feeds. The portals must be paired.
  void InitLink(TransporterObstacleManager& belts);
  // Straight ahead, else to a side; none at a dead end.
  TransporterObstacleModel* GetLookUpPositions(TransporterObstacleManager& belts) const;

  ObstacleItemType type = ObstacleItemType::TransporterObstacleUp;
  TransporterObstacleModel* previous = nullptr;
  TransporterObstacleModel* next = nullptr;
  SquarePos position{};
  // The segment is joined to another one through a pair of portals: it runs into one, or comes out of one.
  bool linkedWithTransporter = false;
  bool isTransporterEnter = false;
  bool isTransporterOut = false;
};

// Stands where a belt meets a hole in the board. Two of one index are a pair.
struct TransporterObstaclePortalModel {
  int index = 0;
  SquarePos position{};
  TransporterObstaclePortalModel* linkedTransporterObstaclePortal = nullptr;
};
