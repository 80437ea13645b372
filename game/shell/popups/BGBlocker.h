#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;
class PopupManager;

// Darkens the screen behind a popup, and passes presses beside the popup to the PopupManager.
class BGBlocker final : public Component, public PointerTarget {
 public:
  static constexpr float DefaultFadeDuration = 0.35f;
  static constexpr float DefaultFadeIn = 0.75f;
  static constexpr float DefaultFadeOut = 0;

  static void Describe(Description<BGBlocker>& type);

  void Init(PopupManager* popupManager);
  Tween SetVisible();
  Tween SetInvisible();

  void OnPressed(const Touch& touch) override;

 private:
  Tween FadeTo(float alpha);

  Ref<Image> Blocker;
  Ref<PopupManager> _popupManager;
};
