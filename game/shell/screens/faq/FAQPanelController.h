#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Template.h"

class FAQFieldView;
class FAQSelectionButton;

// Shows the help screen's topics, and beside them the questions of the selected topic.
class FAQPanelController final : public Component {
 public:
  static inline Ref<FAQPanelController> instance;

  static void Describe(Description<FAQPanelController>& type);

  // Creates a button for each topic and selects the first topic. Further calls do nothing.
  void LoadDataFromXML();
  void ShowField(FAQSelectionButton& button);
  // Returns the icon of the topic `index`, or the first icon if the topic has none.
  SpritePtr GetSprite(int index) const;

  void OnCreated() override { instance = this; }

  Ref<FAQFieldView> fAQFieldView;

 private:
  // The topics, questions and answers, in the format that FAQReader reads. They can be text keys, such as
  // "@faq.levels".
  std::shared_ptr<const std::string> textAsset;
  SpritePtr select_Sprite;
  SpritePtr unselect_Sprite;
  Ref<GameObject> SelectionContent;
  TemplatePtr selectionButtonTemplate;
  std::vector<SpritePtr> sprites;
  Ref<FAQSelectionButton> currentSelection;
  bool IsInitlized = false;
};
