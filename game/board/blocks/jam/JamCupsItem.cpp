#include "game/board/blocks/jam/JamCupsItem.h"

#include "engine/draw/SpriteView.h"
#include "engine/ui/Image.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"

REGISTER(JamCupsItem);
REGISTER(JamCupsTweenItem);

void JamCupPictures::Describe(Description<JamCupPictures>& type) {
  type.Field("color1", &JamCupPictures::color1)
      .Field("color2", &JamCupPictures::color2)
      .Field("color3", &JamCupPictures::color3)
      .Field("color4", &JamCupPictures::color4)
      .Field("color5", &JamCupPictures::color5)
      .Field("color6", &JamCupPictures::color6);
}

SpritePtr JamCupPictures::PictureOf(DropItemType color) const {
  if (!CandyDropItemTypeExtensions::CheckColorAt(color)) return nullptr;
  const SpritePtr* const pictures[] = {&color1, &color2, &color3, &color4, &color5, &color6};
  return *pictures[int(color) - int(DropItemType::BlueColor)];
}

void JamCupsItem::Describe(Description<JamCupsItem>& type) {
  type.Base<JamCupPictures>().Field("spriteRenderer", &JamCupsItem::spriteRenderer);
}

void JamCupsItem::SetItem(DropItemType color) {
  dropType = color;
  spriteRenderer->SetSprite(PictureOf(color));
}

void JamCupsTweenItem::Describe(Description<JamCupsTweenItem>& type) {
  type.Base<JamCupPictures>().Field("image", &JamCupsTweenItem::image);
}

void JamCupsTweenItem::SetItem(DropItemType color) {
  dropType = color;
  if (const SpritePtr picture = PictureOf(color)) image->SetSprite(picture);
}
