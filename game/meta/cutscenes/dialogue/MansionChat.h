#pragma once

#include <string>
#include <vector>

#include "engine/objects/Description.h"

// Where a character stands in the dialogue window. Leftin and Rightin are nearer to the middle than Left and Right,
// LeftLast and RightLast nearer to the edge.
NAMED_ENUM(Side, None = 0, Left = 10, Leftin = 20, LeftLast = 30, Right = 40, Rightin = 50, RightLast = 60);

inline bool IsRightHand(Side side) { return side >= Side::Right; }

// A character who is on the screen during a line, as its speaker or as a listener.
struct Speaker {
  static void Describe(Description<Speaker>& type);

  // Only used for the cat: "character_19_name" shows the name that the player has given it. All other names come from
  // `spriteName`.
  std::string speakerName;
  // The portrait, for example "D-happy". The first letter is the character's code; 'C' stands for the episode's guest.
  std::string spriteName;
  // Tells characters apart. If the place on the screen shows somebody with another id, they leave first.
  std::string speakerId;
  std::string emotionTemplateName;
  bool DeleteEmotionTemplate = false;
  Side side = Side::None;
  // The background around a character who speaks by phone (SpeakerImage::isPhoneActive).
  std::string customBg;
};

// One line of a dialogue.
struct Speech {
  static void Describe(Description<Speech>& type);

  // Returns the character on this side, or null. If two have the same side, the later one counts.
  const Speaker* SpeakerAt(Side where) const;
  std::string GetActiveSpeaker() const;
  std::string GetActiveSpeakerRelatedAnimationStateName() const;

  int order = 0;
  // The text key without its beginning, "Story<episode>/".
  std::string text;
  // The speaker's side. None for the narrator.
  Side side = Side::None;
  std::vector<Speaker> speakersList;
  std::string BackgroundName;
  // If this is not empty, a dramatic frame is shown. The name itself doesn't matter.
  std::string suspenseSpriteName;
  // A thing that the line mentions, shown between the speakers. The name of a template in Dialog/Things/.
  std::string Thing;
  bool CanHideInBetweenStoryCharacter = false;
  // True for the first line after something has changed in the room. The speech box is then narrower and only the
  // speaker's half of the screen is dimmed, so that the player can see what is new.
  bool IsBesideNews = false;
};

struct MansionChat {
  static void Describe(Description<MansionChat>& type);

  std::string id;
  std::vector<Speech> speechs;
};
