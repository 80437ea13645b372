#pragma once

#include "game/shell/localisation/LocalizationLabelBase.h"

class Text;

// The localised label of a Text: the one named "m_txtComponent", else that of its own object.
class GameLocalizedLabelUI final : public LocalizationLabelBase {
 public:
  static void Describe(Description<GameLocalizedLabelUI>& type);

  std::string GetTextString() const override;
  std::string GetTextStringForPackage() const { return GetTextString(); }
  void SetTextString(std::string_view text) override;
  // Empty while the Text has the font of its style.
  std::string GetTextFont() const override { return font; }
  void SetFont(std::string_view name) override;

 private:
  void Initilized() override;

  Ref<Text> m_txtComponent;
  std::string font;
};
