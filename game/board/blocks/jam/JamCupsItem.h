#pragma once

#include "game/board/pieces/drops/GoalTweenItems.h"

class SpriteView;

// A cup on the shelf.
class JamCupsItem final : public Component {
 public:
  static void Describe(Description<JamCupsItem>& type);

  // What is no colour shows nothing.
  void SetItem(DropItemType color);

  Ref<SpriteView> spriteRenderer;
  // For the colours 1 to 6.
  std::vector<SpritePtr> sprites;
  DropItemType dropType = DropItemType::None;
};

// A cup on its way to the goal.
class JamCupsTweenItem final : public ColoredTweenItem {
 private:
  DropItemType FirstOfFamily() const override { return DropItemType::BlueColor; }
};
