/*
 * Finds the top obstacles of a range of types, passes a move to their controllers, and lets a
 * controller exchange its model for one of another type while the object itself stays. The
 * container's controller map, the container's model list and the controller's own model must agree
 * at all times, and SwitchTo changes all three together.
 */
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModelFactory.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/core/services/DebugClass.h"

std::vector<Ref<PerMoveObstacleController>> PerMoveObstacleController::AllOnTop(ObstacleItemType first,
                                                                                ObstacleItemType last, int area) {
  std::vector<Ref<PerMoveObstacleController>> found;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    const ObstacleModelPtr top = BoardCandyObstacleItemHandler::GetPriorObstacleItem(square);
    // Only the top obstacle of a square counts, so one of a fitting type that lies under another
    // is not told about the move.
    if (!top || !IsBetween(top->type, first, last)) continue;
    if (area != kEveryArea && square.pos.multiBoardIndex() != area) continue;
    auto* const object = BoardCandyObstacleItemHandler::GetObstacleController(square.pos, top);
    if (auto* const controller = dynamic_cast<PerMoveObstacleController*>(object)) {
      found.emplace_back(controller);
    } else {
      DebugClass::DebugErrorMessage("_controller is null", EnumName(top->type));
    }
  }
  return found;
}

void PerMoveObstacleController::RegisterMoveOnAll(ObstacleItemType first, ObstacleItemType last, int area) {
  // The list is complete before the first call, so a RegisterMove that exchanges models does not
  // disturb the walk over the squares.
  for (const auto& controller : AllOnTop(first, last, area)) controller->RegisterMove();
}

bool PerMoveObstacleController::IsOnItsSquare() const {
  const auto* const container = Object().GetAbove<DropCandyItemContainerHandler>();
  return container && container->ObstacleControllerOf(obstacleItemModel) == this;
}

bool PerMoveObstacleController::SwitchTo(ObstacleItemType type) {
  if (!IsOnItsSquare()) return false;
  auto& container = *Object().GetAbove<DropCandyItemContainerHandler>();
  const ObstacleModelPtr next = BoardCandyObstacleItemModelFactory::Create(type, SquareUnder());
  // The map is keyed by the model, so the old entry is erased while obstacleItemModel still names
  // it. Without the new entry IsOnItsSquare would fail from then on, because it looks up the
  // current model.
  container.obstacleItemControllers.erase(obstacleItemModel);
  container.obstacleItemControllers[next] = this;
  container.containerItemModel->ReplaceObstacleModelItem(obstacleItemModel, next);
  SetItemModel(next);
  obstacleItemView->ShowLayer();
  return true;
}
