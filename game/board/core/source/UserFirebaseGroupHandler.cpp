/*
 * Saves the group name under a key of the local database and keeps one handler object alive across
 * scenes.
 */
#include "game/board/core/source/UserFirebaseGroupHandler.h"

#include "engine/objects/GameObject.h"
#include "game/board/core/source/LevelLoadFromJsonHandler.h"
#include "game/core/store/MyDB.h"

REGISTER(UserFirebaseGroupHandler);

void UserFirebaseGroupHandler::SetMyLevelUserGroup(std::string_view group) {
  MyDB::SETDATA(DBKeys::MyUserGroupId, group, GetTypeClass::StringType());
}

void UserFirebaseGroupHandler::SetGroup(std::string_view group) {
  if (group.empty() || group == MyLevelUserGroup()) return;
  SetMyLevelUserGroup(group);
  if (const auto handler = LevelLoadFromJsonHandler::instance) handler->FatchLevel(MyDB::GetIntData(DBKeys::Level));
}

void UserFirebaseGroupHandler::OnCreated() {
  // A second handler destroys its own object, so `instance` keeps pointing to the first one.
  if (instance) return Object().Destroy();
  instance = this;
  Object().KeepAcrossScenes();
}
