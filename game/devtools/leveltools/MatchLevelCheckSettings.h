#pragma once

#include <string>

#include "engine/objects/Description.h"
#include "engine/objects/Enum.h"

// The settings for the analysis of a level. GetHeader and ToString return them as two rows of the report. Each cell
// ends in ";".
struct MatchLevelCheckSettings {
  static void Describe(Description<MatchLevelCheckSettings>& type);
  static std::string GetHeader();
  std::string ToString() const;

  // The folder for the report. Ends in "/".
  std::string CreatedreportFolder;
  std::string labeledWith;
  int AIautoPlayRepeatAmount = 0;
  // If this is 0 or less, the level keeps its own number of moves.
  int maximumMoves = 0;
  int levelNo = 0;
  std::string levelType;
  float timeScale = 3;
};

NAMED_ENUM(PrototypeRunResultState, Win = 0, Fail = 1);

// The result of one play during the analysis.
struct Match3LevelCheckRunReport {
  // Returns the header for the rows that ToString returns.
  static std::string GetResultString();
  std::string ToString() const;

  PrototypeRunResultState WinFailState{};
  bool isMultipleBoard = false;
  int movesPerformed = 0;
  // These two say how much of the first goal and of the second goal was reached, from 0 to 1.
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
