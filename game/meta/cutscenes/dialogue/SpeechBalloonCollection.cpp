/*
 * Describes the fields of the remark data by name and finds a remark in the loaded collection.
 */
#include "game/meta/cutscenes/dialogue/SpeechBalloonCollection.h"

#include <algorithm>

void SpeechBubbleData::Describe(Description<SpeechBubbleData>& type) {
  type.Field("Duration", &SpeechBubbleData::Duration)
      .Field("SpeakerId", &SpeechBubbleData::SpeakerId)
      .Field("Text", &SpeechBubbleData::Text);
}

void SpeechBubble::Describe(Description<SpeechBubble>& type) {
  type.Field("Name", &SpeechBubble::Name)
      .Field("Type", &SpeechBubble::Type)
      .Field("onlyOneRandomPlay", &SpeechBubble::onlyOneRandomPlay)
      .Field("SpeechBubbleData", &SpeechBubble::SpeechBubbleData);
}

void SpeechBalloonCollection::Describe(Description<SpeechBalloonCollection>& type) {
  type.Field("SpeechBubble", &SpeechBalloonCollection::SpeechBubble)
      .Field("SpeechBubbleName", &SpeechBalloonCollection::SpeechBubbleName);
}

// Compares whole names from the front of the list, so the first of several equal names wins. The
// result points into the vector and is valid only until that vector changes.
const SpeechBubble* SpeechBalloonCollection::FindGroup(std::string_view name) const {
  const auto found = std::ranges::find(SpeechBubble, name, &::SpeechBubble::Name);
  return found == SpeechBubble.end() ? nullptr : &*found;
}
