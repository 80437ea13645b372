#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/startup/loading/LoadingHintManager.h"

class Image;
struct LazySprite;

// The small moving picture of a tip.
class LoadingTutorial final : public Component {
 public:
  static void Describe(Description<LoadingTutorial>& type);

  void SetDropSprites(const SpritePtr& sprite);
  // Takes one sprite for each of ReplaceableSprites.
  void SetReplaceSprites(std::vector<LazySprite>& sprites);

  LoadingHintType HintType = LoadingHintType::None;
  int HintId = 0;
  // The candies, which all get one colour.
  std::vector<Ref<Image>> Drops;
  std::vector<Ref<Image>> ReplaceableSprites;
};
