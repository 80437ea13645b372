/*
 * Keeps one band between each pair of neighbouring squares that both have a ribbon on top. The
 * controller passes calls on to the view, whose map holds the existing bands. UpdateBordersAt
 * compares this map with the obstacles on the board and creates or destroys only what differs.
 * Nothing here watches the board, so it must be called after the top obstacle of a square changes.
 */
#include "game/board/pieces/obstacles/ribbon/RibbonBorderController.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"

REGISTER(RibbonBorderView);
REGISTER(RibbonBorderController);

namespace {

bool IsRibbonOnTop(SquarePos position) {
  const ObstacleModelPtr top = BoardCandyObstacleItemHandler::GetPriorObstacleItem(position);
  return top && BoardCandyObstacleItemHandler::IsRibbon(top->type);
}

// Both orders of the squares give the same key, so a band is found from either side. The return
// type copies the squares, which matters because std::minmax returns references to the parameters,
// and these end with the call.
std::pair<SquarePos, SquarePos> LinkOf(SquarePos a, SquarePos b) { return std::minmax(a, b); }

}  // namespace

void RibbonBorderView::Describe(Description<RibbonBorderView>& type) {
  type.Field("borderTemplate", &RibbonBorderView::borderTemplate).Field("borderRoot", &RibbonBorderView::borderRoot);
}

void RibbonBorderView::UpdateBordersAt(SquarePos position) {
  for (const SquarePos side : SquarePos::FourNeighbours) UpdateBordersAt(position, position + side);
}

void RibbonBorderView::UpdateBordersAt(SquarePos primaryPosition, SquarePos secondaryPosition) {
  const auto link = LinkOf(primaryPosition, secondaryPosition);
  const auto found = borders.find(link);
  const bool isTied = found != borders.end();
  // Nothing to do if a band exists and is needed, or if neither is the case. Repeated calls
  // therefore create no second band.
  if (isTied == CheckPositions(primaryPosition, secondaryPosition)) return;
  if (isTied) {
    found->second->Destroy();
    borders.erase(found);
    return;
  }
  const MyBoardManager& board = *MyBoardManager::Instance;
  GameObject* const band = &borderTemplate->Spawn(borderRoot);
  // The middle between the centres of the two squares.
  band->SetPosition((board.SquarePositionToRealGlobalPosition(primaryPosition) +
                     board.SquarePositionToRealGlobalPosition(secondaryPosition)) /
                    2);
  // Different columns mean that the squares are side by side, while the template is made for
  // squares one above the other.
  if (primaryPosition.SquareCol != secondaryPosition.SquareCol) band->SetLocalAngle(90);
  borders[link] = band;
}

bool RibbonBorderView::CheckPositions(SquarePos primaryPosition, SquarePos secondaryPosition) const {
  return IsRibbonOnTop(primaryPosition) && IsRibbonOnTop(secondaryPosition);
}

std::vector<GameObject*> RibbonBorderView::GetBordersFor(SquarePos position) const {
  std::vector<GameObject*> bands;
  for (const SquarePos side : SquarePos::FourNeighbours) {
    // Sides without a band are left out, so the result has from zero to four entries. The view
    // still owns the bands, and a later update can destroy them.
    const auto found = borders.find(LinkOf(position, position + side));
    if (found != borders.end()) bands.push_back(found->second);
  }
  return bands;
}

void RibbonBorderView::ClearBorders() {
  for (const auto& [link, band] : borders) {
    if (band) band->Destroy();
  }
  borders.clear();
}

void RibbonBorderController::Describe(Description<RibbonBorderController>& type) {
  type.Field("RibbonBorderView", &RibbonBorderController::RibbonBorderView);
}
