#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

// clang-format off
NAMED_ENUM(EventReward, PartySeason, GrannysMission, MagicBallRush, Playtime, EndlessTreasure, SecretBox, WeeklyChallenge, MergePass,
  SpinWheel, SparklingClean, CarRace, EnergyLeague, VIPOffer, StarterPack, PremiumPack, ExclusivePack, TeamChest,
  TeamContest, DavazuzevIveza, DailyRewards, FrozenQuest, TeamQuest, TaskHunt, GemsPass, EnergyPass, GemsSpinner,
  EnergySpinner, GemBallRush, EnergyBallRush, SparklingGems, SparklingEnergy, GemsTreasure, EnergyTreasure);
// clang-format on

// The built-in rewards of one event. This is a component, so that a template can refer to rewards of any type.
class IEventRewardSO : public Component {
 protected:
  IEventRewardSO() = default;
};

struct EventRewardSO {
  static void Describe(Description<EventRewardSO>& type);

  EventReward eventType{};
  Ref<IEventRewardSO> eventRewardSO;
};

struct AllEventRewardSO {
  static void Describe(Description<AllEventRewardSO>& type);

  std::vector<EventRewardSO> eventRewards;
};

// A catalogue of built-in rewards, by EventReward. The events of this game don't use it: each keeps its own rewards.
class EventRewardManager final : public Component {
 public:
  // The first one that was created.
  static inline Ref<EventRewardManager> Instance;
  static void Describe(Description<EventRewardManager>& type);

  void OnCreated() override;

  void SetEventRewardFromAssetBundle(std::shared_ptr<AllEventRewardSO> eventRewardSO);
  // Returns null if the catalogue has no rewards of this kind. Throws std::bad_cast if they have another type than T.
  template <class T>
  T* GetRewardSO(EventReward kind) const {
    IEventRewardSO* const asset = AssetOf(kind);
    return asset ? &dynamic_cast<T&>(*asset) : nullptr;
  }

  std::shared_ptr<AllEventRewardSO> EventRewardSO;

 private:
  IEventRewardSO* AssetOf(EventReward kind) const;
};
