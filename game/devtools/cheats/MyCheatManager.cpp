/*
 * Collects a factory for each kind of cheat, and turns them into instances when the list is first
 * requested. A kind registered after that doesn't get into the list.
 */
#include "game/devtools/cheats/MyCheatManager.h"

#include <map>

#include "engine/device/System.h"
#include "game/core/services/KovrinMainManager.h"
#include "game/devtools/cheats/CheatBase.h"

REGISTER(MyCheatManager);

namespace {

// A local static exists from the first call on, so registration works whatever order the source
// files are initialised in.
auto& Kinds() {
  static std::map<std::string, std::shared_ptr<CheatBase> (*)()> kinds;
  return kinds;
}

}  // namespace

void MyCheatManager::Describe(Description<MyCheatManager>& type) { type.Inject(&MyCheatManager::_fluxManager); }

bool MyCheatManager::Register(std::string_view kindName, std::shared_ptr<CheatBase> (*make)()) {
  // False if the name is already taken; the first factory stays.
  return Kinds().emplace(kindName, make).second;
}

const MyCheatManager::CheatList& MyCheatManager::GetCheatList() {
  if (_cheatList) return *_cheatList;
  _cheatList = new CheatList();
  for (const auto& [kindName, make] : Kinds()) _cheatList->emplace_back(make())->kindName = kindName;
  return *_cheatList;
}

bool MyCheatManager::CanCheat() const { return System::IsDevelopmentBuild(); }

bool MyCheatManager::CanInitialize() { return _fluxManager->IsReady(); }

Routine MyCheatManager::InitializeManager() {
  SetManagerReady();
  co_return;
}
