#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;

// The ticking clock that fills up while the player has to wait in a hands-on task.
class MakeOverUiTimerAnimationController final : public Component {
 public:
  static inline Ref<MakeOverUiTimerAnimationController> Instance;

  static void Describe(Description<MakeOverUiTimerAnimationController>& type);

  // Fills the clock at once. It goes on ticking for the time that was planned.
  void CompleteTimerTweener();
  void HideTimer();

  void OnEnabled() override;

 private:
  void ShowTimer(float duration);

  Ref<GameObject> Timer;
  Ref<Image> TimerFill;
  SoundClipPtr TimerFillSound;
  Tween TimerTweener;
};
