/*
 * Completes at once without a positive duration; ExecuteInstant kills the timer before completing,
 * so it can't complete the command again.
 */
#include "game/meta/cutscenes/commands/CutsceneWait.h"

REGISTER(CutsceneWait);

void CutsceneWait::Execute() {
  if (_duration <= 0) return Complete();
  s = Tween::After(this, _duration, Completion()).SetScaled();
}

void CutsceneWait::ExecuteInstant() {
  s.Kill();
  Complete();
}
