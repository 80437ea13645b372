#pragma once

// Whoever offers something for a rewarded ad.
class IAdRewardProvider {
 public:
  virtual ~IAdRewardProvider() = default;

  virtual void WatchAds() = 0;
  // The video has been watched, and its last picture may still cover the game. Who gives things notes them
  // (UnusedPayment::NoteVideo), or stores them already, for a game that ends before the next call.
  virtual void NoteEarned() {}
  // The ad has paid out.
  virtual void GiveAdWatchReward() = 0;
};
