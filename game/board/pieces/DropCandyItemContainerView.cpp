/*
 * Brings the controllers of a container in line with its model. UpdateItemView treats the piece
 * first, then freezes or resumes the obstacles that ask for it.
 */
#include "game/board/pieces/DropCandyItemContainerView.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"

REGISTER(DropCandyItemContainerView);

void DropCandyItemContainerView::SetItemModel(ContainerModelPtr model, DropCandyItemContainerHandler& handler) {
  candyItemModel = std::move(model);
  candyItemControllerHandler = &handler;
}

void DropCandyItemContainerView::UpdateItemView() {
  if (!candyItemModel) return;
  // This copy keeps the model alive to the end of the method, even if `candyItemModel` is reset
  // meanwhile.
  const ContainerModelPtr model = candyItemModel;
  UpdateDrop();
  // The loop runs over a copy, so a change of the stack during a call can't invalidate it.
  for (const ObstacleModelPtr& obstacle : std::vector(model->obstaclesItemModel)) {
    BoardCandyObstacleItemController* const controller = candyItemControllerHandler->ObstacleControllerOf(obstacle);
    if (!controller || !obstacle->haltAnimWhenNotPrior) continue;
    obstacle == model->priorObstacle ? controller->ContinueIdle() : controller->FreezeAnimation();
  }
}

void DropCandyItemContainerView::UpdateDrop() {
  DropCandyItemController* const drop = candyItemControllerHandler->dropItemController;
  if (!drop || !candyItemModel->HasDropItem()) return;
  const auto& obstacles = candyItemModel->obstaclesItemModel;
  const bool isHidden = std::ranges::any_of(obstacles, &BoardCandyObstacleItemModel::hideDrop);
  const bool isHalted = std::ranges::any_of(obstacles, &BoardCandyObstacleItemModel::haltDropAnim);
  // One hiding obstacle is enough to hide the piece. Freeze or idle is chosen only after the
  // object is active again, because PlayAnimation starts no clip on an inactive one.
  if (isHidden) drop->Clear();
  drop->Object().SetActive(!isHidden);
  if (!isHidden) isHalted ? drop->FreezeAnimation() : drop->ContinueIdle();
}

void DropCandyItemContainerView::UpdateItemSortingOrders(SquarePos position) {
  for (const auto& [model, obstacle] : candyItemControllerHandler->obstacleItemControllers) {
    if (obstacle) obstacle->SetItemOrderLayer(position);
  }
}
