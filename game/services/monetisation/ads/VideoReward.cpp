#include "game/services/monetisation/ads/VideoReward.h"

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "game/level/record/PendingPayouts.h"
#include "game/shell/helpers/VideoGiver.h"

namespace {

constexpr float kDelay = 0.5f;

}  // namespace

void VideoReward::Begin(Ref<IAdRewardProvider> provider) {
  receiver = provider;
  const auto* const giver = dynamic_cast<const VideoGiver*>(provider.Get());
  gift = giver ? giver->VideoGift() : std::vector<ItemAmountPair>();
}

void VideoReward::NoteEarned() { receiver ? receiver->NoteEarned() : UnusedPayment::NoteVideo(gift); }

// Blocks all input for a moment. Otherwise a second tap on the ad's close button would close the popup that waits for
// the reward.
void VideoReward::Await(Callback<> due) {
  Input::Block(this, kDelay).Keep();
  pause = std::make_unique<Tracked>();
  Input::CaptureBackKey({pause.get(), [] {}});
  Tween::After(this, kDelay, [this, due] {
    pause.reset();
    due();
  });
}

void VideoReward::Give() {
  // The popup that has offered the video is gone. Pays the gift, and the main screen shows it to the player.
  if (!receiver) return PendingPayouts::Pay(UnusedPayment::By::Video);
  UnusedPayment::Forget(UnusedPayment::By::Video);
  receiver->GiveAdWatchReward();
}
