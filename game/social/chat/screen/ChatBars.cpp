/*
 * Crossfades two bars, and moves the touches to the new one before the fade begins.
 */
#include "game/social/chat/screen/ChatBars.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"

void ChatBars::Swap(GameObject& hidden, GameObject& shown) {
  for (GameObject* const bar : {&hidden, &shown}) {
    // An earlier swap may still be fading out the bar that is to be shown now. Its OnComplete
    // would switch that bar off.
    Tween::KillAll(bar);
    bar->GetOrAdd<Group>().SetInteractable(bar == &shown);
    bar->Get<Group>()->SetTakesTouches(bar == &shown);
  }
  shown.SetActive(true);
  Tween::Fade(shown, 1, kFadeSeconds);
  Tween::Fade(hidden, 0, kFadeSeconds).OnComplete([bar = &hidden] { bar->SetActive(false); });
}

void ChatBars::Set(GameObject& hidden, GameObject& shown) {
  Swap(hidden, shown);
  Tween::CompleteAll(hidden);
  Tween::CompleteAll(shown);
}
