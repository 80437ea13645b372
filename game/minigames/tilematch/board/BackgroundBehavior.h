#pragma once

#include "engine/objects/Component.h"

class SpriteView;

namespace tilematch {

// Makes its picture cover the camera's view without distortion.
class BackgroundBehavior final : public Component {
 public:
  static void Describe(Description<BackgroundBehavior>& type);

  void OnCreated() override;

 private:
  void Fit();

  Ref<SpriteView> spriteRenderer;
};

}  // namespace tilematch
