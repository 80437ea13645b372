/*
 * Describes the make-over tasks for loading and finds one by its number with a linear search.
 */
#include "game/meta/cutscenes/commands/SkinSetCollection.h"

#include <algorithm>

void SkinSetData::Describe(Description<SkinSetData>& type) {
  type.Field("MainTaskID", &SkinSetData::MainTaskID)
      .Field("areaNo", &SkinSetData::areaNo)
      .Field("TaskType", &SkinSetData::TaskType);
}

void SkinSetCollection::Describe(Description<SkinSetCollection>& type) {
  type.Field("skinSets", &SkinSetCollection::skinSets);
}

const SkinSetData* SkinSetCollection::GetSkinSet(int skinSetId) const {
  // If two tasks have the same number, the first one counts. The returned pointer leads into
  // `skinSets`, so it must not be kept across a change of that vector.
  const auto found = std::ranges::find(skinSets, skinSetId, &SkinSetData::MainTaskID);
  return found == skinSets.end() ? nullptr : &*found;
}
