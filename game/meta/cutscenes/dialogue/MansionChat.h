#pragma once

#include <string>
#include <vector>

#include "engine/objects/Description.h"

// Where a character stands in the dialogue window.
NAMED_ENUM(Side, None = 0, Left = 10, Leftin = 20, LeftLast = 30, Right = 40, Rightin = 50, RightLast = 60);

inline bool IsRightHand(Side side) { return side >= Side::Right; }

// One character on screen during a speech.
struct Speaker {
  static void Describe(Description<Speaker>& type);

  // Only the pet's has a meaning.
  std::string speakerName;
  // The portrait. Its first letter is the character's code; 'C' is the episode's guest.
  std::string spriteName;
  // A slot that shows somebody else lets him leave first.
  std::string speakerId;
  std::string emotionTemplateName;
  bool DeleteEmotionTemplate = false;
  Side side = Side::None;
  // For a slot with the phone's frame.
  std::string customBg;
};

// One line of a dialogue.
struct Speech {
  static void Describe(Description<Speech>& type);

  // Of two on one side the later; none for an empty side.
  const Speaker* SpeakerAt(Side where) const;
  std::string GetActiveSpeaker() const;
  std::string GetActiveSpeakerRelatedAnimationStateName() const;

  int order = 0;
  // A term below "Story<episode>/".
  std::string text;
  // Of who speaks.
  Side side = Side::None;
  std::vector<Speaker> speakersList;
  std::string BackgroundName;
  // Any name shows the suspense picture.
  std::string suspenseSpriteName;
  // What it names, to be seen between the speakers: a template of Dialog/Things/.
  std::string Thing;
  bool CanHideInBetweenStoryCharacter = false;
  // The room has just changed: only the speaker's half is dimmed, and the box keeps to him.
  bool IsBesideNews = false;
};

struct MansionChat {
  static void Describe(Description<MansionChat>& type);

  std::string id;
  std::vector<Speech> speechs;
};
