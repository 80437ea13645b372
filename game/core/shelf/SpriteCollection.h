#pragma once

#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Strings.h"

// A record of sprites that are asked for by name: the last step of their path.
class SpriteCollection {
 public:
  static void Describe(Description<SpriteCollection>& type);

  // Who fills `Sprites` by hand calls it afterwards.
  void AfterLoad();
  // The later of two of that name; for an unknown name the last of the list.
  SpritePtr GetSprite(std::string_view name) const;
  void SortCollection();

  std::vector<SpritePtr> Sprites;

 private:
  StringMap<SpritePtr> cache;
  SpritePtr fallback;
};
