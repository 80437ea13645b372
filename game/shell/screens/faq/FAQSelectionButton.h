#pragma once

#include "engine/draw/Sprite.h"
#include "engine/ui/Text.h"
#include "game/shell/screens/faq/FAQReader.h"

class Image;

// One topic of the help screen.
class FAQSelectionButton final : public Component {
 public:
  static void Describe(Description<FAQSelectionButton>& type);

  void Initialize(int index, std::string heading, FAQReader::Dict plistElement, SpritePtr iconSprite);
  void OnButton_Clicked();
  void SelectButton(SpritePtr sprite);
  void UnselectButton(SpritePtr sprite);

  int index = 0;
  std::string heading;
  FAQReader::Dict plistElement;

 private:
  Ref<Image> baseImage;
  Ref<Text> text;
  Ref<Image> Icon;
  // The label's style while the topic is selected, and while it is not.
  StyleName outline;
  StyleName plain;
};
