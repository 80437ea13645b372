#pragma once

#include "game/core/records/SerializableData.h"

// How one attempt at a level has ended.
struct KovrinMatch3ResultData final : SavedRecord<KovrinMatch3ResultData> {
  static void Describe(Description<KovrinMatch3ResultData>& type);

  KovrinMatch3ResultData() = default;
  KovrinMatch3ResultData(int isWin, int resultLevel, int remaningMoves, std::string_view /*sessionId*/,
                         int /*sessionIndex*/, int totalMoves)
      : isWin(isWin), resultLevel(resultLevel), remaningMoves(remaningMoves), totalMoves(totalMoves) {}

  // A number from LevelResultType: -1 none, 0 lost, 1 won, 2 quit, 3 undefined.
  int isWin = 0;
  int resultLevel = 0;
  int remaningMoves = 0;
  int totalMoves = 0;
};

// The record "Match3Results": how the player's attempts at levels have ended.
struct KovrinMatch3ResultsData final : SavedRecord<KovrinMatch3ResultsData> {
  static void Describe(Description<KovrinMatch3ResultsData>& type);

  KovrinMatch3ResultsData() = default;
  KovrinMatch3ResultsData(std::vector<std::string> resultsWithString, std::vector<KovrinMatch3ResultData> results,
                          int tryCount, int lastWinTime, int isRandomMode)
      : resultsWithString(std::move(resultsWithString)),
        results(std::move(results)),
        tryCount(tryCount),
        lastWinTime(lastWinTime),
        isRandomMode(isRandomMode) {}

  void serialize() override;
  bool parse() override;

  std::vector<std::string> resultsWithString;
  // Oldest first.
  std::vector<KovrinMatch3ResultData> results;
  // The number of attempts since the last win.
  int tryCount = 0;
  // In Unix seconds.
  int lastWinTime = 0;
  int isRandomMode = 0;
};
