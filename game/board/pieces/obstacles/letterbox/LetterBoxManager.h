#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/board/core/level/BoardManager.h"

class Signals;
struct OnActiveBoardChangeSignal;

// Tells the letter boxes in the active area about every move of the player. Closes them for good when their goal is
// met.
class LetterBoxManager final : public BoardManager<LetterBoxManager> {
 public:
  static void Describe(Description<LetterBoxManager>& type);

  void Init(const CandyLevelModelData& _LevelModel);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  void Clear() override { BoardsOfLetterBox.clear(); }
  void RegisterMove() override;
  // Despite the name, true if there is a next area at all, with letter boxes or without.
  bool IsNextBoardAreaContainsLetterBoxes(int CurrentBoard) const;
  // True if the player made the last move before the board was idle again after the previous one.
  bool IsHurried() const { return isHurried; }
  // Waits until the board is idle, and then for `delay` seconds. If the goal is met by then, sets AllPermanentlyClosed
  // and closes all boxes.
  void CheckGoalSoon(float delay);
  // Closes all boxes for good, but only if AllPermanentlyClosed is set.
  void CloseAllIfTargetAchieved();

  void OnStart() override;
  void OnActiveBoardChange(const OnActiveBoardChangeSignal& signal);

  bool AllPermanentlyClosed = false;
  std::vector<int> BoardsOfLetterBox;
  // The area whose boxes are told about moves. -1 means all areas.
  int ActiveBoard = -1;

 private:
  Routine CheckGoal(float delay);

  Ref<Signals> _signalBus;
  Running rest;
  bool isHurried = false;
};
