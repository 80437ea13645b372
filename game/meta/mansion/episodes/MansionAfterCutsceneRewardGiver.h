#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/ExchangeDataBase.h"

// Collects the rewards of tasks that the player has paid for, but never gives any of them to the player.
class MansionAfterCutsceneRewardGiver final : public Component {
 public:
  static inline Ref<MansionAfterCutsceneRewardGiver> Instance;

  static void Describe(Description<MansionAfterCutsceneRewardGiver>& type);

  void AddRewards(const std::vector<ExchangeDataBase>& rewards);
  void GiveRewards() { _rewards.clear(); }
  static void DebugAddRewards();

  void OnCreated() override { Instance = this; }

  std::vector<ExchangeDataBase> _rewards;
};
