#pragma once

#include <vector>

#include "game/ports/IAdRewardProvider.h"
#include "game/shell/helpers/UnusedPayment.h"

// Whoever gives things for a rewarded ad. They are given also where its window has gone by the end of the video.
class VideoGiver : public IAdRewardProvider {
 public:
  virtual std::vector<ItemAmountPair> VideoGift() const = 0;
  void NoteEarned() override { UnusedPayment::NoteVideo(VideoGift()); }
};
