#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class Text;

struct RichTextTagData {
  static void Describe(Description<RichTextTagData>& type);

  std::string richTextStartTag;
  std::string richTextEndTag;
};

// Fills the placeholders of a text with tags that change how its parts look. {0} and {1} become the start and end tag
// of the first entry in `richTextTagDatas`, {2} and {3} those of the second.
class TextMultiMaterialFont final : public Component {
 public:
  static void Describe(Description<TextMultiMaterialFont>& type);

  void OnEnabled() override;

 private:
  // The text with the placeholders, or its text key with "@" in front.
  std::string targetTextStringFormat;
  std::vector<RichTextTagData> richTextTagDatas;
  Ref<Text> stringTargetText;
};
