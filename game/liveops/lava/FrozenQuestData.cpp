/*
 * Works out the prize and how many players are left. FrozenQuestEvent divides the prize by the
 * count at the top of the climb, so the count must not be 0.
 */
#include "game/liveops/lava/FrozenQuestData.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/time/Random.h"
#include "game/liveops/lava/FrozenQuestEvent.h"

void FrozenQuestData::Describe(Description<FrozenQuestData>& type) {
  using Self = FrozenQuestData;
  type.Field("totalLevelStreakToCompleteForWin", &Self::totalLevelStreakToCompleteForWin)
      .Field("totalNumberOfPlayersThatCanJoin", &Self::totalNumberOfPlayersThatCanJoin)
      .Field("playersToAdd", &Self::playersToAdd)
      .Field("minimumPlayTimeRequiredInMinutes", &Self::minimumPlayTimeRequiredInMinutes)
      .Field("totalRewardCoins", &Self::totalRewardCoins)
      .Field("levelPlayersLeftCurves", &Self::levelPlayersLeftCurves);
}

int FrozenQuestData::_totalRewardCoins() const {
  const Ref<FrozenQuestEvent> quest = FrozenQuestEvent::Instance;
  if (!quest || !quest->IsABTestingDataLoaded) return totalRewardCoins;
  // Both lists have a first entry here, because SetABTestingData sets IsABTestingDataLoaded only
  // after checking that.
  return quest->_ABTestingdata.list.front().rewardList.front().amount;
}

int FrozenQuestData::GetTotalPlayersLeft(int randomSeed, int streak) const {
  if (levelPlayersLeftCurves.empty()) return 1;
  const int top = totalLevelStreakToCompleteForWin;
  const int checkpoint = std::clamp(streak, 0, top);
  // Use a random series of its own. Seeding the shared one would make the boards of the next levels repeat.
  Random chance(randomSeed);
  const Curve& curve = levelPlayersLeftCurves[chance.Next(0, int(levelPlayersLeftCurves.size()))];
  int offset = 0;
  // Draws once per checkpoint and keeps the last number. A streak of 2 makes three draws and keeps
  // the third, so a checkpoint gets the same offset on each call.
  for (int i = 0; i <= checkpoint; ++i) offset = int(chance.Next(playersToAdd.x, playersToAdd.y));
  const float standing =
      curve.At(top == 0 ? 0 : float(checkpoint) / float(top)) * float(totalNumberOfPlayersThatCanJoin);
  // With 100 players, a curve value of 0.5 and an offset of 5, 55 are left. At a curve value of 1,
  // the sum of 105 is cut to 100.
  return std::max(1, std::min(int(standing) + offset, totalNumberOfPlayersThatCanJoin));
}
