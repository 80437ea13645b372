#pragma once

#include <string>

#include "engine/objects/Description.h"

// The versions of an area's two bundles. The device stores this as JSON, and the version document on the server too.
struct EpisodeBundleData {
  static void Describe(Description<EpisodeBundleData>& type);

  int Number() const { return EpisodeNumber; }
  void TakeVersions(const EpisodeBundleData& other);

  std::string EpisodeName;
  int EpisodeNumber = 0;
  int EpisodeVideoBundleVersion = 0;
  int EpisodePrefabBundleVersion = 0;
};

// The version of a level pack. `LevelNo` is one of its levels.
struct LevelBundleData {
  static void Describe(Description<LevelBundleData>& type);

  int Number() const { return LevelNo; }
  void TakeVersions(const LevelBundleData& other) { LevelBundleVersion = other.LevelBundleVersion; }

  std::string LevelRangeName;
  int LevelNo = 0;
  int LevelBundleVersion = 0;
};
