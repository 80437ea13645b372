#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/shell/helpers/ItemAmountPair.h"

class IAdRewardProvider;

// Pays the player for a rewarded ad. Both providers use this class.
class VideoReward final : public Tracked {
 public:
  void Begin(Ref<IAdRewardProvider> receiver);
  // Call this when the player has watched the video to the end. Its last picture may still cover the game.
  void NoteEarned();
  // Calls `due` after half a second of real time. Until then, neither taps nor the back key can close the popup that
  // waits for the reward.
  void Await(Callback<> due);
  void Give();

 private:
  Ref<IAdRewardProvider> receiver;
  // What the receiver gives for the video. Kept here, because the receiver may be gone when the video ends.
  std::vector<ItemAmountPair> gift;
  // While this object exists, the back key does nothing.
  std::unique_ptr<Tracked> pause;
};
