#pragma once

#include <string>
#include <vector>

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/helpers/VideoGiver.h"

// Pays a fixed gift for a video. In the scene `MatchScene` the player can use it only once: then its parent is hidden.
// Fields: Reward, WatchAdType, _UnlockatLevel, MatchScene, completeAction.
class WatchAdButton final : public Component, public VideoGiver {
 public:
  static constexpr char RewardTitle[] = "Watch Ad Rewards";

  static void Describe(Description<WatchAdButton>& type);

  bool IsUnlocked() const;
  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;

  void OnStart() override;

  Calls<> completeAction;

 private:
  void OnCollected();

  std::vector<ItemAmountPair> Reward;
  WatchAdTypes WatchAdType{};
  int _UnlockatLevel = 10;
  std::string MatchScene = "Match3Scene";
};
