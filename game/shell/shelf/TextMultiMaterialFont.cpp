/*
 * Gathers the tags into one flat list each time it is enabled, then fills the placeholders with
 * them, either in the text of a key or in the format string itself.
 */
#include "game/shell/shelf/TextMultiMaterialFont.h"

#include "engine/ui/Text.h"

REGISTER(TextMultiMaterialFont);

void RichTextTagData::Describe(Description<RichTextTagData>& type) {
  type.Field("richTextStartTag", &RichTextTagData::richTextStartTag)
      .Field("richTextEndTag", &RichTextTagData::richTextEndTag);
}

void TextMultiMaterialFont::Describe(Description<TextMultiMaterialFont>& type) {
  type.Field("targetTextStringFormat", &TextMultiMaterialFont::targetTextStringFormat)
      .Field("richTextTagDatas", &TextMultiMaterialFont::richTextTagDatas)
      .Field("stringTargetText", &TextMultiMaterialFont::stringTargetText);
}

void TextMultiMaterialFont::OnEnabled() {
  std::vector<FormatValue> tags;
  // The position in this list is the placeholder's number, so each entry must add exactly two
  // values, start tag first. The third entry fills {4} and {5}.
  for (const RichTextTagData& tag : richTextTagDatas)
    tags.insert(tags.end(), {tag.richTextStartTag, tag.richTextEndTag});
  if (targetTextStringFormat.starts_with('@'))
    return stringTargetText->SetTermList(targetTextStringFormat.substr(1), tags);
  stringTargetText->SetText(FormatList(targetTextStringFormat, tags));
}
