#pragma once

#include <vector>

#include "engine/ui/Text.h"

struct TextUIChangesData {
  static void Describe(Description<TextUIChangesData>& type);

  // A style of the theme, which brings outline and shadow; empty keeps the text's.
  StyleName FontMaterial;
  bool IsApplyFontColor = false;
  Color fontColor;
};

struct TabSwitchComponents {
  static void Describe(Description<TabSwitchComponents>& type);

  std::vector<Ref<GameObject>> TextComponent;
  std::vector<Ref<GameObject>> Sprites;
};

// Gives a text one of several looks, or shows one of several objects, by index.
class TextStrokeChanger final : public Component {
 public:
  static void Describe(Description<TextStrokeChanger>& type);

  void UpdateTextStroke(int StrokeId);
  // A preview: looks 0, 1, 2, 0 ...
  void TestOffline();

 private:
  // Switches the objects and leaves the text alone.
  bool TakeGivenRefrenceTextDirect = false;
  Ref<Text> TargetRichText;
  std::vector<TextUIChangesData> UIChangesData;
  TabSwitchComponents OperationComponents;
  int TestCounter = -1;
};
