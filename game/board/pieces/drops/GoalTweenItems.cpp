/*
 * Picks the picture of a flying piece by how far its type lies from the first type of its family,
 * and stops a boomerang's spin when asked.
 */
#include "game/board/pieces/drops/GoalTweenItems.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"

REGISTER(BalloonTweenItem);
REGISTER(BoomerangTweenItem);

void ColoredTweenItem::Describe(Description<ColoredTweenItem>& type) {
  type.Field("image", &ColoredTweenItem::image).Field("sprites", &ColoredTweenItem::sprites);
}

void ColoredTweenItem::SetItem(DropItemType type) {
  dropType = type;
  // The first type of the family gives 0. A type before it gives a negative difference, which
  // turns into a huge size_t, so the single comparison below rejects types on both sides.
  const auto colour = size_t(int(type) - int(FirstOfFamily()));
  if (colour < sprites.size()) image->SetSprite(sprites[colour]);
}

void BoomerangTweenItem::OOnDisable() {
  RotateTween.Kill();
  Object().SetAngles({});
}
