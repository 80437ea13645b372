#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"

class Image;
class Text;
struct Sprite;

// An item's icon and the text with its amount. A screen can have both as one field.
struct ImageTextPair {
  static void Describe(Description<ImageTextPair>& type);

  void SetItemImageAmount(std::shared_ptr<const Sprite> sprite, std::string_view amount) const;

  Ref<Image> image;
  Ref<Text> text;
};

// The same type, because every Text can show rich text.
using ImageRichTextPair = ImageTextPair;
