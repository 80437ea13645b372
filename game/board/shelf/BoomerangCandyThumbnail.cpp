/*
 * Picks one of six sprites by the distance of a piece's kind from Boomerang1, and hands it to the
 * sprite view.
 */
#include "game/board/shelf/BoomerangCandyThumbnail.h"

#include "engine/draw/SpriteView.h"

REGISTER(BoomerangCandyThumbnail);

void BoomerangCandyThumbnail::Describe(Description<BoomerangCandyThumbnail>& type) {
  using Self = BoomerangCandyThumbnail;
  type.Field("spriteRenderer", &Self::spriteRenderer)
      .Field("color1", &Self::color1)
      .Field("color2", &Self::color2)
      .Field("color3", &Self::color3)
      .Field("color4", &Self::color4)
      .Field("color5", &Self::color5)
      .Field("color6", &Self::color6);
}

void BoomerangCandyThumbnail::Set(DropItemType dropItemType) {
  spriteRenderer->SetSprite(GetColorSprite(dropItemType));
}

const SpritePtr& BoomerangCandyThumbnail::GetColorSprite(DropItemType dropItemType) const {
  // The order here must follow the order of the boomerangs in DropItemType.
  const SpritePtr* const colors[] = {&color1, &color2, &color3, &color4, &color5, &color6};
  const int index = int(dropItemType) - int(DropItemType::Boomerang1);
  // Boomerang1 gives index 0 and `color1`, and a kind three places later gives 3 and `color4`. A
  // kind before Boomerang1 gives a negative index, so both ends are checked.
  return index >= 0 && index < std::ssize(colors) ? *colors[index] : color1;
}
