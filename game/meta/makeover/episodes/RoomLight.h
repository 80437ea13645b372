#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class MyMapTask;
class SpriteView;

// Changes the light of a room from gloom to sunshine. Each renewed thing in `things` makes it a little brighter.
class RoomLight final : public Component {
 public:
  static void Describe(Description<RoomLight>& type);

  void OnStart() override;

 private:
  static constexpr float kChangeSeconds = 1.2f;

  void Follow(bool atOnce);
  void Show(float share);

  std::vector<Ref<MyMapTask>> things;
  // The part of the room whose pictures are darkened.
  Ref<GameObject> area;
  Ref<SpriteView> gloom;
  Ref<SpriteView> sunshine;
  float shown = 0;
  Tween change;
};
