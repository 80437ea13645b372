#pragma once

#include <memory>

#include "engine/audio/SoundClip.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Template;

// Shows a heap of coins or stars, which jump into their counter one by one. The icons become children of this object.
class CurrencyFlight final : public Component {
 public:
  static void Describe(Description<CurrencyFlight>& type);

  // Shows at most ten icons. `action` runs when the first one has landed, or at once if `amount` is 0.
  void Fly(int amount, Callback<> action, float jumpPower);

 private:
  Routine Flight(int count, float jumpPower);
  void Land(GameObject& icon);

  std::shared_ptr<const Template> iconTemplate;
  Ref<GameObject> startPos;
  Ref<GameObject> endPos;
  SoundClipPtr landingSound;
  Callback<> onFirstLanding;
};
