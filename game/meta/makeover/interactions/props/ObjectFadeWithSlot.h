#pragma once

#include "engine/objects/Component.h"
#include "game/meta/makeover/interactions/kinds/FadeOperation.h"

class SpriteView;

// Fades a sprite together with a slot that the player rubs. In each frame of rubbing, UpdateObjectColorAlpha must be
// called, and fades the sprite a little further.
class ObjectFadeWithSlot final : public Component {
 public:
  using OperationType = FadeOperation;

  static void Describe(Description<ObjectFadeWithSlot>& type);

  void UpdateObjectColorAlpha();
  void OnEnabled() override;

 private:
  Ref<SpriteView> mySpriteRenderer;
  float fadeAmount = 0;
  OperationType operationType = OperationType::Decrease;
  float value = 0;
};
