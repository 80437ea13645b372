#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class SpriteView;

// Shows one of a lolly's six shapes, on the floor or in front of the panels.
class ChocoKulfiItemView final : public Component {
 public:
  static void Describe(Description<ChocoKulfiItemView>& type);

  void SetChocoKulfiType(ChocoKulfiEnum kind, SquarePos base);
  void BringToWorld();
  void BringToUI();
  bool IsHorizontal() const { return int(type) % 2 == 1; }
  int GetAdditionalSortingOrder() const;

  // In the order of the kinds.
  std::vector<Ref<SpriteView>> ChocoKulfiSprites;
  std::vector<Ref<SpriteView>> juiceSprites;
  std::vector<Ref<SpriteView>> shineSprites;
  Ref<SpriteView> activeSprite;
  ChocoKulfiEnum type = ChocoKulfiEnum::None;
  SquarePos basePosition;

 private:
  void Sort(std::string_view layer, int order, int step);
};
