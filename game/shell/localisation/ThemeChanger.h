#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/ui/Text.h"

class Image;

// One look of a widget. Fields that aren't set change nothing.
struct TheameData {
  static void Describe(Description<TheameData>& type);

  SpritePtr sprite;
  Color fontColor = Color::Clear();
  // The name of a text style in content/theme.json.
  StyleName fontMaterial;
  Ref<GameObject> ObjectToOn;
  Ref<GameObject> ObjectToOff;
};

// Switches a widget between several looks, which its template defines. Every reference to a part may be null.
class ThemeChanger final : public Component {
 public:
  static void Describe(Description<ThemeChanger>& type);

  // If `themeIndex` isn't in the list, it is only stored in ThemeIndex.
  void SetTheme(int themeIndex);

  int ThemeIndex = 0;

 private:
  void Tint(Color color);

  Ref<Text> TextComponent;
  Ref<Image> ImageComponent;
  // SetTheme changes the colour of the first text's outline, and of the second text's shadow.
  Ref<Text> TextOutlineComponent;
  Ref<Text> TextShadowlineComponent;
  Ref<Text> RichTextComponent_ColorChange;
  Ref<Text> RichTextComponent_MaterialChange;
  std::vector<TheameData> theameDataList;
};
