#pragma once

#include <memory>

#include "engine/audio/SoundClip.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Template;

// A heap of coins or stars that pops up and jumps, one by one, into its counter. They are made below its own object.
class CurrencyFlight final : public Component {
 public:
  static void Describe(Description<CurrencyFlight>& type);

  // Ten at most. The action runs when the first has landed, or at once when there is none.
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
