#pragma once

#include "engine/draw/Sprite.h"
#include "engine/input/HitArea.h"

class SpriteView;

// Shows one picture while something is in this object's hit area, and another one after it has left.
class TriggerSpriteChange final : public Component, public OverlapListener {
 public:
  static void Describe(Description<TriggerSpriteChange>& type);

  void OnOverlap(HitArea& other, bool began) override;

 private:
  Ref<SpriteView> MyspriteRenderer;
  SpritePtr TriggeredEnterImage;
  SpritePtr TriggeredExitImage;
  int inside = 0;
};
