#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"

class Image;

// The pictures of the goals. They don't need the level scene, so the windows before a level can show them too.
namespace Match3TargetItemsImages {

// Returns null if there is no picture for this goal.
SpritePtr Of(Match3TargetItemEnum type);

}  // namespace Match3TargetItemsImages

// Shows the picture of a goal.
class Match3TargetObjectViewItemUI : public Component {
 public:
  static void Describe(Description<Match3TargetObjectViewItemUI>& type);

  virtual void SetDropType(GoalModelPtr targetBasemodel);
  // Set `isTween` for a flying piece, because fruit and creams look different in flight. If there is no picture for the
  // goal, the image doesn't change.
  virtual void SetDropType(Match3TargetItemEnum targetItemType, bool isTween);

  Ref<Image> dropItemSpriteRenderer;
  GoalModelPtr baseModel;
};
