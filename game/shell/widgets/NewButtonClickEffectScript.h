#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Control;
class Particles;

// Shrinks its object while a finger presses it. At a click, makes the object wobble and plays a sound. All buttons of
// the kit have this component. It multiplies the scale that the object has anyway, and the time scale has no effect.
// Templates can set its public members.
class NewButtonClickEffectScript final : public Component, public PointerTarget {
 public:
  // What happens at a click. None: only the sound. OnClick: the wobble and the sound. OnPointerDown: nothing.
  NAMED_ENUM_IN_CLASS(ClickDetectType, None, OnClick, OnPointerDown);
  NAMED_ENUM_IN_CLASS(Sound, CommonTap, LevelSelectionTap, NoSound, BoosterTap, ChoiceSelection);
  NAMED_ENUM_IN_CLASS(ClickEffectType, ClickEffect2, ClickEffect1, ClickEffect3, ClickEffect4);

  static void Describe(Description<NewButtonClickEffectScript>& type);

  // Plays the wobble and the sound now, whatever `clickDetectType` is.
  void DirectPlayClickEffect();

  void OnPressed(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnClicked(const Touch& touch) override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  void OnDisabled() override;

  // The object that shrinks and wobbles. If the template sets none, it is this component's own object.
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
  // The first is the object's scale without the effect. The second is the scale that the effect has set last.
  Vec3 ownScale;
  std::optional<Vec3> written;
  int64_t soundFrame = -1;
};

// Plays the click sound for all controls of the game. This includes controls without a NewButtonClickEffectScript, and
// those that disappear when they are clicked. A control's field "sound" can name another sound, or "none".
class ClickSounds final : public Component {
 public:
  void OnCreated() override;

 private:
  void OnAnyClick(Control& control);
};

// A button that boosters fly into. PlayButtonHitEffect then shows that they have arrived.
class Button_ComponentHandler final : public Component {
 public:
  static void Describe(Description<Button_ComponentHandler>& type);

  void PlayButtonHitEffect();

 private:
  Ref<NewButtonClickEffectScript> buttonClickEffect;
  Ref<Particles> buttonBlastParticale;
};
