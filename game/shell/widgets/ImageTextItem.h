#pragma once

#include <string_view>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// Shows an icon with an amount, for example a reward that flies across the screen.
class ImageTextItem : public Component {
 public:
  static void Describe(Description<ImageTextItem>& type);

  // If `isMoveValue` is true, `value` is a number of extra moves. It is then shown as "+5" in the label
  // `m_OutOfmoveCount`.
  void Init(SpritePtr sprite, std::string_view value, bool isMoveValue = false);

  Ref<Image> m_image;
  Ref<Text> m_text;
  Ref<Text> m_OutOfmoveCount;
};
