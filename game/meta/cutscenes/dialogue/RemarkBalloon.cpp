/*
 * Plays a group of short lines on a card, one after another. Show starts a routine that brings the
 * card in, waits and takes it out for each line. Natural end, dismissal and replacement all pass
 * through Dismiss, which reports to the caller.
 */
#include "game/meta/cutscenes/dialogue/RemarkBalloon.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Text.h"
#include "game/meta/cutscenes/dialogue/PortraitDoll.h"
#include "game/meta/mansion/characters/MansionCharacterAboutManager.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(RemarkBalloon);

void RemarkBalloon::Describe(Description<RemarkBalloon>& type) {
  type.Field("panel", &RemarkBalloon::panel)
      .Field("portrait", &RemarkBalloon::portrait)
      .Field("text", &RemarkBalloon::text);
}

void RemarkBalloon::Show(const SpeechBubble& group, Callback<> done) {
  // The old remark must report its end before `onDone` is overwritten.
  Dismiss();
  onDone = std::move(done);
  saying = Run(Say(group));
}

void RemarkBalloon::Dismiss() {
  saying.Stop();
  panel->SetActive(false);
  // Empties `onDone` before the call, so it runs once, even if it calls Show itself.
  std::exchange(onDone, {})();
}

Routine RemarkBalloon::Say(SpeechBubble group) {
  std::vector<SpeechBubbleData>& lines = group.SpeechBubbleData;
  if (group.onlyOneRandomPlay && !lines.empty()) lines = {Random::Pick(lines)};
  panel->SetActive(true);
  for (const SpeechBubbleData& line : lines) {
    portrait->SetSprite(MansionCharacterAboutManager::Portrait(line.SpeakerId));
    portrait->Speak();
    text->SetTerm(line.Text);
    AudioManager::Play(UIAudioClipEnum::SpeechBubble);
    co_await panel->Get<Animator>()->Play("In");
    co_await Seconds(line.Duration);
    co_await panel->Get<Animator>()->Play("Out");
  }
  Dismiss();
}
