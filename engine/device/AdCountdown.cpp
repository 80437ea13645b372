#include "engine/device/AdCountdown.h"

#include "engine/device/DeviceCard.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(AdCountdown);

void AdCountdown::Describe(Description<AdCountdown>& type) {
  type.Field("caption", &AdCountdown::caption).Field("progress", &AdCountdown::progress);
}

void AdCountdown::Begin(float seconds, bool rewarded) {
  const auto show = [=, this](float left) {
    progress->SetFill(1 - left / seconds);
    caption->SetPlain(Concat(rewarded ? "Reward in " : "Ends in ", int(std::ceil(left)), " s"));
  };
  const auto finish = [=, this] {
    caption->SetPlain(rewarded ? "Reward earned!" : "Thanks for watching");
    Object().Get<DeviceCard>()->SetDismissal("earn");
  };
  show(seconds);
  Tween::Value(this, seconds, 0, seconds, show).SetEase(Ease::Linear).SetUnscaled().OnComplete(finish);
}
