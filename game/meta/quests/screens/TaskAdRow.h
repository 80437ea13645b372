#pragma once

#include "engine/objects/Component.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/helpers/VideoGiver.h"

class Button;
class EpisodeGiftBoxDetail;

struct RewardDetails {
  static void Describe(Description<RewardDetails>& type);

  std::vector<ItemAmountPair> Reward;
};

// A row of the to-do list that pays for a watched ad.
class TaskAdRow : public Component, public VideoGiver {
 public:
  static void Describe(Description<TaskAdRow>& type);

  // Shows the row, at the end of the list, if there is an ad for it; else hides it and has one loaded.
  void StartCheck();
  void SetInteraction(bool value);
  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;

 protected:
  virtual bool IsAllowed() const { return true; }
  virtual void SetShown(bool shown) = 0;

  Ref<EpisodeGiftBoxDetail> CheckGiftBoxesProgress;
  Ref<Button> TaskButton;

 private:
  void OnStarted(bool started);

  RewardDetails _RewardDetails;
  WatchAdTypes WatchAdType = WatchAdTypes::Todo;
};
