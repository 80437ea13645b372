#pragma once

#include "engine/objects/Component.h"

class LevelSuccessPopup;
class TweenSlide;

// In templates, write "HudWidgets::LevelSuccessAnimationComponent". Without the namespace, the name belongs to another
// class.
namespace HudWidgets {

// The animation clip of the window after a won level calls these functions.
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

// The opening animation of a HUD calls OnHudReady, which does nothing.
class OnHudReadyAnimationEventListener final : public Component {
 public:
  static void Describe(Description<OnHudReadyAnimationEventListener>& type);

  void OnHudReady() {}
};
