#include "game/services/accounts/teams/InitializeUserData.h"

#include "engine/objects/Description.h"
#include "game/services/accounts/teams/APIHandler.h"

REGISTER(InitializeUserData);

void InitializeUserData::OnStart() {
  if (!APIHandler::THIS) return;
  // Without the loader: on a slow line it would keep the player from his next level.
  APIHandler::THIS->LoadAllUser({this, [](bool loaded) { UserDataLoaded.Raise(loaded); }}, /*canShowLoading=*/false);
}
