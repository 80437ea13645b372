#pragma once

#include "engine/objects/Component.h"

class Button;
class LevelSuccessPopup;
class Text;
class TweenSlide;

// Templates name it with its namespace, since the bare name is taken.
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

// On the success popup: the time until the next play-time reward, and the card for sharing a streak.
class LevelSuccessPopUpTimeShare final : public Component {
 public:
  static constexpr char PlayTimeRewardText[] = "Next Play Time Reward In <color=#22762AHi>";

  static void Describe(Description<LevelSuccessPopUpTimeShare>& type);

  void ShareButton();
  void ShareClosed();
  void FacebookButton();

  void OnEnabled() override;

 private:
  Ref<GameObject> m_playtimeObject;
  Ref<Text> m_playtimeText;
  Ref<GameObject> m_strekObject;
  Ref<Text> m_streakText;
  Ref<GameObject> m_shareItemBG;
  Ref<GameObject> m_shareItem;
  Ref<Button> m_shareCloseButton;
  Ref<Text> m_streakTextShareScreen;
};

// Takes the event of a HUD's entrance clip, which nobody waits for.
class OnHudReadyAnimationEventListener final : public Component {
 public:
  static void Describe(Description<OnHudReadyAnimationEventListener>& type);

  void OnHudReady() {}
};
