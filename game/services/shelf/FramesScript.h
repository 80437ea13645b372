#pragma once

#include <memory>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;
class SpriteView;
struct Sprite;

// Shows pictures one after another, in an endless loop. If it was disabled, it goes on with the next picture.
class FramesScript final : public Component {
 public:
  static void Describe(Description<FramesScript>& type);

  void OnEnabled() override;
  void OnDisabled() override { ticks.Kill(); }

 private:
  void Step();

  Ref<SpriteView> MySpriteRenderer;
  Ref<Image> ImageComponent;
  // In seconds for each picture.
  float Speed = 0.1f;
  std::vector<std::shared_ptr<const Sprite>> Framesss;
  bool IsLoopingAnimation = true;
  bool IsImage = false;
  float initialWait = 0;
  size_t i = 0;
  Tween ticks;
};
