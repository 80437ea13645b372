/*
 * Ties JSON field names to the members of area and level entries, and copies an area's two
 * versions from one entry to another.
 */
#include "game/startup/delivery/versions/BundleVersions.h"

void EpisodeBundleData::Describe(Description<EpisodeBundleData>& type) {
  type.Field("EpisodeName", &EpisodeBundleData::EpisodeName)
      .Field("EpisodeNumber", &EpisodeBundleData::EpisodeNumber)
      .Field("EpisodeVideoBundleVersion", &EpisodeBundleData::EpisodeVideoBundleVersion)
      .Field("EpisodePrefabBundleVersion", &EpisodeBundleData::EpisodePrefabBundleVersion);
}

// Leaves the name and the number as they are, so a lookup by number still finds the entry after an
// update.
void EpisodeBundleData::TakeVersions(const EpisodeBundleData& other) {
  EpisodeVideoBundleVersion = other.EpisodeVideoBundleVersion;
  EpisodePrefabBundleVersion = other.EpisodePrefabBundleVersion;
}

void LevelBundleData::Describe(Description<LevelBundleData>& type) {
  type.Field("LevelRangeName", &LevelBundleData::LevelRangeName)
      .Field("LevelNo", &LevelBundleData::LevelNo)
      .Field("LevelBundleVersion", &LevelBundleData::LevelBundleVersion);
}
