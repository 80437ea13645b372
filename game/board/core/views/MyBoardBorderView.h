#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

class Template;
using TemplatePtr = std::shared_ptr<const Template>;

// Builds the board's rim, with one piece on every corner where squares meet.
class MyBoardBorderView final : public Component {
 public:
  static void Describe(Description<MyBoardBorderView>& type);

  void SetBorders();
  void ClearBorders();

 private:
  TemplatePtr borderTemplate;
  Ref<GameObject> borderParent;
  // The rim begins this many columns to the left of the board, and this many rows below it.
  int offset = 1;
  std::vector<Ref<GameObject>> borders;
};

// Lets MyBoardManager build and clear the rim.
class MyBoardBordersHandler final : public Component {
 public:
  static void Describe(Description<MyBoardBordersHandler>& type);

  void SetBorders() { myBoardBordersView->SetBorders(); }
  void Clear() { myBoardBordersView->ClearBorders(); }

  Ref<MyBoardBorderView> myBoardBordersView;
};
