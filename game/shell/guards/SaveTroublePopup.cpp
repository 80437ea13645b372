#include "game/shell/guards/SaveTroublePopup.h"

#include "engine/ui/Text.h"

REGISTER(SaveTroublePopup);

void SaveTroublePopup::Describe(Description<SaveTroublePopup>& type) {
  type.Base<GamePopup>().Field("title", &SaveTroublePopup::title).Field("text", &SaveTroublePopup::text);
}

void SaveTroublePopup::OnPopupOpen() {
  const std::string trouble = Data.Parameter<std::string>(0).value_or("SaveTrouble.CannotSave");
  title->SetTerm(trouble + ".Title");
  text->SetTerm(trouble);
}

void SaveTroublePopup::OnCloseButtonClick() {
  if (IsClosing()) return;
  Data.CloseButtonClickCallBack();
  Close();
}
