#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Rect;

// Pops widgets in, one after another. The forms without a list take the authored one.
class ObjectsPopInUIAnimation final : public Component {
 public:
  using Widgets = std::vector<Ref<Rect>>;

  static void Describe(Description<ObjectsPopInUIAnimation>& type);

  // Resets the objects, then pops them in.
  void OnPlayObjectsPopInAnimation(const Widgets& objects, Callback<> actionToCallOnAnimationOver);
  void OnPlayOnlyPopInAnimation(const Widgets& objects, Callback<> actionToCallOnAnimationOver);
  void OnPlayOnlyPopInAnimation(Callback<> actionToCallOnAnimationOver);
  // To scale zero, with their tweens killed.
  void OnResetOnlyPopInAnimation(const Widgets& objects);
  void OnResetOnlyPopInAnimation() { OnResetOnlyPopInAnimation(objectLists); }

 private:
  Widgets objectLists;
  float objectAnimationInTime = 0.4f;
  float delayBetweenTwoObjects = 0.3f;
  float maxScale = 1.1f;
  float normalScale = 1;
};
