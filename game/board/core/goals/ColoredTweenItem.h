#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Image;

// The picture of a flying goal that comes in six colours. Fields: image, and sprites in the order of the kinds.
class ColoredTweenItem : public Component {
 public:
  static void Describe(Description<ColoredTweenItem>& type);

  // With a kind of another family the picture stays.
  void SetItem(DropItemType type);

  DropItemType dropType = DropItemType::None;

 private:
  virtual DropItemType FirstKind() const = 0;

  Ref<Image> image;
  std::vector<SpritePtr> sprites;
};

class JamCupsTweenItem final : public ColoredTweenItem {
  DropItemType FirstKind() const override { return DropItemType::BlueColor; }
};

class BoomerangTweenItem final : public ColoredTweenItem {
  DropItemType FirstKind() const override { return DropItemType::Boomerang1; }
};

class BalloonTweenItem final : public ColoredTweenItem {
  DropItemType FirstKind() const override { return DropItemType::FlyBalloon1; }
};
