#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Control;
class Particles;

// Shrinks its object under a finger and makes it wobble, with a sound, at a click. The kit's buttons carry it. It
// multiplies whatever scale the object has otherwise, and ignores the time scale. Its public members are fields.
class NewButtonClickEffectScript final : public Component, public PointerTarget {
 public:
  // None: only the sound. OnPointerDown: nothing at a click.
  NAMED_ENUM_IN_CLASS(ClickDetectType, None, OnClick, OnPointerDown);
  NAMED_ENUM_IN_CLASS(Sound, CommonTap, LevelSelectionTap, NoSound, BoosterTap, ChoiceSelection);
  NAMED_ENUM_IN_CLASS(ClickEffectType, ClickEffect2, ClickEffect1, ClickEffect3, ClickEffect4);

  static void Describe(Description<NewButtonClickEffectScript>& type);

  // Effect and sound, whatever clickDetectType says.
  void DirectPlayClickEffect();

  void OnPressed(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnClicked(const Touch& touch) override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  void OnDisabled() override;

  // The object that moves; this one unless another is named.
  Ref<GameObject> AnimatableObject;
  ClickDetectType clickDetectType = ClickDetectType::OnClick;
  Sound SoundType = Sound::CommonTap;
  ClickEffectType ChoosenClickEffectType = ClickEffectType::ClickEffect2;
  bool canHidePressEffect = false;

 private:
  friend class ClickSounds;

  Tween Stretch(Vec2 from, Vec2 to, float seconds);
  void Play(const Tween& next);
  void PlayClickSound();

  bool oneTimePressEffect = false;
  Tween motion;
  Vec2 factor{1, 1};
  // The object's scale without the effect, and what the effect last made of it.
  Vec3 ownScale;
  std::optional<Vec3> written;
  int64_t soundFrame = -1;
};

// Gives every control of the game its click, also one without the effect and one that its own click takes away. A
// control's "sound" names another sound, or is "none".
class ClickSounds final : public Component {
 public:
  void OnCreated() override;

 private:
  void OnAnyClick(Control& control);
};

// A button that something flies into. Fields: buttonClickEffect, buttonBlastParticale.
class Button_ComponentHandler final : public Component {
 public:
  static void Describe(Description<Button_ComponentHandler>& type);

  void PlayButtonHitEffect();

 private:
  Ref<NewButtonClickEffectScript> buttonClickEffect;
  Ref<Particles> buttonBlastParticale;
};
