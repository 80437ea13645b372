#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/ExchangeDataBase.h"

// Notes the rewards of the tasks that were paid. It grants none of them.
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
