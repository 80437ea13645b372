/*
 * Builds the path of a bundle from the folder, a prefix of MyAssetBundleManager and the numbers,
 * and opens the file through Bundles.
 */
#include "game/startup/delivery/bundles/BundleLoadFromFile.h"

#include "engine/bundles/Bundles.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Format.h"
#include "game/core/services/DebugClass.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

namespace {

Ref<Bundle> OpenOfArea(std::string_view prefix, int area) {
  const std::string file = Concat(BundleLoadFromFile::BundlePath(), prefix, area);
  // With the error code, `exists` doesn't throw: a path that can't be checked is treated like a
  // missing file.
  if (std::error_code unreadable; std::filesystem::exists(file, unreadable)) return Bundles::OpenFile(file);
  DebugClass::DebugErrorMessage("FileNotAvailable", area);
  return nullptr;
}

}  // namespace

std::string BundleLoadFromFile::BundlePath() { return UserFiles::PathOf("AllAssetBundles").string() + "/"; }

Ref<Bundle> BundleLoadFromFile::LoadTemplateFromFile(int AreaNo) {
  return OpenOfArea(MyAssetBundleManager::AreaOrEpisodeTemplatePrefix, AreaNo);
}

Ref<Bundle> BundleLoadFromFile::LoadVideoFromFile(int AreaNo) {
  return OpenOfArea(MyAssetBundleManager::StoryVideoTemplatePrefix, AreaNo);
}

// The prefix is a pattern that takes both level numbers. Unlike OpenOfArea, this passes the path
// on without checking for the file.
Ref<Bundle> BundleLoadFromFile::LoadMansionLevelFromFile(int minLevel, int maxLevel) {
  return Bundles::OpenFile(BundlePath() + Format(MyAssetBundleManager::MansionLevelPrefix, minLevel, maxLevel));
}
