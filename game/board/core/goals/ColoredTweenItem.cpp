/*
 * Chooses the picture of a flying goal by how far its kind lies from the first of its family.
 */
#include "game/board/core/goals/ColoredTweenItem.h"

#include "engine/ui/Image.h"

REGISTER(JamCupsTweenItem);
REGISTER(BoomerangTweenItem);
REGISTER(BalloonTweenItem);

void ColoredTweenItem::Describe(Description<ColoredTweenItem>& type) {
  type.Field("image", &ColoredTweenItem::image).Field("sprites", &ColoredTweenItem::sprites);
}

void ColoredTweenItem::SetItem(DropItemType type) {
  dropType = type;
  // For Boomerang1, BoomerangTweenItem gets index 0; a kind before it gets a negative one.
  const int index = int(type) - int(FirstKind());
  if (index >= 0 && index < std::ssize(sprites)) image->SetSprite(sprites[size_t(index)]);
}
