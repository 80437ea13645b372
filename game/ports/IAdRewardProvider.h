#pragma once

// Whoever offers something for a rewarded ad.
class IAdRewardProvider {
 public:
  virtual ~IAdRewardProvider() = default;

  virtual void WatchAds() = 0;
  // The ad has paid out.
  virtual void GiveAdWatchReward() = 0;
};
