/*
 * Shows a list of texts in turn, as a routine that its caller runs beside other things. Each text
 * fades in, stays for a while and then vanishes at once, before the next one appears. With a
 * TextFadeDuration of 0.5 and a swapDelay of 3, a text takes 2 + 3 = 5 seconds.
 */
#include "game/meta/cutscenes/films/SequencialTwoTextSwap.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"

REGISTER(SequencialTwoTextSwap);

void SequencialTwoTextSwap::Describe(Description<SequencialTwoTextSwap>& type) {
  type.Field("AllText", &SequencialTwoTextSwap::AllText)
      .Field("swapDelay", &SequencialTwoTextSwap::swapDelay)
      .Field("TextFadeDuration", &SequencialTwoTextSwap::TextFadeDuration);
}

Routine SequencialTwoTextSwap::StartTextFades() {
  // The loop holds references into AllText across its waits, so the list must not change while the
  // routine runs.
  for (const Ref<Text>& text : AllText) {
    text->Object().SetActive(true);
    co_await FadeInText(TextFadeDuration, text);
    co_await Seconds(swapDelay);
    text->Object().SetActive(false);
  }
}

// `speed` must be above 0, as the fade lasts 1 / speed seconds.
Routine SequencialTwoTextSwap::FadeInText(float speed, Ref<Text> text) {
  co_await Tween::Fade(text, 1, 1 / speed).From(0).SetEase(Ease::Linear);
}

Routine SequencialTwoTextSwap::FadeOutText(float speed, Ref<Text> text) {
  co_await Tween::Fade(text, 0, 1 / speed).From(1).SetEase(Ease::Linear);
}
