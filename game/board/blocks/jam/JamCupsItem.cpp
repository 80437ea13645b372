/*
 * Picks the sprite of a jam cup from its colour.
 */
#include "game/board/blocks/jam/JamCupsItem.h"

#include "engine/draw/SpriteView.h"

REGISTER(JamCupsItem);
REGISTER(JamCupsTweenItem);

void JamCupsItem::Describe(Description<JamCupsItem>& type) {
  type.Field("spriteRenderer", &JamCupsItem::spriteRenderer).Field("sprites", &JamCupsItem::sprites);
}

void JamCupsItem::SetItem(DropItemType color) {
  dropType = color;
  // The cast turns a colour that comes before BlueColor into a huge index, so the one test below
  // catches both ends of the range.
  const auto index = size_t(int(color) - int(DropItemType::BlueColor));
  spriteRenderer->SetSprite(index < sprites.size() ? sprites[index] : SpritePtr());
}
