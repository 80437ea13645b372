#pragma once

#include <string>

#include "engine/objects/Description.h"
#include "engine/objects/Enum.h"

// How the analysis is to play a level. In the texts every cell is followed by ";".
struct MatchLevelCheckSettings {
  static void Describe(Description<MatchLevelCheckSettings>& type);
  static std::string GetHeader();
  std::string ToString() const;

  // Ends in a path separator.
  std::string CreatedreportFolder;
  std::string labeledWith;
  int AIautoPlayRepeatAmount = 0;
  // 0 or less keeps the level's own.
  int maximumMoves = 0;
  int levelNo = 0;
  std::string levelType;
  float timeScale = 3;
};

NAMED_ENUM(PrototypeRunResultState, Win = 0, Fail = 1);

// One run of the analysis.
struct Match3LevelCheckRunReport {
  // The header.
  static std::string GetResultString();
  std::string ToString() const;

  PrototypeRunResultState WinFailState{};
  bool isMultipleBoard = false;
  int movesPerformed = 0;
  // How much of the first and of the second goal is done, from 0 to 1.
  float targetPercentageW = 0;
  float targetPercentageX = 0;
  int powerBoostsPerformed = 0;
  int powerBoostsUsed = 0;
  int MultiColorBoosterComboUsed = 0;
  int MultiColorBoosterBombUsed = 0;
  int MultiColorBoosterRocketUsed = 0;
  int MultiColorBoosterPropellerUsed = 0;
  int MultiColorBoosterMultiColorBoosterUsed = 0;
  int bombUsed = 0;
  int RocketUsed = 0;
  int PropellerUsed = 0;
};
