/*
 * Declares a button as a component that also receives pointer events. BaseButton holds the press
 * state and the settings for both kinds of movement, while the click itself is a virtual method.
 * UXButton overrides that method and adds a set of calls that outside code can reach.
 */
#pragma once

#include <string>

#include "engine/input/PointerTarget.h"
#include "engine/math/Color.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenCase.h"

// Forward declarations are enough here, because the header uses these types only by reference or
// inside a Ref.
class Drawable;
class Group;
struct Touch;

namespace tilematch {

// A button that shrinks while it is pressed. Its action runs after it has grown back. A tween or an animator does the
// movement.
class BaseButton : public Component, public PointerTarget {
 public:
  NAMED_ENUM_IN_CLASS(AnimationType, Tween, Animator);

  static void Describe(Description<BaseButton>& type);

  bool Interactable() const { return interactable; }
  void SetInteractable(bool value);
  bool EnableAnimator() const;
  void SetEnableAnimator(bool value);
  // The callback may be left out, and then an empty one is passed.
  virtual void OnClick(SimpleCallback callback = {});

  void OnPressed(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;

 private:
  bool interactable = true;
  Color normalColor;
  Color disabledColor;
  Ref<Drawable> graphic;
  Ref<Group> canvasGroup;
  AnimationType animationType = AnimationType::Tween;
  Ref<Animator> animator;
  std::string pointerDownTrigger = "PointerDown";
  std::string pointerUpTrigger = "PointerUp";
  TweenPtr tween;
  bool isClickCanceled = false;
};

class UXButton : public BaseButton {
 public:
  static void Describe(Description<UXButton>& type);
  void OnClick(SimpleCallback callback = {}) override;

  Calls<> onClick;
};

// Adds no members, so it acts like UXButton under a type of its own.
class UXButtonAnimator final : public UXButton {};

}  // namespace tilematch
