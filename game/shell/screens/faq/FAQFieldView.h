#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/shell/screens/faq/FAQReader.h"

class FAQFieldSection;
class Text;

// The questions of one topic. The one answer label moves below whichever is open.
class FAQFieldView final : public Component {
 public:
  static void Describe(Description<FAQFieldView>& type);

  void OnViewSelect(std::string_view heading, const FAQReader::Dict& plistElement);
  void SetView();
  // Opens that question, or folds it when it is open.
  void ShowTextField(int index);
  // A question without an answer shows none.
  void SetTextField(int index);
  void HideTextField();

 private:
  Ref<Text> headerText;
  Ref<GameObject> content;
  // The first is copied for more.
  std::vector<Ref<FAQFieldSection>> sections;
  Ref<Text> textFieldText;
  SpritePtr arrowUp;
  SpritePtr arrowDown;
  Ref<FAQFieldSection> currentSelected;
  std::vector<std::string> keys;
  std::vector<std::string> values;
};
