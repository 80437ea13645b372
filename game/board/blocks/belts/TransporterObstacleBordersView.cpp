/*
 * Keeps one tile for each belt square in the map `borders` and spawns it the first time its square
 * is updated. Later updates reuse the tile and only choose its look again. That look depends on
 * the segments before and after it, so the belt must be linked before UpdateBordersAt is called.
 */
#include "game/board/blocks/belts/TransporterObstacleBordersView.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/belts/TransporterObstacleBorderView.h"
#include "game/board/blocks/belts/TransporterObstacleManager.h"
#include "game/core/services/DebugClass.h"

REGISTER(TransporterObstacleBordersView);
REGISTER(TransporterObstacleArrowsController);

void TransporterObstacleBordersView::Describe(Description<TransporterObstacleBordersView>& type) {
  type.Field("borderTemplate", &TransporterObstacleBordersView::borderTemplate)
      .Field("borderRoot", &TransporterObstacleBordersView::borderRoot);
}

void TransporterObstacleBordersView::UpdateBordersAt(SquarePos position) {
  if (!TransporterObstacleManager::Instance->HasTransporterObstacle(position)) return;
  // The brackets add an empty entry for a new square, which the branch below fills.
  Ref<TransporterObstacleBorderView>& tile = borders[position];
  if (!tile) {
    tile = borderTemplate->Spawn<TransporterObstacleBorderView>(borderRoot.Get());
    tile->SetPos(position);
  }
  tile->SetBorder();
}

void TransporterObstacleBordersView::PlayArrowAnimationAt(SquarePos position) {
  // Uses find, since brackets would add an empty entry for a square without a tile.
  if (const auto tile = borders.find(position); tile != borders.end()) tile->second->PlayArrowAnimation();
}

void TransporterObstacleBordersView::Clear() {
  for (const auto& [position, tile] : borders) {
    if (tile) tile->Object().Destroy();
  }
  borders.clear();
}

void TransporterObstacleArrowsController::Init() {
  DebugClass::DebugNormalMessage("Return in TransporterObstacleArrowsController Init");
}

void TransporterObstacleArrowsController::Clear() {
  for (GameObject* const arrow : Object().Children()) arrow->Destroy();
}
