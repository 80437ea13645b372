#pragma once

#include <vector>

#include "engine/ui/Text.h"

struct TextUIChangesData {
  static void Describe(Description<TextUIChangesData>& type);

  // A text style of the theme, which also sets outline and shadow. If it is empty, the text keeps its style.
  StyleName FontMaterial;
  bool IsApplyFontColor = false;
  Color fontColor;
};

struct TabSwitchComponents {
  static void Describe(Description<TabSwitchComponents>& type);

  std::vector<Ref<GameObject>> TextComponent;
  std::vector<Ref<GameObject>> Sprites;
};

// Changes the look of a text, or shows one of several objects. UpdateTextStroke takes the number of the look or object.
class TextStrokeChanger final : public Component {
 public:
  static void Describe(Description<TextStrokeChanger>& type);

  void UpdateTextStroke(int StrokeId);
  // For authors of the template, to try out the looks. Each call shows the next of the first three.
  void TestOffline();

 private:
  // If true, UpdateTextStroke shows one of the `OperationComponents` and leaves the text alone.
  bool TakeGivenRefrenceTextDirect = false;
  Ref<Text> TargetRichText;
  std::vector<TextUIChangesData> UIChangesData;
  TabSwitchComponents OperationComponents;
  int TestCounter = -1;
};
