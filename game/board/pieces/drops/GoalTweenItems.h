#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Image;

// The picture of a coloured piece on its way to the goal panel.
class ColoredTweenItem : public Component {
 public:
  static void Describe(Description<ColoredTweenItem>& type);

  // A kind of another family leaves the picture as it is.
  void SetItem(DropItemType type);

  Ref<Image> image;
  // For the colours 1 to 6.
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

  // Stops it turning, and stands it upright.
  void OOnDisable();

  Tween RotateTween;

 private:
  DropItemType FirstOfFamily() const override { return DropItemType::Boomerang1; }
};
