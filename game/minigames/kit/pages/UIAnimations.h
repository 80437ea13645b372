#pragma once

#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/tween/TweenCase.h"

class GameObject;
class Group;

namespace tilematch {

// Makes a widget pop in and out. In templates, the field "rect" names the widget.
class UIScaleAnimation {
 public:
  static void Describe(Description<UIScaleAnimation>& type);

  void Show(float scaleMultiplier = 1.1f, float duration = 0.5f, float delay = 0, bool immediately = false,
            SimpleCallback onCompleted = {});
  void Hide(float scaleMultiplier = 1.1f, float duration = 0.5f, float delay = 0, bool immediately = false,
            SimpleCallback onCompleted = {});
  void HideNow() { Hide(1, 0, 0, true); }
  GameObject& RectTransform() const { return *rect; }

 private:
  void Push(float peak, float end, float first, float second, float delay, bool immediately,
            SimpleCallback onCompleted);

  Ref<GameObject> rect;
  TweenPtr scaleTweenCase;
};

// Fades a Group in and out, even while the game's time stands still. In templates, the field "fadeCanvasGroup" names
// the Group.
class UIFadeAnimation {
 public:
  static void Describe(Description<UIFadeAnimation>& type);

  void Show(float duration = 0.4f, float delay = 0, bool immediately = false, SimpleCallback onCompleted = {});
  void Hide(float duration = 0.4f, float delay = 0, bool immediately = false, SimpleCallback onCompleted = {});
  void HideNow() { Hide(0, 0, true); }

 private:
  void Fade(float alpha, float duration, float delay, bool immediately, SimpleCallback onCompleted);

  Ref<Group> fadeCanvasGroup;
  TweenPtr fadeTweenCase;
};

}  // namespace tilematch
