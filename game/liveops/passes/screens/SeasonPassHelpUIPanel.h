/*
 * Connects the help page's show and close actions to its hint: SeasonPassHelpUIPanel forwards both
 * to SeasonPassHintUIAnimation, which appears with a delay but disappears at once.
 */
#pragma once

#include <string>

#include "engine/objects/GameObject.h"

class Animator;
class ObjectsPopInUIAnimation;

// Shows the period's dates on the passes' help page, a moment after the page itself.
class SeasonPassHintUIAnimation final : public Component {
 public:
  static void Describe(Description<SeasonPassHintUIAnimation>& type);

  void OnPlayInAnimation();
  void OnPlayOutAnimation();
  void OnSequenceOver_PanelOff() { OnPlayOutAnimation(); }
  float GetAnimationTime() const;

 private:
  void OnPlayObjectsPopInAnimations();

  Ref<ObjectsPopInUIAnimation> objectsPopInUIAnimation;
  Ref<Animator> hintInAnimator;
  std::string hintInAnimationID;
};

class SeasonPassHelpUIPanel final : public Component {
 public:
  static void Describe(Description<SeasonPassHelpUIPanel>& type);

  // Besides the button, SeasonPassHintPopUp::SetTime calls this, after it has passed the dates to
  // the calendar.
  void OnButtonClick_ShowHint() { seasonPassHintUIAnimation->OnPlayInAnimation(); }
  void OnButtonClick_ClosePanel() { seasonPassHintUIAnimation->OnSequenceOver_PanelOff(); }

 private:
  Ref<SeasonPassHintUIAnimation> seasonPassHintUIAnimation;
};
