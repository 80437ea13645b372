#pragma once

#include "engine/objects/Component.h"

class Image;
class Text;

// Counts down the time of a full-screen ad. It belongs on the same object as the ad's DeviceCard. If the player closes
// the ad during the countdown, the card's answer is "close". Afterwards it is "earn".
class AdCountdown final : public Component {
 public:
  static void Describe(Description<AdCountdown>& type);

  // Calls `watched` when the countdown is over, while the ad is still open.
  void Begin(float seconds, bool rewarded, Callback<> watched);

 private:
  Ref<Text> caption;
  Ref<Image> progress;
};
