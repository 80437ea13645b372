#pragma once

#include "engine/objects/Component.h"
#include "game/board/pieces/DropCandyItemContainerModel.h"

class DropCandyItemContainerHandler;

// Decides which parts of a container are visible, and which of them play their idle animation.
class DropCandyItemContainerView final : public Component {
 public:
  void SetItemModel(ContainerModelPtr model, DropCandyItemContainerHandler& handler);
  // Call this after every change of the piece or the obstacles.
  void UpdateItemView();
  void UpdateItemSortingOrders(SquarePos position);
  void OnUseEnded() override { candyItemModel = nullptr; }

  ContainerModelPtr candyItemModel;
  Ref<DropCandyItemContainerHandler> candyItemControllerHandler;

 private:
  void UpdateDrop();
};
