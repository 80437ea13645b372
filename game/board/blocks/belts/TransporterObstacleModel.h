#pragma once

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class TransporterObstacleManager;

// A segment: one square of a belt. The manager owns all segments and portals and deletes them together, so they may
// point to each other.
struct TransporterObstacleModel {
  SquarePos Direction() const;
  SquarePos DirectionPosition() const { return position + Direction(); }
  SquarePos OppositePosition() const { return position - Direction(); }

  // Sets `next`, the segment to which this one passes its pieces, and the `previous` of that segment. Call this after
  // the portals have been paired.
  void InitLink(TransporterObstacleManager& belts);
  // Returns the segment straight ahead. If there is none, returns one to the left or right, or null at a dead end.
  TransporterObstacleModel* GetLookUpPositions(TransporterObstacleManager& belts) const;

  ObstacleItemType type = ObstacleItemType::TransporterObstacleUp;
  TransporterObstacleModel* previous = nullptr;
  TransporterObstacleModel* next = nullptr;
  SquarePos position{};
  // True if a pair of portals connects this segment with the next or the previous one.
  bool linkedWithTransporter = false;
  bool isTransporterEnter = false;
  bool isTransporterOut = false;
};

// A portal where a belt runs into a hole in the board, or comes out of one. Two portals with the same index are a pair.
struct TransporterObstaclePortalModel {
  int index = 0;
  SquarePos position{};
  TransporterObstaclePortalModel* linkedTransporterObstaclePortal = nullptr;
};
