#pragma once

#include "engine/objects/Component.h"

class LevelSuccessPopup;
class TweenSlide;

// Templates name its class with the namespace, since the bare name is taken.
namespace HudWidgets {

// The events of the success popup's clip.
class LevelSuccessAnimationComponent final : public Component {
 public:
  static void Describe(Description<LevelSuccessAnimationComponent>& type);

  void PlayWellDoneSpkMusic();
  void DoStarTween();
  void DoCoinTween();
  void StartCharacterEntry();

 private:
  Ref<LevelSuccessPopup> m_levelSuccess;
  Ref<TweenSlide> Slider;
};

}  // namespace HudWidgets

// Takes the event of a HUD's entrance clip, which nobody waits for.
class OnHudReadyAnimationEventListener final : public Component {
 public:
  static void Describe(Description<OnHudReadyAnimationEventListener>& type);

  void OnHudReady() {}
};
