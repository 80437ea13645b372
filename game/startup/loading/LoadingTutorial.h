#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/startup/loading/LoadingHintManager.h"

class Image;
struct LazySprite;

// The small animated picture that belongs to a tip.
class LoadingTutorial final : public Component {
 public:
  static void Describe(Description<LoadingTutorial>& type);

  void SetDropSprites(const SpritePtr& sprite);
  // Needs one sprite for each entry of ReplaceableSprites.
  void SetReplaceSprites(std::vector<LazySprite>& sprites);

  LoadingHintType HintType = LoadingHintType::None;
  int HintId = 0;
  // The candies in the picture. All get the same colour.
  std::vector<Ref<Image>> Drops;
  std::vector<Ref<Image>> ReplaceableSprites;
};
