#pragma once

#include "game/shell/localisation/LocalizationLabelBase.h"

class Text;

// Shows a translated text in the Text component `m_txtComponent`. If that isn't set, uses the Text of its own object.
class GameLocalizedLabelUI final : public LocalizationLabelBase {
 public:
  static void Describe(Description<GameLocalizedLabelUI>& type);

  std::string GetTextString() const override;
  std::string GetTextStringForPackage() const { return GetTextString(); }
  void SetTextString(std::string_view text) override;
  // Returns an empty text until SetFont is called. Until then the font comes from the text style.
  std::string GetTextFont() const override { return font; }
  void SetFont(std::string_view name) override;

 private:
  void Initilized() override;

  Ref<Text> m_txtComponent;
  std::string font;
};
