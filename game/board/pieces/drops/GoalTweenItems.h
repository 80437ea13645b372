#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Image;

// The picture of a coloured piece that flies to its goal. Each derived class is for one family of pieces, such as
// balloons.
class ColoredTweenItem : public Component {
 public:
  static void Describe(Description<ColoredTweenItem>& type);

  // Shows the sprite for this piece's colour. If the piece is not of the class's family, the sprite stays as it is.
  void SetItem(DropItemType type);

  Ref<Image> image;
  // One for each of the six colours, in the order of DropItemType.
  std::vector<SpritePtr> sprites;
  DropItemType dropType = DropItemType::None;

 private:
  virtual DropItemType FirstOfFamily() const = 0;
};

class BalloonTweenItem final : public ColoredTweenItem {
 public:
  static void Describe(Description<BalloonTweenItem>& type) { type.Base<ColoredTweenItem>(); }

 private:
  DropItemType FirstOfFamily() const override { return DropItemType::FlyBalloon1; }
};

class BoomerangTweenItem final : public ColoredTweenItem {
 public:
  static void Describe(Description<BoomerangTweenItem>& type) { type.Base<ColoredTweenItem>(); }

  // Stops the rotation and turns the picture upright.
  void OOnDisable();

  Tween RotateTween;

 private:
  DropItemType FirstOfFamily() const override { return DropItemType::Boomerang1; }
};
