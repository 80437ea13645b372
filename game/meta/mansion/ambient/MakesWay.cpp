/*
 * Runs one endless routine in which the object is either in its place or away. Each round waits
 * for a furniture choice, shrinks the object to nothing, waits until the choosing is really over,
 * and drops the object back. Touches stay off from the first step to the landing, and switching
 * them on again is what lets the next round begin.
 */
#include "game/meta/mansion/ambient/MakesWay.h"

#include "engine/input/HitArea.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/mansion/ambient/MapCommonAnimation.h"
#include "game/meta/mansion/ambient/MapParticlePlayer_S.h"

REGISTER(MakesWay);

bool MakesWay::IsFurnitureBeingChosen() {
  const Ref<MakeOverChoiceScrollGenerator> panel = MakeOverChoiceScrollGenerator::Instance;
  return panel && panel->IsOpen() && panel->IsMapObjectScroll;
}

Routine MakesWay::Follow() {
  HitArea& touches = *Object().Get<HitArea>();
  // Remembered before the first round, because the shrinking tween leaves the object at scale 0.
  const Vec3 scale = Object().LocalScale();
  while (true) {
    co_await Until([this] { return IsRunning() && IsFurnitureBeingChosen(); });
    touches.SetEnabled(false);
    // Comes before the shrinking, because the effect copies this object's scale if no other place
    // is set for it.
    Object().Get<MapParticlePlayer_S>()->GetAndPlayParticle();
    Tween::Scale(Object(), 0, kLeaveSeconds).SetEase(Ease::InBack);
    // Checks again after the pause. If the player opens another choice 1 second after closing one
    // and keeps it open, the loop waits for that one too, and the object doesn't drop in between.
    while (IsFurnitureBeingChosen()) {
      co_await While([] { return IsFurnitureBeingChosen(); });
      co_await Seconds(kStayAwaySeconds);
    }
    // Must come before PlayAnimation, which takes the scale it finds as the one to grow back to.
    // Without this line the object would stay at 0.
    Object().SetLocalScale(scale);
    Object().Get<MapCommonAnimation>()->PlayAnimation({&touches, [&touches] { touches.SetEnabled(true); }});
    co_await Until([&touches] { return touches.IsEnabled(); });
  }
}
