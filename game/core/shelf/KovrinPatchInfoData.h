/*
 * Defines a saved record with the two versions and the time of a patch.
 */
#pragma once

#include "game/core/records/SerializableData.h"

// The version of a content patch.
struct KovrinPatchInfoData final : SavedRecord<KovrinPatchInfoData> {
  static void Describe(Description<KovrinPatchInfoData>& type);

  KovrinPatchInfoData() = default;
  // Takes the texts by value and moves them, so temporaries aren't copied.
  KovrinPatchInfoData(std::string appVersion, std::string dataVersion, int patchTime)
      : AppVersion(std::move(appVersion)), DataVersion(std::move(dataVersion)), PatchTime(patchTime) {}

  std::string AppVersion;
  std::string DataVersion;
  int PatchTime = 0;
};
