#pragma once

#include <string_view>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// An icon with an amount, as reward flights move it.
class ImageTextItem : public Component {
 public:
  static void Describe(Description<ImageTextItem>& type);

  // Moves show as "+5" in a label of their own.
  void Init(SpritePtr sprite, std::string_view value, bool isMoveValue = false);

  Ref<Image> m_image;
  Ref<Text> m_text;
  Ref<Text> m_OutOfmoveCount;
};
