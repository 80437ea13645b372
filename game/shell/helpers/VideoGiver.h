#pragma once

#include <vector>

#include "game/ports/IAdRewardProvider.h"
#include "game/shell/helpers/UnusedPayment.h"

// The base class of everything that gives items for a watched video. Stores the items as soon as the video has been
// watched, so that the player gets them even if the window is gone by then.
class VideoGiver : public IAdRewardProvider {
 public:
  virtual std::vector<ItemAmountPair> VideoGift() const = 0;
  void NoteEarned() override { UnusedPayment::NoteVideo(VideoGift()); }
};
