#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Rect;

// Makes widgets pop in, one after the other. Functions without a list of widgets use `objectLists`, which the template
// sets.
class ObjectsPopInUIAnimation final : public Component {
 public:
  using Widgets = std::vector<Ref<Rect>>;

  static void Describe(Description<ObjectsPopInUIAnimation>& type);

  // Hides the widgets, then makes them pop in.
  void OnPlayObjectsPopInAnimation(const Widgets& objects, Callback<> actionToCallOnAnimationOver);
  void OnPlayOnlyPopInAnimation(const Widgets& objects, Callback<> actionToCallOnAnimationOver);
  void OnPlayOnlyPopInAnimation(Callback<> actionToCallOnAnimationOver);
  // Hides the widgets by setting their scale to 0, and stops their tweens.
  void OnResetOnlyPopInAnimation(const Widgets& objects);
  void OnResetOnlyPopInAnimation() { OnResetOnlyPopInAnimation(objectLists); }

 private:
  Widgets objectLists;
  float objectAnimationInTime = 0.4f;
  float delayBetweenTwoObjects = 0.3f;
  float maxScale = 1.1f;
  float normalScale = 1;
};
