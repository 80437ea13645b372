#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class SpriteView;
enum class ObstacleItemType;

// A cream that a machine throws onto the board.
class CreamCandyTweenAnimationComponent final : public Component {
 public:
  static void Describe(Description<CreamCandyTweenAnimationComponent>& type);

  // Shows the sprite for WhiteCream1 or YellowCream1. Does nothing for any other type.
  void SetSprite(ObstacleItemType type);

  Ref<GameObject> Root;
  Ref<SpriteView> ParentRootSprite;
  SpritePtr WhiteCream;
  SpritePtr YellowCream;
};
