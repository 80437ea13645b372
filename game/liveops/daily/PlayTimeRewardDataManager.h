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

// The steps of the play-time rewards.
struct TimeRewardPair {
  static void Describe(Description<TimeRewardPair>& type);

  int GetTime(int step) const { return m_timeRewardData.at(size_t(step)).timeInMinutes; }
  int DisplayTime(int step) const { return m_timeRewardData.at(size_t(step)).showInMinutes; }
  const std::vector<ItemAmountPair>& GetItemAmountData(int step) const {
    return m_timeRewardData.at(size_t(step)).itemAmountPair;
  }
  int RewardCounts() const { return int(m_timeRewardData.size()); }
  int ItemRewardCount(int step) const { return int(GetItemAmountData(step).size()); }
  // Of active play; 0 or less once the step is reached.
  int SecondsTo(int step) const;
  // In minutes; 0 when every step is reached.
  int NextTargetTime() const;
  int TimeTillNextTarget() const;

  std::vector<TimeRewardPairData> m_timeRewardData;
};

// The steps that are owed. Each is noted when it is reached, as the game may be killed before it is claimed.
struct PlayTimeRewardStore {
  static void Describe(Description<PlayTimeRewardStore>& type);
  // Empty when none is stored or it cannot be read.
  static PlayTimeRewardStore Load();

  void Save() const;
  // Called when another player has taken the device.
  static void ForgetThisRun() { isOfThisRun = false; }

  // By earlier runs of the game.
  std::vector<int> remainingRewards;
  // By the one that has stored this: they wait in their boxes.
  std::vector<int> waiting;

 private:
  // What is stored was stored by this process.
  static inline bool isOfThisRun = false;
};

// Holds the one list of steps, for the popup, the badge and the hints in other popups, and notes what is reached.
class PlayTimeRewardDataManager final : public Component {
 public:
  static inline Ref<PlayTimeRewardDataManager> Instance;
  static void Describe(Description<PlayTimeRewardDataManager>& type);
  // Earlier runs of the game have left something unpaid.
  static bool On_RewardPending() { return !PlayTimeRewardStore::Load().remainingRewards.empty(); }
  // The steps that earlier runs of the game have left unpaid; whoever calls pays.
  static std::vector<int> TakePending();
  static void MarkClaimed(int step);

  bool IsAnyRewardClaimable() const;
  // The served ones, once they have come.
  const TimeRewardPair& GetPlayTimeRewardSO();
  // All that is owed; it counts as claimed from then on.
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
