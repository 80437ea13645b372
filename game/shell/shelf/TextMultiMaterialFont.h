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

// Wraps parts of a text in tags: {0} and {1} are the first entry's start and end, {2} and {3} the second's.
class TextMultiMaterialFont final : public Component {
 public:
  static void Describe(Description<TextMultiMaterialFont>& type);

  void OnEnabled() override;

 private:
  // May be a "@term".
  std::string targetTextStringFormat;
  std::vector<RichTextTagData> richTextTagDatas;
  Ref<Text> stringTargetText;
};
