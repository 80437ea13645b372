/*
 * Counts the jars of the active area and tells whether ladybugs are still sitting on candies or
 * flying. The count is made anew when the active area changes.
 */
#include "game/board/pieces/obstacles/ladybugs/JarRedBugManager.h"

#include "engine/inject/Signals.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(JarRedBugManager);

void JarRedBugManager::Describe(Description<JarRedBugManager>& type) { type.Inject(&JarRedBugManager::_signalBus); }

// The locks of ladybugs on their way are not touched, so those in flight still count.
void JarRedBugManager::Clear() {
  IsJarRedBugLevel = false;
  _totalLadybugCount = _releasedLadybugCount = 0;
}

int JarRedBugManager::CurrentBoardLadyBugs() {
  Clear();
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (!square.HasDropItem()) continue;
    // Adds 1 for each matching obstacle, however many ladybugs the jar holds.
    for (const ObstacleModelPtr& obstacle : square.container->obstaclesItemModel)
      _totalLadybugCount += CandyDropItemTypeExtensions::IsJarRedBug(obstacle->type);
  }
  return _totalLadybugCount;
}

bool JarRedBugManager::IsCurrentBoardHavingKLadyBugsForMultiBoard() const {
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (square.HasRedBugOnCandy()) return true;
  }
  // A ladybug in flight is not on a candy yet, so the locks are checked as well.
  return !onTheirWay.IsFree();
}

void JarRedBugManager::OnStart() {
  _signalBus->Subscribe<OnActiveBoardChangeSignal>(this, [this] { CurrentBoardLadyBugs(); });
}
