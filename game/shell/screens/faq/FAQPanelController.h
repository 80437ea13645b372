#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Template.h"

class FAQFieldView;
class FAQSelectionButton;

// The topics of the help screen, beside the questions of the selected one.
class FAQPanelController final : public Component {
 public:
  static inline Ref<FAQPanelController> instance;

  static void Describe(Description<FAQPanelController>& type);

  // Makes the topics' buttons and selects the first; only once.
  void LoadDataFromXML();
  void ShowField(FAQSelectionButton& button);
  // The first icon stands in for missing ones.
  SpritePtr GetSprite(int index) const;

  void OnCreated() override { instance = this; }

  Ref<FAQFieldView> fAQFieldView;

 private:
  // See FAQReader. Its texts may be "@terms".
  std::shared_ptr<const std::string> textAsset;
  SpritePtr select_Sprite;
  SpritePtr unselect_Sprite;
  Ref<GameObject> SelectionContent;
  TemplatePtr selectionButtonTemplate;
  std::vector<SpritePtr> sprites;
  Ref<FAQSelectionButton> currentSelection;
  bool IsInitlized = false;
};
