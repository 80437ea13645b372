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

// A row at the end of the task list that gives a reward for watching an ad.
class TaskAdRow : public Component, public VideoGiver {
 public:
  static void Describe(Description<TaskAdRow>& type);

  // Shows the row if an ad is ready and allowed. Otherwise hides the row, and has an ad loaded for the next time.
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
