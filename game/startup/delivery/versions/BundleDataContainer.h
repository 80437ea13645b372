#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "game/core/store/DBKeys.h"
#include "game/startup/delivery/versions/BundleVersions.h"

// The versions of the bundles that this device holds: as authored, until a list has been stored under the key.
template <class Entry, const char* kKey>
class BundleDataContainer {
 public:
  using Published = std::map<int, Entry>;

  static void Describe(Description<BundleDataContainer>& type) { type.Field("data", &BundleDataContainer::data); }
  // Adds the members of a version document. One whose name is no number, or whose text is no entry, is passed over.
  static void ReadPublished(const Fields& members, Published& published);

  // Takes the stored list, and keeps the authored entries that it lacks. One that cannot be read counts as absent.
  void LoadData();
  void SaveData() const;
  // The first entry of that area or level, or none.
  Entry* FindData(int number);
  // Copies the versions into the entries that there are.
  void SetData(const Published& serverData);
  // As a version document has it: each entry's JSON text under its number.
  Fields ToDictionary() const;

  std::vector<Entry> data;
};

using AreaBundleDataContainer = BundleDataContainer<EpisodeBundleData, DBKeys::BundleAreaDataKey>;
using LevelBundleDataContainer = BundleDataContainer<LevelBundleData, DBKeys::BundleLevelDataKey>;

extern template class BundleDataContainer<EpisodeBundleData, DBKeys::BundleAreaDataKey>;
extern template class BundleDataContainer<LevelBundleData, DBKeys::BundleLevelDataKey>;
