/*
 * Fills an arrow part by part and tells the caller when it is full. Both kinds of arrow share Fill
 * and add their own ending: LongPressArrow reports through a callback and stops its sound, while
 * ItemHoldArrowController resolves a promise and stays visible a little longer.
 */
#include "game/meta/mansion/selector/FillingArrows.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(LongPressArrow);
REGISTER(ItemHoldArrowController);

void FillingArrow::Describe(Description<FillingArrow>& type) {
  type.Field("partList", &FillingArrow::partList).Call("EndAnimation", &FillingArrow::EndAnimation);
}

Tween FillingArrow::Fill(float secondsPerPart) {
  const Tween filling = Tween::Sequence(this);
  for (const Ref<Image>& part : partList) filling.Append(Tween::Fade(part, 1, secondsPerPart));
  return filling;
}

void FillingArrow::EndAnimation() { Object().Destroy(); }

void LongPressArrow::StartAnimation(Callback<bool> Completed) {
  constexpr float kPartSeconds = 0.1f;
  Fill(kPartSeconds).OnComplete([this, Completed] {
    // Reports before the arrow is destroyed. An arrow that is ended early doesn't report true from
    // here.
    Completed(true);
    EndAnimation();
  });
}

void LongPressArrow::EndAnimation() {
  if (AudioManager::Instance) AudioManager::Instance->StopUISFXSound(UIAudioClipEnum::ChoiceSelectProcess);
  Instance = nullptr;
  FillingArrow::EndAnimation();
}

Promise<> ItemHoldArrowController::StartAnimation() {
  constexpr float kPartSeconds = 0.15f;
  constexpr float kLingerSeconds = 0.2f;
  const auto full = Promise<>::OwnedBy(this);
  // The promise resolves before the pause, so the caller can go on while the full arrow is still
  // visible. With four parts, it resolves after 0.6 seconds and the arrow goes after 0.8.
  Fill(kPartSeconds).Call([full] { full.Resolve(); }).Interval(kLingerSeconds).OnComplete([this] { EndAnimation(); });
  return full;
}
