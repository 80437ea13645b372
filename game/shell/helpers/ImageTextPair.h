#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"

class Image;
class Text;
struct Sprite;

// An item's icon and the label of its amount, as one field of a screen.
struct ImageTextPair {
  static void Describe(Description<ImageTextPair>& type);

  void SetItemImageAmount(std::shared_ptr<const Sprite> sprite, std::string_view amount) const;

  Ref<Image> image;
  Ref<Text> text;
};

// Every label understands tags.
using ImageRichTextPair = ImageTextPair;
