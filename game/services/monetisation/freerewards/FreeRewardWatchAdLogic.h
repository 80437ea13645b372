#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/ports/IAdRewardProvider.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class Text;

// A series of videos. Each one pays more than the one before, and the last one also a gift. Then the series starts
// again.
class FreeRewardWatchAdLogic final : public Component, public IAdRewardProvider {
 public:
  static constexpr char kKey[] = "FreeReward_WatchAdProgress";

  static void Describe(Description<FreeRewardWatchAdLogic>& type);

  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

  void OnStart() override;

 private:
  int Steps() const { return int(m_rewards.size()); }
  void ShowStep();

  Ref<Text> coinText;
  Ref<Text> stepText;
  Ref<Image> m_fillerImage;
  Ref<GameObject> m_coinPos;
  Ref<GameObject> m_rewardPos;
  std::vector<ItemAmountPair> m_rewards;
  ItemAmountPair m_finalReward;
  WatchAdTypes WatchAdType = WatchAdTypes::FreeCoins;
  int m_progress = 0;
};
