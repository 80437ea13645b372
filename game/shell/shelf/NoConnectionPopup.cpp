#include "game/shell/shelf/NoConnectionPopup.h"

#include "engine/objects/Description.h"

REGISTER(NoConnectionPopup);

void NoConnectionPopup::Describe(Description<NoConnectionPopup>& type) {
  type.Base<GamePopup>().Call("OnInteract", &NoConnectionPopup::OnInteract);
}

void NoConnectionPopup::OnInteract() {
  if (!_closeGame) Close();
}

void NoConnectionPopup::OnClose() {
  GamePopup::OnClose();
  // If the popup is closed in the usual way, PopupManager runs the callback.
  if (IsDestroying) Data.Callback();
}
