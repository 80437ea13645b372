#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Its parameter is the term of the text; that term with ".Title" is the title's.
class SaveTroublePopup final : public GamePopup {
 public:
  static void Describe(Description<SaveTroublePopup>& type);

  void OnPopupOpen() override;
  // Also while a tutorial runs.
  void OnCloseButtonClick() override;

 private:
  Ref<Text> title;
  Ref<Text> text;
};
