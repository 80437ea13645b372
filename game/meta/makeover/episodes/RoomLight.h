#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class MyMapTask;
class SpriteView;

// The gloom of a wreck gives way to sunshine, by the share of these things that show a new state.
class RoomLight final : public Component {
 public:
  static void Describe(Description<RoomLight>& type);

  void OnStart() override;

 private:
  static constexpr float kChangeSeconds = 1.2f;

  void Follow(bool atOnce);
  void Show(float share);

  std::vector<Ref<MyMapTask>> things;
  // What is dimmed.
  Ref<GameObject> area;
  Ref<SpriteView> gloom;
  Ref<SpriteView> sunshine;
  float shown = 0;
  Tween change;
};
