#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class Particles;

// The sparkle when an option is picked or a task is finished. It plays once and then destroys its own object.
class MainTaskParticles final : public Component {
 public:
  static void Describe(Description<MainTaskParticles>& type);

  void PlayAfterComplete(Callback<> complete);
  // Plays the sparkle. At its end, calls the `completeAction` that was set before, if there is one.
  void PlayAfterComplete();
  void OnFinish();

  std::vector<Ref<Particles>> particleSystemsStartOnTrigger;
  float playDelay = 0;
  float waitTime = 0;
  // If true, the object is only switched off at the end, not destroyed.
  bool ignoreDelete = false;
  Callback<> completeAction;

 private:
  void Begin();
  void End();
};
