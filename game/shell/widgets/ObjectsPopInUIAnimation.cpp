/*
 * Staggers the pops by giving widget k a start delay of k times the gap, so all sequences are
 * created in one call and nothing has to count time between them. One separate tween on this
 * component calls back when the last slot is over. The overload without a list forwards
 * `objectLists` to the same code.
 */
#include "game/shell/widgets/ObjectsPopInUIAnimation.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/shell/widgets/ScaleSteps.h"

REGISTER(ObjectsPopInUIAnimation);

void ObjectsPopInUIAnimation::Describe(Description<ObjectsPopInUIAnimation>& type) {
  type.Field("objectLists", &ObjectsPopInUIAnimation::objectLists)
      .Field("objectAnimationInTime", &ObjectsPopInUIAnimation::objectAnimationInTime)
      .Field("delayBetweenTwoObjects", &ObjectsPopInUIAnimation::delayBetweenTwoObjects)
      .Field("maxScale", &ObjectsPopInUIAnimation::maxScale)
      .Field("normalScale", &ObjectsPopInUIAnimation::normalScale);
}

void ObjectsPopInUIAnimation::OnPlayObjectsPopInAnimation(const Widgets& objects,
                                                          Callback<> actionToCallOnAnimationOver) {
  // The reset must come first. It kills the widgets' tweens, so after the play call it would stop
  // the new pops.
  OnResetOnlyPopInAnimation(objects);
  OnPlayOnlyPopInAnimation(objects, std::move(actionToCallOnAnimationOver));
}

void ObjectsPopInUIAnimation::OnPlayOnlyPopInAnimation(const Widgets& objects, Callback<> actionToCallOnAnimationOver) {
  const ScaleStep pop[] = {{maxScale, objectAnimationInTime}, {normalScale, objectAnimationInTime}};
  float end = 0;
  for (size_t k = 0; k < objects.size(); ++k) {
    const float start = float(k) * delayBetweenTwoObjects;
    if (objects[k]) ScaleSteps(objects[k]->Object(), pop).Prepend(start);
    // A null entry still keeps its time slot. With the default values, three widgets start at 0,
    // 0.3 and 0.6 seconds, and the end is 0.6 + 2 * 0.4 = 1.4. For an empty list it stays 0.
    end = start + 2 * objectAnimationInTime;
  }
  Tween::After(this, end, std::move(actionToCallOnAnimationOver)).SetScaled();
}

void ObjectsPopInUIAnimation::OnPlayOnlyPopInAnimation(Callback<> actionToCallOnAnimationOver) {
  OnPlayOnlyPopInAnimation(objectLists, std::move(actionToCallOnAnimationOver));
}

void ObjectsPopInUIAnimation::OnResetOnlyPopInAnimation(const Widgets& objects) {
  for (const Ref<Rect>& widget : objects) {
    if (!widget) continue;
    Tween::KillAll(widget->Object());
    widget->Object().SetLocalScale(0);
  }
}
