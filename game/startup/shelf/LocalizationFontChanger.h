#pragma once

#include <memory>

#include "engine/objects/Component.h"

class Signals;

// The line height of a font that isn't part of the theme. For the theme's fonts see "lineStep" in their styles.
struct FontFace {
  static void Describe(Description<FontFace>& type) { type.Field("lineHeight", &FontFace::lineHeight); }

  float lineHeight = 0;
};

// Keeps the main font's line height the same in every language.
class LocalizationFontChanger final : public Component {
 public:
  static void Describe(Description<LocalizationFontChanger>& type);

  void Initialize();
  void Dispose();

  std::shared_ptr<FontFace> MainFont;

 private:
  void Apply();

  Ref<Signals> _signalBus;
};
