/*
 * Runs the search as one coroutine: the entrance shared with the base class, then the pins popping
 * up in staggered turns while a counter climbs beside them, and last the button that accepts a
 * tap. That tap reaches Continue, which replaces this popup with the board. The counter follows
 * its own timer and the event's number of players, not the number of pins on the screen.
 */
#include "game/liveops/lava/FrozenQuestMatchmakingPopUp.h"

#include "engine/audio/Audio.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestMainPopUp.h"
#include "game/liveops/lava/FrozenQuestPlayerUI.h"

REGISTER(FrozenQuestMatchmakingPopUp);

namespace {

constexpr float kSecondsBeforeSearch = 0.2f;
constexpr float kSecondsAfterSearch = 0.4f;
constexpr float delayBetweenProfilesShow = 0.1f;
constexpr float totalTextStringAnimationTime = 1.6f;
constexpr float textAnimationTime = 0.26f;
constexpr int numberOfScaleUps = 4;
constexpr float kPulseOfCounter = 1.2f;

int SizeOfField() { return FrozenQuestEvent::Instance->frozenQuestData.totalNumberOfPlayersThatCanJoin; }

}  // namespace

void FrozenQuestMatchmakingPopUp::Describe(Description<FrozenQuestMatchmakingPopUp>& type) {
  type.Base<FrozenQuestShow>()
      .Field("playersCountText", &FrozenQuestMatchmakingPopUp::playersCountText)
      .Field("searchObject", &FrozenQuestMatchmakingPopUp::searchObject)
      .Field("matchMakeParticle", &FrozenQuestMatchmakingPopUp::matchMakeParticle);
}

Routine FrozenQuestMatchmakingPopUp::ShowMatchmakingAnimation() {
  ShowFound(0);
  matchMakeParticle->SetActive(false);
  co_await PlayInAnimation().Interval(kSecondsBeforeSearch);
  // Not awaited, so the counter runs beside the pins, and the button waits only for the pins.
  PlayTextAnimation();
  co_await OnPlayFindingAnimation().Interval(kSecondsAfterSearch);
  Tween::Fade(searchObject, 0, kSecondsAfterSearch).SetUnscaled();
  OnPlayTapToContinueButtonAnimation();
}

Tween FrozenQuestMatchmakingPopUp::OnPlayFindingAnimation() {
  const int count = int(botsPlayersProfiles.size());
  // Rounds up, so that three groups cover every pin. With 7 pins a group is 3: pins 0 to 2 get
  // turns 2, 1, 0, pins 3 to 5 get turns 5, 4, 3, and pin 6 shares turn 5.
  const int group = (count + 2) / 3;
  const Tween all = Tween::Sequence(this);
  for (int i = 0; i < count; ++i) {
    // The pins of each group appear from the last to the first.
    const int turn = (i < group ? 0 : group) + group - 1 - i % group;
    const float start = delayBetweenProfilesShow * float(turn);
    all.Insert(start, Pop(botsPlayersProfiles[i]->Object())).Insert(start, [] {
      Audio::Play("ui/pick", {.minGap = Audio::kUsualGap});
    });
  }
  // No turn is higher than 2 * group - 1, so the particles start one step after the last pins: at
  // 0.6 s for 7 pins.
  return all.Insert(delayBetweenProfilesShow * float(2 * group), [this] { matchMakeParticle->SetActive(true); });
}

void FrozenQuestMatchmakingPopUp::PlayTextAnimation() {
  // A pulse takes 0.26 s up and 0.13 s down, so four of them last 1.56 s and end just before the
  // count does at 1.6 s.
  Tween::Sequence(this)
      .Append(Tween::Scale(playersCountText->Object(), kPulseOfCounter, textAnimationTime))
      .Append(Tween::Scale(playersCountText->Object(), 1.f, textAnimationTime * scaleTimeController))
      .SetLoops(numberOfScaleUps);
  Tween::Value(this, 0.f, float(SizeOfField()), totalTextStringAnimationTime, [this](float now) {
    ShowFound(int(now));
  }).SetEase(Ease::Linear);
}

void FrozenQuestMatchmakingPopUp::ShowFound(int players) {
  playersCountText->SetText(Concat(players, "/", SizeOfField()));
}

void FrozenQuestMatchmakingPopUp::Continue() {
  Close();
  FrozenQuestMainPopUp::Open(true);
}
