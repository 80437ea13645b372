#pragma once

#include "engine/objects/Component.h"

class Image;
class Signals;

// The night that lies over the room while a scene tells of one. Field: sky, an image that darkens what it covers.
class NightLight final : public Component {
 public:
  static inline Ref<NightLight> Instance;

  static void Describe(Description<NightLight>& type);
  // At once: for behind a closed iris.
  void Set(bool isNight);

  void OnCreated() override;

 private:
  // Day breaks softly where a cutscene ends at night.
  void EndWithTheScene();

  Ref<Image> sky;
  Ref<Signals> _signalBus;
};
