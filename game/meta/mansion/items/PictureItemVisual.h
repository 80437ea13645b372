#pragma once

#include "engine/motion/Tween.h"
#include "game/meta/mansion/items/ItemVisualBase.h"

// A piece that is a picture or a skeleton. Grows from its pivot when it appears, and shrinks to it when it disappears.
// If the fields of ItemVisualBase are empty, its own object hops, and its own hit areas can be touched.
class PictureItemVisual final : public ItemVisualBase {
 public:
  Promise<> SetVisualState(bool visible, bool instant) override;
  Promise<> Appear(float index) override;
  Promise<> Disappear(float index) override;
  bool OnAnimationPrepare() override;
  void OnAnimationComplete() override { isHopping = false; }
  void EnterSelectionMode() override { SetFlash(0.3f); }
  void ExitSelectionMode() override { SetFlash(0); }
  void PreProcess() override;

 private:
  void SetFlash(float share);

  Tween change;
  bool isHopping = false;
};
