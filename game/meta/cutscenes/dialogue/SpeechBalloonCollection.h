#pragma once

#include <string>
#include <vector>

#include "engine/objects/Description.h"

// The occasion of a remark. Those of a level's outcome have the numbers and names of the result tracker's verdicts.
NAMED_ENUM(SpeechBubbleType, Default = 0, Match3Win = 1, Match3EasyWin = 2, Match3LastMoveWin = 3, Match3Lose = -1,
           Match3LosesInRow = -2, Match3Quit = 10, TipLevel = 20, UserClick = 1001);

struct SpeechBubbleData {
  static void Describe(Description<SpeechBubbleData>& type);

  float Duration = 3;
  // A portrait's name, as a Speaker's spriteName.
  std::string SpeakerId;
  // A term.
  std::string Text;
};

// A group of short lines.
struct SpeechBubble {
  static void Describe(Description<SpeechBubble>& type);

  std::string Name;
  SpeechBubbleType Type = SpeechBubbleType::Default;
  bool onlyOneRandomPlay = false;
  std::vector<::SpeechBubbleData> SpeechBubbleData;
};

struct SpeechBalloonCollection {
  static void Describe(Description<SpeechBalloonCollection>& type);

  // None for an unknown one.
  const ::SpeechBubble* FindGroup(std::string_view name) const;
  // For authors' tools.
  void FindSpeechBubbleByName() { FoundBubble = FindGroup(SpeechBubbleName); }

  std::vector<::SpeechBubble> SpeechBubble;
  std::string SpeechBubbleName;
  const ::SpeechBubble* FoundBubble = nullptr;
};
