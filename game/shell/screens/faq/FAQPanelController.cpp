/*
 * Builds the topic buttons from the help text and keeps track of the selected one. A pressed
 * button calls ShowField, which restyles the old and new buttons and hands the new topic's
 * questions to the field view. The buttons carry their own topic data, so the reader is needed
 * only while they are built.
 */
#include "game/shell/screens/faq/FAQPanelController.h"

#include "game/shell/screens/faq/FAQFieldView.h"
#include "game/shell/screens/faq/FAQSelectionButton.h"

REGISTER(FAQPanelController);

void FAQPanelController::Describe(Description<FAQPanelController>& type) {
  type.Field("textAsset", &FAQPanelController::textAsset)
      .Field("select_Sprite", &FAQPanelController::select_Sprite)
      .Field("unselect_Sprite", &FAQPanelController::unselect_Sprite)
      .Field("SelectionContent", &FAQPanelController::SelectionContent)
      .Field("selectionButtonTemplate", &FAQPanelController::selectionButtonTemplate)
      .Field("sprites", &FAQPanelController::sprites)
      .Field("fAQFieldView", &FAQPanelController::fAQFieldView)
      .Call("LoadDataFromXML", &FAQPanelController::LoadDataFromXML);
}

void FAQPanelController::LoadDataFromXML() {
  // The flag is set before reading, so text that can't be read isn't tried again. There are then
  // no buttons and no selection.
  if (std::exchange(IsInitlized, true)) return;
  const FAQReader reader(textAsset ? *textAsset : "");
  const FAQReader::Dict& topics = reader.plist.Dict;
  for (int i = 0; i < std::ssize(topics.Key); ++i) {
    const Ref<FAQSelectionButton> button = selectionButtonTemplate->Spawn<FAQSelectionButton>(SelectionContent);
    // Names and contents are separate lists that belong together by position. A topic name without
    // contents gets an empty list of questions.
    button->Initialize(i, topics.Key[i], i < std::ssize(topics.Dict2) ? topics.Dict2[i] : FAQReader::Dict(),
                       GetSprite(i));
    button->UnselectButton(unselect_Sprite);
    // This must follow Initialize and UnselectButton: ShowField reads the button's data, and a
    // later UnselectButton would undo the selected look.
    if (i == 0) ShowField(*button);
  }
}

void FAQPanelController::ShowField(FAQSelectionButton& button) {
  // Pressing the selected topic again changes nothing, so an open answer stays open.
  if (currentSelection && currentSelection->index == button.index) return;
  if (currentSelection) currentSelection->UnselectButton(unselect_Sprite);
  currentSelection = &button;
  button.SelectButton(select_Sprite);
  fAQFieldView->OnViewSelect(button.heading, button.plistElement);
}

SpritePtr FAQPanelController::GetSprite(int index) const {
  // With 3 sprites, index 2 gets the last one and index 5 gets the first.
  return sprites.empty() ? nullptr : sprites[index < std::ssize(sprites) ? index : 0];
}
