#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/ui/Text.h"

class Image;

// One look of a widget. What is left out changes nothing.
struct TheameData {
  static void Describe(Description<TheameData>& type);

  SpritePtr sprite;
  Color fontColor = Color::Clear();
  // A style of the theme.
  StyleName fontMaterial;
  Ref<GameObject> ObjectToOn;
  Ref<GameObject> ObjectToOff;
};

// Switches a widget between authored looks. All its parts are optional.
class ThemeChanger final : public Component {
 public:
  static void Describe(Description<ThemeChanger>& type);

  // An index that is not in the list is only recorded.
  void SetTheme(int themeIndex);

  int ThemeIndex = 0;

 private:
  void Tint(Color color);

  Ref<Text> TextComponent;
  Ref<Image> ImageComponent;
  // The texts whose outline, and whose shadow, take the colour.
  Ref<Text> TextOutlineComponent;
  Ref<Text> TextShadowlineComponent;
  Ref<Text> RichTextComponent_ColorChange;
  Ref<Text> RichTextComponent_MaterialChange;
  std::vector<TheameData> theameDataList;
};
