/*
 * Runs one linear tween from the full time down to 0, which updates the bar and the caption, and
 * then marks the ad as watched. It uses unscaled time, so a slowed or halted game doesn't hold it
 * up.
 */
#include "engine/device/AdCountdown.h"

#include "engine/device/DeviceCard.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(AdCountdown);

void AdCountdown::Describe(Description<AdCountdown>& type) {
  type.Field("caption", &AdCountdown::caption).Field("progress", &AdCountdown::progress);
}

// `seconds` must be above 0, because the bar divides by it. With 3.2 of 5 seconds left, the bar is
// filled to 0.36 and the caption says 4.
void AdCountdown::Begin(float seconds, bool rewarded, Callback<> watched) {
  const auto show = [=, this](float left) {
    progress->SetFill(1 - left / seconds);
    caption->SetTerm(rewarded ? "Reward in {0} s" : "Ends in {0} s", int(std::ceil(left)));
  };
  const auto finish = [=, this] {
    caption->SetTerm(rewarded ? "Reward earned!" : "Thanks for watching");
    // Comes before `watched`, so that from then on closing the card answers "earn".
    Object().Get<DeviceCard>()->SetDismissal("earn");
    watched();
  };
  show(seconds);
  Tween::Value(this, seconds, 0, seconds, show).SetEase(Ease::Linear).SetUnscaled().OnComplete(finish);
}
