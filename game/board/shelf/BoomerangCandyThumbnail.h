#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class SpriteView;

// Shows a small picture of one of the six boomerangs. If Set gets any other kind of piece, it shows the first
// boomerang.
class BoomerangCandyThumbnail final : public Component {
 public:
  static void Describe(Description<BoomerangCandyThumbnail>& type);

  void Set(DropItemType dropItemType);
  const SpritePtr& GetColorSprite(DropItemType dropItemType) const;

  Ref<SpriteView> spriteRenderer;
  SpritePtr color1, color2, color3, color4, color5, color6;
};
