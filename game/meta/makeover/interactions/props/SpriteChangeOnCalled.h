#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class SpriteView;

// Shows another picture for a moment, for example scissors that snap shut.
class SpriteChangeOnCalled final : public Component {
 public:
  static void Describe(Description<SpriteChangeOnCalled>& type);

  void ChangeSprite();

 private:
  static constexpr float kSeconds = 0.1f;

  Ref<SpriteView> MyspriteRenderer;
  SpritePtr EnterImage;
  SpritePtr ExitImage;
};
