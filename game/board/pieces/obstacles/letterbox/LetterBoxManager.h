#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/board/core/level/BoardManager.h"

class Signals;
struct OnActiveBoardChangeSignal;

// Hands every move to the letter boxes of the active area, and shuts them for good when their goal is met.
class LetterBoxManager final : public BoardManager<LetterBoxManager> {
 public:
  static void Describe(Description<LetterBoxManager>& type);

  void Init(const CandyLevelModelData& _LevelModel);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  void Clear() override { BoardsOfLetterBox.clear(); }
  void RegisterMove() override;
  // Every area counts, with boxes or without.
  bool IsNextBoardAreaContainsLetterBoxes(int CurrentBoard) const;
  // Whether the last move was made before the one ahead of it had come to rest.
  bool IsHurried() const { return isHurried; }
  // Once the board is idle and so much later: raises AllPermanentlyClosed and closes all, if the goal is met by then.
  void CheckGoalSoon(float delay);
  // Only while AllPermanentlyClosed is raised.
  void CloseAllIfTargetAchieved();

  void OnStart() override;
  void OnActiveBoardChange(const OnActiveBoardChangeSignal& signal);

  bool AllPermanentlyClosed = false;
  std::vector<int> BoardsOfLetterBox;
  // -1 stands for every area.
  int ActiveBoard = -1;

 private:
  Routine CheckGoal(float delay);

  Ref<Signals> _signalBus;
  Running rest;
  bool isHurried = false;
};
