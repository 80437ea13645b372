/*
 * Follows the states that the Animator reports and turns them into enter and exit calls. Without
 * an Animator on the object, neither is called.
 */
#include "game/shell/shelf/AnimatorStateHook.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"

REGISTER(PopupEnterState);
REGISTER(PopupExitState);

void AnimatorStateHook::Describe(Description<AnimatorStateHook>& type) {
  type.Field("state", &AnimatorStateHook::state);
}

void AnimatorStateHook::OnCreated() {
  if (Animator* const animator = Object().Get<Animator>()) animator->OnState.Add(this, &AnimatorStateHook::OnState);
}

void AnimatorStateHook::OnState(const std::string& begun) {
  // The exit comes before the enter, so a state that begins again while active calls both.
  if (std::exchange(inside, begun == state)) StateExit();
  if (inside) StateEnter();
}
