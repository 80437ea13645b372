#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Tells of trouble with the save. Its parameters are the terms of the text and of the title.
class SaveTroublePopup final : public GamePopup {
 public:
  static void Describe(Description<SaveTroublePopup>& type);

  void OnPopupOpen() override;
  // Closes also while a tutorial runs.
  void OnCloseButtonClick() override;

 private:
  Ref<Text> title;
  Ref<Text> text;
};
