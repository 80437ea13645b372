#pragma once

#include "engine/objects/Component.h"

class Image;
class Signals;

// Darkens the room while a cutscene takes place at night. `sky` is the image that does so.
class NightLight final : public Component {
 public:
  static inline Ref<NightLight> Instance;

  static void Describe(Description<NightLight>& type);
  // Changes the light at once. Call this while the room can't be seen.
  void Set(bool isNight);

  void OnCreated() override;

 private:
  // Called when a cutscene ends. If it is still night, the room slowly becomes bright again.
  void EndWithTheScene();

  Ref<Image> sky;
  Ref<Signals> _signalBus;
};
