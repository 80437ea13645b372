#pragma once

// Offers the player something for watching a rewarded ad.
class IAdRewardProvider {
 public:
  virtual ~IAdRewardProvider() = default;

  virtual void WatchAds() = 0;
  // The player has earned the reward, but the ad may still cover the game. Store the reward here, for example with
  // UnusedPayment::NoteVideo. Otherwise it is lost if the game ends before GiveAdWatchReward.
  virtual void NoteEarned() {}
  // Pays the reward. Called after the ad has closed.
  virtual void GiveAdWatchReward() = 0;
};
