/*
 * Keeps one number in MyDB and, while it is still 0, fills it at the start with the last level
 * that the asset bundles offer. Any other stored number is left alone.
 */
#include "game/startup/delivery/levels/LevelAssetBundleManager.h"

#include "engine/objects/GameObject.h"
#include "game/core/store/MyDB.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(LevelAssetBundleManager);

int LevelAssetBundleManager::MaxLevelInBuild() { return MyDB::GetIntData(DBKeys::MaxLevelInBuild); }

void LevelAssetBundleManager::SetMaxLevel(int level) { MyDB::SETDATA(DBKeys::MaxLevelInBuild, level); }

void LevelAssetBundleManager::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
}

void LevelAssetBundleManager::OnStart() {
  // MyAssetBundleManager::instance must be set by now.
  if (MaxLevelInBuild() == 0) SetMaxLevel(MyAssetBundleManager::instance->GetMaxLevelOfAssetBundle());
}
