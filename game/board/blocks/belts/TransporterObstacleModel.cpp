/*
 * Links the segments of a belt to each other. InitLink finds the segment that receives this one's
 * pieces and writes both ends of the link. It reads the paired portals and the playable squares of
 * the board, so both must be ready first.
 */
#include "game/board/blocks/belts/TransporterObstacleModel.h"

#include "game/board/blocks/belts/TransporterObstacleManager.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"

namespace {

bool IsHole(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return !square || !square->IsPlayable();
}

TransporterObstacleModel* SegmentAt(TransporterObstacleManager& belts, SquarePos position) {
  return IsHole(position) ? nullptr : belts.GetTransporterObstacleModel(position);
}

}  // namespace

SquarePos TransporterObstacleModel::Direction() const {
  switch (type) {
    case ObstacleItemType::TransporterObstacleRight: return SquarePos::Right;
    case ObstacleItemType::TransporterObstacleDown: return SquarePos::Down;
    case ObstacleItemType::TransporterObstacleLeft: return SquarePos::Left;
    default: return SquarePos::Up;
  }
}

void TransporterObstacleModel::InitLink(TransporterObstacleManager& belts) {
  const TransporterObstaclePortalModel* const portal = belts.GetTransporterObstaclePortalModel(position);
  if (portal) {
    // A portal with a hole ahead is an entrance, one with a hole behind it is an exit. A segment
    // at (3, 4) that runs right has (4, 4) ahead and (2, 4) behind.
    isTransporterEnter = IsHole(DirectionPosition());
    isTransporterOut = IsHole(OppositePosition());
    linkedWithTransporter |= isTransporterEnter || isTransporterOut;
  }
  if (!isTransporterEnter) {
    next = GetLookUpPositions(belts);
  } else if (const TransporterObstaclePortalModel* const other = portal->linkedTransporterObstaclePortal) {
    next = belts.GetTransporterObstacleModel(other->position);
  }
  if (!next) return;
  next->previous = this;
  next->linkedWithTransporter |= isTransporterEnter;
}

TransporterObstacleModel* TransporterObstacleModel::GetLookUpPositions(TransporterObstacleManager& belts) const {
  if (TransporterObstacleModel* const ahead = SegmentAt(belts, DirectionPosition())) return ahead;
  for (const SquarePos step : SquarePos::FourNeighbours) {
    // The square behind is left out; otherwise the end of a belt could pass its pieces back to
    // where they came from.
    if (position + step == OppositePosition()) continue;
    if (TransporterObstacleModel* const beside = SegmentAt(belts, position + step)) return beside;
  }
  return nullptr;
}
