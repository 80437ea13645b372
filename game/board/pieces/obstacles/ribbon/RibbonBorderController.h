#pragma once

#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Template;

// The bands between ribbons on neighbouring squares.
class RibbonBorderView final : public Component {
 public:
  static void Describe(Description<RibbonBorderView>& type);

  // The first creates or removes the bands on all four sides of the square, the second only the band between these two
  // squares.
  void UpdateBordersAt(SquarePos position);
  void UpdateBordersAt(SquarePos primaryPosition, SquarePos secondaryPosition);
  // True if a ribbon is the top obstacle on both squares.
  bool CheckPositions(SquarePos primaryPosition, SquarePos secondaryPosition) const;
  std::vector<GameObject*> GetBordersFor(SquarePos position) const;
  void ClearBorders();

  // A band between two squares one above the other. For two squares side by side it is turned.
  std::shared_ptr<const Template> borderTemplate;
  Ref<GameObject> borderRoot;

 private:
  // The key is the two squares that the band connects, the smaller one first.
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
