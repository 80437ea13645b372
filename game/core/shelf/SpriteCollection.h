#pragma once

#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Strings.h"

// Sprites that are found by name. A sprite's name is the last part of its path.
class SpriteCollection {
 public:
  static void Describe(Description<SpriteCollection>& type);

  // Call this after you have filled `Sprites` in code.
  void AfterLoad();
  // Returns the sprite with this name, or the last one if several have it. For an unknown name, returns the last sprite
  // in the list.
  SpritePtr GetSprite(std::string_view name) const;
  void SortCollection();

  std::vector<SpritePtr> Sprites;

 private:
  StringMap<SpritePtr> cache;
  SpritePtr fallback;
};
