/*
 * Compares the version number in the player's saved data with the running one, and leaves the
 * outcome in the static `updateActionPending`. One instance survives scene changes, and does the
 * comparison when it starts.
 */
#include "game/core/app/UpdateAppManager.h"

#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"

REGISTER(UpdateAppManager);

namespace {

// Level 3 is still quiet, since 3 > 3 is false.
constexpr int kLastQuietLevel = 3;

}  // namespace

int UpdateAppManager::RunningVersionNumber() {
  return GameUtilities::GetVersionNumberFromString(Device::Current().appVersion);
}

bool UpdateAppManager::CanClaimUpdateReward() {
  // With 122 stored and 123 running, there is a reward; with 123 stored, there is none.
  return MyDB::HasKey(DBKeys::lastUpdateVersion) &&
         MyDB::GetIntData(DBKeys::lastUpdateVersion) < RunningVersionNumber();
}

bool UpdateAppManager::UpdateShowLevelCondition() { return MyDB::GetIntData(DBKeys::Level) > kLastQuietLevel; }

void UpdateAppManager::TestVersionString() {
  DebugClass::DebugErrorMessage("Version String : ", Device::Current().appVersion, " , Int Number ",
                                RunningVersionNumber(), " ");
}

void UpdateAppManager::OnEnabled() {
  // A later copy removes itself, so the first stays the instance.
  if (instance && instance != this) return Object().Destroy();
  instance = this;
  Object().KeepAcrossScenes();
}

void UpdateAppManager::OnStart() {
  // Writes only if no version is stored. An older number must survive until the check below, or an
  // update would go unnoticed.
  if (!MyDB::HasKey(DBKeys::lastUpdateVersion)) MyDB::SETDATA(DBKeys::lastUpdateVersion, RunningVersionNumber());
  if (CanClaimUpdateReward()) OnFoundUpdateRewardCandidate();
}
