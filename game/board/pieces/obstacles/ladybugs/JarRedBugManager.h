#pragma once

#include "engine/objects/Lock.h"
#include "game/board/core/level/BoardManager.h"

class Signals;

// Answers the questions about ladybugs that concern the whole active area.
class JarRedBugManager final : public BoardManager<JarRedBugManager> {
 public:
  static void Describe(Description<JarRedBugManager>& type);

  void Init(const CandyLevelModelData& /*levelModel*/) { CurrentBoardLadyBugs(); }
  void Clear() override;
  // Begins anew, and counts the jars that stand over a piece.
  int CurrentBoardLadyBugs();
  void IncrementReleasedLadybugCount() { ++_releasedLadybugCount; }
  bool IsBoardLadybugFree() const { return _totalLadybugCount != 0 && _releasedLadybugCount == _totalLadybugCount; }
  // From the hit on its jar on until it sits.
  Lock AwaitLadybug(Owner owner) { return onTheirWay.Take("ladybug", owner); }
  // Whether a ladybug sits on any candy, or is on its way to one.
  bool IsCurrentBoardHavingKLadyBugsForMultiBoard() const;

  void OnStart() override;

  // From the first hit on a jar of this area on.
  bool IsJarRedBugLevel = false;

 private:
  Ref<Signals> _signalBus;
  int _totalLadybugCount = 0;
  int _releasedLadybugCount = 0;
  LockSet onTheirWay{"ladybugs on their way", LockSet::Counted};
};
