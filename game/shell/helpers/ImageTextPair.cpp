/*
 * Fills an icon and its amount text in one call. Both references must be set, because neither is
 * tested.
 */
#include "game/shell/helpers/ImageTextPair.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

void ImageTextPair::Describe(Description<ImageTextPair>& type) {
  type.Field("image", &ImageTextPair::image).Field("text", &ImageTextPair::text);
}

void ImageTextPair::SetItemImageAmount(SpritePtr sprite, std::string_view amount) const {
  image->SetSprite(std::move(sprite));
  text->SetText(amount);
}
