/*
 * Runs the long-press arrow: it fills at 0.1 seconds per part, reports to the caller, then stops
 * its sound, clears Instance and destroys itself.
 */
#include "game/meta/mansion/selector/LongPressArrow.h"

#include "engine/motion/Tween.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(LongPressArrow);

void LongPressArrow::StartAnimation(Callback<bool> Completed) {
  constexpr float kPartSeconds = 0.1f;
  Fill(kPartSeconds).OnComplete([this, Completed] {
    Completed(true);
    EndAnimation();
  });
}

void LongPressArrow::EndAnimation() {
  if (AudioManager::Instance) AudioManager::Instance->StopUISFXSound(UIAudioClipEnum::ChoiceSelectProcess);
  Instance = nullptr;
  FillingArrow::EndAnimation();
}
