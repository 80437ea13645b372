#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

class Template;
using TemplatePtr = std::shared_ptr<const Template>;

// The rim: a piece on every corner of the grid.
class MyBoardBorderView final : public Component {
 public:
  static void Describe(Description<MyBoardBorderView>& type);

  void SetBorders();
  void ClearBorders();

 private:
  TemplatePtr borderTemplate;
  Ref<GameObject> borderParent;
  // How many columns to the left and rows below the board the grid of corners begins.
  int offset = 1;
  std::vector<Ref<GameObject>> borders;
};

// The board manager's handle on the rim.
class MyBoardBordersHandler final : public Component {
 public:
  static void Describe(Description<MyBoardBordersHandler>& type);

  void SetBorders() { myBoardBordersView->SetBorders(); }
  void Clear() { myBoardBordersView->ClearBorders(); }

  Ref<MyBoardBorderView> myBoardBordersView;
};
