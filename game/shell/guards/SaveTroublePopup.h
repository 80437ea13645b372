#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Tells the player about a problem with the save. The popup's first parameter is the text key of its text, the second
// one that of its title.
class SaveTroublePopup final : public GamePopup {
 public:
  static void Describe(Description<SaveTroublePopup>& type);

  void OnPopupOpen() override;
  // Unlike other popups, this one also closes while a tutorial is running.
  void OnCloseButtonClick() override;

 private:
  Ref<Text> title;
  Ref<Text> text;
};
