/*
 * Becomes ready after one frame, and hands out settings and a test group from memory.
 */
#include "game/core/services/KovrinMainManager.h"

#include "engine/device/System.h"
#include "engine/time/Routine.h"

REGISTER(KovrinMainManager);

void KovrinMainManager::OnStart() { Run(GetReady()); }

Routine KovrinMainManager::GetReady() {
  co_await NextFrame();
  // Set after the frame's wait, so a SetOfflineReady(false) made before then is overwritten.
  offlineReady = true;
  _isReady = true;
}

std::string KovrinMainManager::getSettings(std::string_view key, std::string_view defaultValue) const {
  const auto setting = _settings.find(key);
  return setting == _settings.end() ? std::string(defaultValue) : setting->second;
}

const std::string& KovrinMainManager::getTestGroup() {
  // The first request fixes the group, and later ones return the same member by reference.
  if (testGroup.empty()) testGroup = TEST_GROUP_A;
  return testGroup;
}

void KovrinStoreHelper::OpenStoreLink(KovrinMainManager&) { System::Current().OpenAddress(""); }
