#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class SpriteView;

// Shows a lolly in one of six shapes. BringToWorld draws it on the board's floor, below the ice and the pieces.
// BringToUI draws it in front of the side panels, for its flight to the goal.
class ChocoKulfiItemView final : public Component {
 public:
  static void Describe(Description<ChocoKulfiItemView>& type);

  void SetChocoKulfiType(ChocoKulfiEnum kind, SquarePos base);
  void BringToWorld();
  void BringToUI();
  bool IsHorizontal() const { return int(type) % 2 == 1; }
  int GetAdditionalSortingOrder() const;

  // One sprite for each shape, in the order of ChocoKulfiEnum.
  std::vector<Ref<SpriteView>> ChocoKulfiSprites;
  std::vector<Ref<SpriteView>> juiceSprites;
  std::vector<Ref<SpriteView>> shineSprites;
  Ref<SpriteView> activeSprite;
  ChocoKulfiEnum type = ChocoKulfiEnum::None;
  SquarePos basePosition;

 private:
  void Sort(std::string_view layer, int order, int step);
};
