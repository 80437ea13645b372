#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class SpriteView;
enum class ObstacleItemType;

// The dab of cream that a machine throws.
class CreamCandyTweenAnimationComponent final : public Component {
 public:
  static void Describe(Description<CreamCandyTweenAnimationComponent>& type);

  // Only the last layer of either cream changes the picture.
  void SetSprite(ObstacleItemType type);

  Ref<GameObject> Root;
  Ref<SpriteView> ParentRootSprite;
  SpritePtr WhiteCream;
  SpritePtr YellowCream;
};
