#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "game/core/store/DBKeys.h"
#include "game/startup/delivery/versions/BundleVersions.h"

// The versions of all bundles that this device knows. They come from the template, until a list is stored under `kKey`.
template <class Entry, const char* kKey>
class BundleDataContainer {
 public:
  using Published = std::map<int, Entry>;

  static void Describe(Description<BundleDataContainer>& type) { type.Field("data", &BundleDataContainer::data); }
  // Reads the fields of a version document. Ignores a field if its name isn't a number, or if its text isn't an entry.
  static void ReadPublished(const Fields& members, Published& published);

  // Reads the stored list, if there is one. Adds the template's entries that it lacks.
  void LoadData();
  void SaveData() const;
  // Returns the first entry of this area or level, or null.
  Entry* FindData(int number);
  // Copies the published versions into the existing entries.
  void SetData(const Published& serverData);
  // Returns the entries in the form of a version document: each one as JSON text under its number.
  Fields ToDictionary() const;

  std::vector<Entry> data;
};

using AreaBundleDataContainer = BundleDataContainer<EpisodeBundleData, DBKeys::BundleAreaDataKey>;
using LevelBundleDataContainer = BundleDataContainer<LevelBundleData, DBKeys::BundleLevelDataKey>;

extern template class BundleDataContainer<EpisodeBundleData, DBKeys::BundleAreaDataKey>;
extern template class BundleDataContainer<LevelBundleData, DBKeys::BundleLevelDataKey>;
