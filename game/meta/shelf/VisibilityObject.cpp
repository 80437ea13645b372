/*
 * Sets an Animator's speed when the object comes into view, but not in the first second after the
 * start or during a cutscene.
 */
#include "game/meta/shelf/VisibilityObject.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"

REGISTER(VisibilityObject);

void VisibilityObject::Describe(Description<VisibilityObject>& type) {
  type.Field("Agent", &VisibilityObject::Agent)
      .Field("DefaultSpeed", &VisibilityObject::DefaultSpeed)
      .Inject(&VisibilityObject::_cutsceneManager);
}

void VisibilityObject::OnStart() {
  Tween::After(this, kSettlingSeconds, [this] { CaniSTART = true; }).SetScaled();
}

void VisibilityObject::OnSeen(bool onScreen) {
  // Nothing is remembered when a condition fails; the figure gets its speed only at a later OnSeen
  // call that passes them all.
  if (onScreen && CaniSTART && Agent && !_cutsceneManager->IsAnyCutsceneRunning()) Agent->SetSpeed(DefaultSpeed);
}
