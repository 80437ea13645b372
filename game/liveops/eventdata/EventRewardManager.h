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

// The authored rewards of one event. A component, so that a template can name one of any kind.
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

// The catalogue of authored rewards, by their kind.
class EventRewardManager final : public Component {
 public:
  // The first one made.
  static inline Ref<EventRewardManager> Instance;
  static void Describe(Description<EventRewardManager>& type);

  void OnCreated() override;

  void SetEventRewardFromAssetBundle(std::shared_ptr<AllEventRewardSO> eventRewardSO);
  // None without a catalogue, an entry or its asset. Throws std::bad_cast when the asset is no T.
  template <class T>
  T* GetRewardSO(EventReward kind) const {
    IEventRewardSO* const asset = AssetOf(kind);
    return asset ? &dynamic_cast<T&>(*asset) : nullptr;
  }

  std::shared_ptr<AllEventRewardSO> EventRewardSO;

 private:
  IEventRewardSO* AssetOf(EventReward kind) const;
};
