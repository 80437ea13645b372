/*
 * Describes the dialogue data for loading and answers who speaks a line. A dialogue holds
 * speeches, and each speech holds the characters on the screen. The speaker isn't stored
 * separately: the speech names a side, and SpeakerAt looks up who stands there.
 */
#include "game/meta/cutscenes/dialogue/MansionChat.h"

#include <algorithm>

void Speaker::Describe(Description<Speaker>& type) {
  type.Field("speakerName", &Speaker::speakerName)
      .Field("spriteName", &Speaker::spriteName)
      .Field("speakerId", &Speaker::speakerId)
      .Field("emotionTemplateName", &Speaker::emotionTemplateName)
      .Field("DeleteEmotionTemplate", &Speaker::DeleteEmotionTemplate)
      .Field("side", &Speaker::side)
      .Field("customBg", &Speaker::customBg);
}

void Speech::Describe(Description<Speech>& type) {
  type.Field("order", &Speech::order)
      .Field("text", &Speech::text)
      .Field("side", &Speech::side)
      .Field("speakersList", &Speech::speakersList)
      .Field("BackgroundName", &Speech::BackgroundName)
      .Field("suspenseSpriteName", &Speech::suspenseSpriteName)
      .Field("Thing", &Speech::Thing)
      .Field("CanHideInBetweenStoryCharacter", &Speech::CanHideInBetweenStoryCharacter)
      .Field("IsBesideNews", &Speech::IsBesideNews);
}

const Speaker* Speech::SpeakerAt(Side where) const {
  // Searches from the back, so with A and then B both on Left, the result is B. The pointer leads
  // into `speakersList` and is valid while that list stays unchanged.
  const auto found = std::ranges::find(speakersList.rbegin(), speakersList.rend(), where, &Speaker::side);
  return found == speakersList.rend() ? nullptr : &*found;
}

std::string Speech::GetActiveSpeaker() const {
  const Speaker* const speaker = SpeakerAt(side);
  // The id is empty if nobody in the list stands on the speech's side, as can happen with a
  // narrator.
  return speaker ? speaker->speakerId : "";
}

std::string Speech::GetActiveSpeakerRelatedAnimationStateName() const {
  const Speaker* const speaker = SpeakerAt(side);
  // The portrait "D-cheer" is the one exception. Other portraits, and a line without a speaker,
  // give "Speak".
  return speaker && speaker->spriteName == "D-cheer" ? "Cheer" : "Speak";
}

void MansionChat::Describe(Description<MansionChat>& type) {
  type.Field("id", &MansionChat::id).Field("speechs", &MansionChat::speechs);
}
