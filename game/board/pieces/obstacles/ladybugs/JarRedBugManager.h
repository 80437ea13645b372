#pragma once

#include "engine/objects/Lock.h"
#include "game/board/core/level/BoardManager.h"

class Signals;

// Knows whether there are still ladybugs in the active area.
class JarRedBugManager final : public BoardManager<JarRedBugManager> {
 public:
  static void Describe(Description<JarRedBugManager>& type);

  void Init(const CandyLevelModelData& /*levelModel*/) { CurrentBoardLadyBugs(); }
  void Clear() override;
  // Sets all counts to 0. Then counts the jars that cover a piece, and returns their number.
  int CurrentBoardLadyBugs();
  void IncrementReleasedLadybugCount() { ++_releasedLadybugCount; }
  bool IsBoardLadybugFree() const { return _totalLadybugCount != 0 && _releasedLadybugCount == _totalLadybugCount; }
  // Returns a lock. While any such lock is held, a ladybug counts as being on its way to a candy. The jar holds one
  // from the hit until the ladybug flies off, and the flying ladybug holds another until it has landed.
  Lock AwaitLadybug(Owner owner) { return onTheirWay.Take("ladybug", owner); }
  // True if a ladybug sits on a candy, or is on its way to one.
  bool IsCurrentBoardHavingKLadyBugsForMultiBoard() const;

  void OnStart() override;

  // True after the first hit on a jar in the active area.
  bool IsJarRedBugLevel = false;

 private:
  Ref<Signals> _signalBus;
  int _totalLadybugCount = 0;
  int _releasedLadybugCount = 0;
  LockSet onTheirWay{"ladybugs on their way", LockSet::Counted};
};
