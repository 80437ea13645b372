#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"

class Image;

// The pictures of the goals. They need no scene, so the screens before a level show them too.
namespace Match3TargetItemsImages {

// None for a kind without a picture.
SpritePtr Of(Match3TargetItemEnum type);

}  // namespace Match3TargetItemsImages

// Shows the picture of a goal.
class Match3TargetObjectViewItemUI : public Component {
 public:
  static void Describe(Description<Match3TargetObjectViewItemUI>& type);

  virtual void SetDropType(GoalModelPtr targetBasemodel);
  // Fruit and creams look different in flight. With a kind that has no picture the image keeps its own.
  virtual void SetDropType(Match3TargetItemEnum targetItemType, bool isTween);

  Ref<Image> dropItemSpriteRenderer;
  GoalModelPtr baseModel;
};
