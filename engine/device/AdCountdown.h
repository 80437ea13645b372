#pragma once

#include "engine/objects/Component.h"

class Image;
class Text;

// Beside a DeviceCard: counts a full-screen ad down. Closing it answers "close" before that, and "earn" after.
class AdCountdown final : public Component {
 public:
  static void Describe(Description<AdCountdown>& type);

  // `watched` runs when the time is over, while the card still stands.
  void Begin(float seconds, bool rewarded, Callback<> watched);

 private:
  Ref<Text> caption;
  Ref<Image> progress;
};
