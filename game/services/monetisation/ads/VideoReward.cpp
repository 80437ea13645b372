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

// A second tap on the ad's cross would close the popup that the reward is for.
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
  // Home tells of it.
  if (!receiver) return PendingPayouts::Pay(UnusedPayment::By::Video);
  UnusedPayment::Forget(UnusedPayment::By::Video);
  receiver->GiveAdWatchReward();
}
