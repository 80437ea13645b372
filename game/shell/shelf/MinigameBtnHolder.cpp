/*
 * Keeps a single holder of the play buttons reachable through `instance`. The first one created
 * stays, and the template supplies its buttons and starting values.
 */
#include "game/shell/shelf/MinigameBtnHolder.h"

#include "engine/objects/GameObject.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(MinigameBtnHolder);

void MinigameBtnHolder::Describe(Description<MinigameBtnHolder>& type) {
  type.Field("mainPlayBtn", &MinigameBtnHolder::mainPlayBtn)
      .Field("minigamePlayBtn", &MinigameBtnHolder::minigamePlayBtn)
      .Field("wantToPlay", &MinigameBtnHolder::wantToPlay)
      .Inject(&MinigameBtnHolder::popupManager);
}

void MinigameBtnHolder::OnCreated() {
  // Returns before `instance` is assigned, so the duplicate never takes the first holder's place.
  if (instance) return Object().Destroy();
  instance = this;
}
