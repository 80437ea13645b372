/*
 * Fills an item with a sprite and a text, and shows only one of its two labels.
 */
#include "game/shell/widgets/ImageTextItem.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(ImageTextItem);

void ImageTextItem::Describe(Description<ImageTextItem>& type) {
  type.Field("m_image", &ImageTextItem::m_image)
      .Field("m_text", &ImageTextItem::m_text)
      .Field("m_OutOfmoveCount", &ImageTextItem::m_OutOfmoveCount);
}

void ImageTextItem::Init(SpritePtr sprite, std::string_view value, bool isMoveValue) {
  m_image->SetSprite(std::move(sprite));
  m_text->Object().SetActive(!isMoveValue);
  if (!isMoveValue) m_text->SetText(value);
  // The label for moves is optional. Without it, a number of moves leaves only the icon visible,
  // because `m_text` is already hidden.
  if (!m_OutOfmoveCount) return;
  m_OutOfmoveCount->Object().SetActive(isMoveValue);
  if (isMoveValue) m_OutOfmoveCount->SetText(Concat("+", value));
}
