/*
 * Opens the game's store page when the update button is pressed, and leaves the popup open behind
 * it.
 */
#include "game/shell/screens/messages/UpdateVersionPopup.h"

#include "engine/objects/Description.h"
#include "game/core/globals/Links.h"

REGISTER(UpdateVersionPopup);

void UpdateVersionPopup::Describe(Description<UpdateVersionPopup>& type) {
  type.Base<GamePopup>().Call("OnUpdateClicked", &UpdateVersionPopup::OnUpdateClicked);
}

void UpdateVersionPopup::OnUpdateClicked() { Links::OpenGameStore(); }
