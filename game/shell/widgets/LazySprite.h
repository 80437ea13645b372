#pragma once

#include <string>

#include "engine/draw/Sprite.h"

template <class T>
class Description;

// A picture of the loading screen. It is loaded when GetSprite is first called.
struct LazySprite {
  static void Describe(Description<LazySprite>& type);

  LazySprite() = default;
  LazySprite(std::string name, SpritePtr sprite) : Name(std::move(name)), Sprite(std::move(sprite)) {}

  const SpritePtr& GetSprite();

  std::string Name;
  SpritePtr Sprite;
};
