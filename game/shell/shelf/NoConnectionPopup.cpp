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
  // At a hide the manager runs it.
  if (IsDestroying) Data.Callback();
}
