#pragma once

#include "engine/objects/Component.h"
#include "game/board/pieces/DropCandyItemContainerModel.h"

class DropCandyItemContainerHandler;

// Decides which parts of a container show, and which of them idle.
class DropCandyItemContainerView final : public Component {
 public:
  void SetItemModel(ContainerModelPtr model, DropCandyItemContainerHandler& handler);
  // After every change of the piece or the stack.
  void UpdateItemView();
  void UpdateItemSortingOrders(SquarePos position);
  void OnUseEnded() override { candyItemModel = nullptr; }

  ContainerModelPtr candyItemModel;
  Ref<DropCandyItemContainerHandler> candyItemControllerHandler;

 private:
  void UpdateDrop();
};
