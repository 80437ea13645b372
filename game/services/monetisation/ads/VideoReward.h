#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/shell/helpers/ItemAmountPair.h"

class IAdRewardProvider;

// What a rewarded ad of either network owes the player.
class VideoReward final : public Tracked {
 public:
  void Begin(Ref<IAdRewardProvider> receiver);
  // The video has been watched; its last picture may still cover the game.
  void NoteEarned();
  // It is due half a second of real time later. Until then neither fingers nor the back key close its window.
  void Await(Callback<> due);
  void Give();

 private:
  Ref<IAdRewardProvider> receiver;
  // Of a receiver that may go before the video ends.
  std::vector<ItemAmountPair> gift;
  // The back key is taken while it lives.
  std::unique_ptr<Tracked> pause;
};
