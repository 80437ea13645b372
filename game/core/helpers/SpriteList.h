/*
 * Holds named groups of named sprites and tells the engine which text stands for each field in
 * data, so that the entries of a list nest under "LazySprites".
 */
#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"

struct LazySprite {
  static void Describe(Description<LazySprite>& type) {
    type.Field("Name", &LazySprite::Name).Field("Sprite", &LazySprite::Sprite);
  }

  std::string Name;
  SpritePtr Sprite;
};

struct SpriteList {
  static void Describe(Description<SpriteList>& type) {
    type.Field("Name", &SpriteList::Name).Field("LazySprites", &SpriteList::LazySprites);
  }

  std::string Name;
  std::vector<LazySprite> LazySprites;
};
