/*
 * Keeps the name of the running state and one callback for its end. Play first finishes the
 * previous state, then starts the new one; Join adds to the callback that is waiting. The clip's
 * event, a new Play and a failed start all end a state through SafeCallback. An empty name means
 * that no state is running.
 */
#include "game/meta/cutscenes/dialogue/MansionAnimationControl.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/meta/mansion/ambient/FadeInOutAnim.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(MansionAnimationControl);

void MansionAnimationControl::Describe(Description<MansionAnimationControl>& type) {
  type.Call("OnAnimationCompleteWithName", &MansionAnimationControl::OnAnimationCompleteWithName)
      .Call("setobjectOn", &MansionAnimationControl::setobjectOn)
      .Call("setobjectOff", &MansionAnimationControl::setobjectOff);
}

void MansionAnimationControl::Play(std::string_view name, Callback<> callback) {
  // Must be worked out before SafeCallback, which clears the name. A state that is started again
  // while it runs makes no second sound.
  const bool beginsAgain = name == _activeAnimation;
  SafeCallback();
  _activeAnimation = name;
  _callback = std::move(callback);
  // A state that can't be played raises no event at its end, so the callback runs now. Otherwise
  // its caller would wait forever.
  if (!animator().Play(name)) return SafeCallback();
  if (beginsAgain) return;
  if (name == "Enter_DialogBox") AudioManager::Play(UIAudioClipEnum::OpeningPopUp);
  if (name == "Exit_DialogBox") AudioManager::Play(UIAudioClipEnum::DialoguePopupClose);
}

void MansionAnimationControl::Join(Callback<> callback) {
  if (_activeAnimation.empty()) return callback();
  // Wraps the waiting callback in a new one. After Play with a, then Join with b and Join with c,
  // the end of the state runs a, b, c.
  _callback = {this, [first = _callback, callback] {
                 first();
                 callback();
               }};
}

void MansionAnimationControl::SafeCallback() {
  _activeAnimation.clear();
  // Both members are emptied before the call, because the callback may itself call Play or Join.
  // What it stores then survives, and no callback runs twice.
  std::exchange(_callback, {})();
}

bool MansionAnimationControl::IsIn(std::string_view state) const { return animator().State() == state; }

void MansionAnimationControl::setobjectOn() {
  constexpr float kSeconds = 0.7f;
  if (auto* const fade = Object().GetFirstBelow<FadeInOutAnim>()) fade->FadeInAnim(kSeconds);
}

void MansionAnimationControl::setobjectOff() {
  constexpr float kSeconds = 0.3f;
  if (auto* const fade = Object().GetFirstBelow<FadeInOutAnim>()) fade->FadeOutAnima(kSeconds);
}

Animator& MansionAnimationControl::animator() const { return *Ref<Animator>(Object().Get<Animator>()); }
