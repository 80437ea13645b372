#pragma once

#include "engine/objects/Component.h"
#include "game/meta/makeover/interactions/kinds/FadeOperation.h"

class SpriteView;

// Fades a sprite by one frame's worth at each call, so that it keeps pace with a slot that is rubbed.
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
