#pragma once

#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Template;

// The bands that link the ribbons of neighbouring squares.
class RibbonBorderView final : public Component {
 public:
  static void Describe(Description<RibbonBorderView>& type);

  // Ties or cuts the bands on all four sides; the one between two squares.
  void UpdateBordersAt(SquarePos position);
  void UpdateBordersAt(SquarePos primaryPosition, SquarePos secondaryPosition);
  // Whether a ribbon lies on top of both.
  bool CheckPositions(SquarePos primaryPosition, SquarePos secondaryPosition) const;
  std::vector<GameObject*> GetBordersFor(SquarePos position) const;
  void ClearBorders();

  // Upright when it is not turned.
  std::shared_ptr<const Template> borderTemplate;
  Ref<GameObject> borderRoot;

 private:
  // By their squares, the lesser first.
  std::map<std::pair<SquarePos, SquarePos>, Ref<GameObject>> borders;
};

class RibbonBorderController final : public Component {
 public:
  static void Describe(Description<RibbonBorderController>& type);

  void UpdateBordersAt(SquarePos position) { RibbonBorderView->UpdateBordersAt(position); }
  std::vector<GameObject*> GetBordersFor(SquarePos position) const { return RibbonBorderView->GetBordersFor(position); }
  void Clear() { RibbonBorderView->ClearBorders(); }

  Ref<::RibbonBorderView> RibbonBorderView;
};
