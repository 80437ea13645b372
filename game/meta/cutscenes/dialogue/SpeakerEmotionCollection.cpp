/*
 * Holds the list of thoughts that a dialogue can refer to by name, and finds one of them.
 */
#include "game/meta/cutscenes/dialogue/SpeakerEmotionCollection.h"

#include <algorithm>

void ChatEmotionData::Describe(Description<ChatEmotionData>& type) {
  type.Field("Name", &ChatEmotionData::Name)
      .Field("Type", &ChatEmotionData::Type)
      .Field("ItemPrefab", &ChatEmotionData::ItemPrefab)
      .Field("Icon", &ChatEmotionData::Icon);
}

void SpeakerEmotionCollection::Describe(Description<SpeakerEmotionCollection>& type) {
  type.Field("Emotions", &SpeakerEmotionCollection::Emotions);
}

const ChatEmotionData* SpeakerEmotionCollection::GetByName(std::string_view name) const {
  // If two entries share a name, the first one wins. The result points into `Emotions`, so it is
  // only valid while that list stays unchanged.
  const auto found = std::ranges::find(Emotions, name, &ChatEmotionData::Name);
  return found == Emotions.end() ? nullptr : &*found;
}
