#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Image;
class SpriteView;

// Knows the picture of a cup in each candy's colour. Fields: "color1" (blue) to "color6" (red).
class JamCupPictures : public Component {
 public:
  static void Describe(Description<JamCupPictures>& type);

  DropItemType dropType = DropItemType::None;

 protected:
  // None for what is no colour.
  SpritePtr PictureOf(DropItemType color) const;

 private:
  SpritePtr color1, color2, color3, color4, color5, color6;
};

// A cup on the shelf.
class JamCupsItem final : public JamCupPictures {
 public:
  static void Describe(Description<JamCupsItem>& type);
  void SetItem(DropItemType color);

  Ref<SpriteView> spriteRenderer;
};

// A cup on its way to the goal. Without a colour it keeps its picture.
class JamCupsTweenItem final : public JamCupPictures {
 public:
  static void Describe(Description<JamCupsTweenItem>& type);
  void SetItem(DropItemType color);

  Ref<Image> image;
};
