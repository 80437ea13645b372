#pragma once

#include <string>

#include "engine/objects/Ref.h"

class Bundle;

// Opens bundles from a folder on the disk, so that an author can try them without a server. The functions return null
// if the file doesn't exist.
namespace BundleLoadFromFile {

// Returns the path of "AllAssetBundles/" in the data folder.
std::string BundlePath();

Ref<Bundle> LoadTemplateFromFile(int AreaNo);
Ref<Bundle> LoadVideoFromFile(int AreaNo);
Ref<Bundle> LoadMansionLevelFromFile(int minLevel, int maxLevel);

}  // namespace BundleLoadFromFile
