#pragma once

#include <string>

#include "engine/objects/Ref.h"

class Bundle;

// Opens bundles from a folder on the disk, so that an author can try one without a server. None when it is missing.
namespace BundleLoadFromFile {

// "AllAssetBundles/" in the data folder.
std::string BundlePath();

Ref<Bundle> LoadTemplateFromFile(int AreaNo);
Ref<Bundle> LoadVideoFromFile(int AreaNo);
Ref<Bundle> LoadMansionLevelFromFile(int minLevel, int maxLevel);

}  // namespace BundleLoadFromFile
