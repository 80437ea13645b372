#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/shell/screens/faq/FAQReader.h"

class FAQFieldSection;
class Text;

// Shows the questions of one topic. There is only one label for answers. It moves below the question that the player
// opens.
class FAQFieldView final : public Component {
 public:
  static void Describe(Description<FAQFieldView>& type);

  void OnViewSelect(std::string_view heading, const FAQReader::Dict& plistElement);
  void SetView();
  // Opens the question `index`, or closes it if it is open.
  void ShowTextField(int index);
  // Shows the answer to the question `index`, or nothing if it has no answer.
  void SetTextField(int index);
  void HideTextField();

 private:
  Ref<Text> headerText;
  Ref<GameObject> content;
  // If a topic has more questions than this list has entries, the first entry is copied.
  std::vector<Ref<FAQFieldSection>> sections;
  Ref<Text> textFieldText;
  SpritePtr arrowUp;
  SpritePtr arrowDown;
  Ref<FAQFieldSection> currentSelected;
  std::vector<std::string> keys;
  std::vector<std::string> values;
};
