#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct TimeRewardPairData {
  static void Describe(Description<TimeRewardPairData>& type);

  int timeInMinutes = 0;
  int showInMinutes = 0;
  std::vector<ItemAmountPair> itemAmountPair;
};

// The steps of the play-time rewards. Each has a number of minutes and a reward.
struct TimeRewardPair {
  static void Describe(Description<TimeRewardPair>& type);

  int GetTime(int step) const { return m_timeRewardData.at(size_t(step)).timeInMinutes; }
  int DisplayTime(int step) const { return m_timeRewardData.at(size_t(step)).showInMinutes; }
  const std::vector<ItemAmountPair>& GetItemAmountData(int step) const {
    return m_timeRewardData.at(size_t(step)).itemAmountPair;
  }
  int RewardCounts() const { return int(m_timeRewardData.size()); }
  int ItemRewardCount(int step) const { return int(GetItemAmountData(step).size()); }
  // Returns how many seconds of active play are missing until the step is reached, or 0 or less if it is.
  int SecondsTo(int step) const;
  // These two tell when the next step is reached: the first in minutes since the game was started, the second in
  // minutes from now. They return 0 or less if the player has reached all steps.
  int NextTargetTime() const;
  int TimeTillNextTarget() const;

  std::vector<TimeRewardPairData> m_timeRewardData;
};

// The steps that the player has reached but not claimed. A step is stored at once, because the game may be killed
// before the player claims it.
struct PlayTimeRewardStore {
  static void Describe(Description<PlayTimeRewardStore>& type);
  // Returns an empty record if none is stored or if it can't be read.
  static PlayTimeRewardStore Load();

  void Save() const;
  // Call this when the device is wiped, for example for another player. Steps that are in the store afterwards then
  // count as left by an earlier run of the game.
  static void ForgetThisRun() { isOfThisRun = false; }

  // Steps that earlier runs of the game have left unclaimed.
  std::vector<int> remainingRewards;
  // Steps that were reached in the run that has stored this record. They wait in their boxes.
  std::vector<int> waiting;

 private:
  // Whether the stored record was written by this process.
  static inline bool isOfThisRun = false;
};

// Holds the steps for all screens that show them, and stores which ones the player has reached.
class PlayTimeRewardDataManager final : public Component {
 public:
  static inline Ref<PlayTimeRewardDataManager> Instance;
  static void Describe(Description<PlayTimeRewardDataManager>& type);
  // Whether earlier runs of the game have left unclaimed steps.
  static bool On_RewardPending() { return !PlayTimeRewardStore::Load().remainingRewards.empty(); }
  // Returns the unclaimed steps of earlier runs, and removes them from the store. The caller pays them.
  static std::vector<int> TakePending();
  static void MarkClaimed(int step);

  bool IsAnyRewardClaimable() const;
  // Returns the steps from the content server, or the built-in ones until those have arrived.
  const TimeRewardPair& GetPlayTimeRewardSO();
  // Returns the rewards of all unclaimed steps, also from earlier runs, and marks them as claimed. The caller pays
  // them.
  LiveEvent::Rewards TakeReached();

  void OnCreated() override;
  void OnStart() override;

 private:
  Routine WatchSteps();
  void TakeServedSteps();
  std::vector<int> StepsWaiting() const;
  void NoteWaiting() const;
  void PayOlderDay();

  bool isServed = false;
  std::shared_ptr<TimeRewardPair> m_timeRewardPair;
};
