#pragma once

#include "game/board/pieces/drops/GoalTweenItems.h"

class SpriteView;

// A cup on the shelf.
class JamCupsItem final : public Component {
 public:
  static void Describe(Description<JamCupsItem>& type);

  // Shows the cup in this colour. Shows nothing if `color` is not one of the six colours.
  void SetItem(DropItemType color);

  Ref<SpriteView> spriteRenderer;
  // One sprite for each of the six colours, in the order of DropItemType.
  std::vector<SpritePtr> sprites;
  DropItemType dropType = DropItemType::None;
};

// A cup on its way to the goal.
class JamCupsTweenItem final : public ColoredTweenItem {
 private:
  DropItemType FirstOfFamily() const override { return DropItemType::BlueColor; }
};
