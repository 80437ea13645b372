/*
 * Fills a popup's text and title from the text keys passed as its parameters, with the "cannot
 * save" texts as a fallback for absent keys.
 */
#include "game/shell/guards/SaveTroublePopup.h"

#include "engine/draw/text/Markup.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

REGISTER(SaveTroublePopup);

void SaveTroublePopup::Describe(Description<SaveTroublePopup>& type) {
  type.Base<GamePopup>().Field("title", &SaveTroublePopup::title).Field("text", &SaveTroublePopup::text);
}

void SaveTroublePopup::OnPopupOpen() {
  // Markup::Literal keeps characters in the player's name from being read as markup.
  text->SetTerm(Data.Parameter<std::string>(0).value_or("SaveTrouble.CannotSave"),
                Markup::Literal(SPrefs::GetString(DBKeys::Login_UserName)));
  title->SetTerm(Data.Parameter<std::string>(1).value_or("SaveTrouble.CannotSave.Title"));
}

void SaveTroublePopup::OnCloseButtonClick() {
  // A second tap during closing must not run the callback again.
  if (IsClosing()) return;
  Data.CloseButtonClickCallBack();
  Close();
}
