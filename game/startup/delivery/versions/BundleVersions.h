#pragma once

#include <string>

#include "engine/objects/Description.h"

// The versions of an area's two bundles. Its JSON text is what is stored and what is published.
struct EpisodeBundleData {
  static void Describe(Description<EpisodeBundleData>& type);

  int Number() const { return EpisodeNumber; }
  void TakeVersions(const EpisodeBundleData& other);

  std::string EpisodeName;
  int EpisodeNumber = 0;
  int EpisodeVideoBundleVersion = 0;
  int EpisodePrefabBundleVersion = 0;
};

// The bundles of a level pack, which is known by one of its levels.
struct LevelBundleData {
  static void Describe(Description<LevelBundleData>& type);

  int Number() const { return LevelNo; }
  void TakeVersions(const LevelBundleData& other) { LevelBundleVersion = other.LevelBundleVersion; }

  std::string LevelRangeName;
  int LevelNo = 0;
  int LevelBundleVersion = 0;
};
