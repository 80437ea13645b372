/*
 * Pairs a name with a list of sprites and describes both fields under their own names.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Description.h"
#include "game/shell/widgets/LazySprite.h"

struct SpriteList {
  static void Describe(Description<SpriteList>& type) {
    type.Field("Name", &SpriteList::Name).Field("LazySprites", &SpriteList::LazySprites);
  }

  std::string Name;
  std::vector<LazySprite> LazySprites;
};
