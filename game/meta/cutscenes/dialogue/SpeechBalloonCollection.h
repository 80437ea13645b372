#pragma once

#include <string>
#include <vector>

#include "engine/objects/Description.h"

// The occasion of a remark, for example a lost level. The results of a level have the same numbers as in
// Match3LevelResultType.
NAMED_ENUM(SpeechBubbleType, Default = 0, Match3Win = 1, Match3EasyWin = 2, Match3LastMoveWin = 3, Match3Lose = -1,
           Match3LosesInRow = -2, Match3Quit = 10, TipLevel = 20, UserClick = 1001);

struct SpeechBubbleData {
  static void Describe(Description<SpeechBubbleData>& type);

  float Duration = 3;
  // The name of a portrait, like Speaker::spriteName.
  std::string SpeakerId;
  // The text key of the line.
  std::string Text;
};

// A remark of one or more short lines. With `onlyOneRandomPlay` only one of them is shown.
struct SpeechBubble {
  static void Describe(Description<SpeechBubble>& type);

  std::string Name;
  SpeechBubbleType Type = SpeechBubbleType::Default;
  bool onlyOneRandomPlay = false;
  std::vector<::SpeechBubbleData> SpeechBubbleData;
};

struct SpeechBalloonCollection {
  static void Describe(Description<SpeechBalloonCollection>& type);

  // Returns null if there is no remark with this name.
  const ::SpeechBubble* FindGroup(std::string_view name) const;
  // For authoring tools.
  void FindSpeechBubbleByName() { FoundBubble = FindGroup(SpeechBubbleName); }

  std::vector<::SpeechBubble> SpeechBubble;
  std::string SpeechBubbleName;
  const ::SpeechBubble* FoundBubble = nullptr;
};
