#include "game/services/accounts/teams/InitializeUserData.h"

#include "engine/objects/Description.h"
#include "game/services/accounts/teams/APIHandler.h"

REGISTER(InitializeUserData);

void InitializeUserData::OnStart() {
  if (APIHandler::THIS) APIHandler::THIS->LoadAllUser({this, [](bool loaded) { UserDataLoaded.Raise(loaded); }});
}
