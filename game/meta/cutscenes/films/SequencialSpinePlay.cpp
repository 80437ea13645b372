/*
 * Plays a film in which each step is one animation of one skeleton. FilmPlayer calls PlayStep with
 * an index below StepCount, and the end of the animation hides the skeleton and reports back. The
 * texts run beside the steps and don't hold them up.
 */
#include "game/meta/cutscenes/films/SequencialSpinePlay.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/meta/cutscenes/films/SequencialTwoTextSwap.h"

REGISTER(SequencialSpinePlay);

void SequencialSpinePlay::SpineData::Describe(Description<SpineData>& type) {
  type.Field("skeletonAnimation", &SpineData::skeletonAnimation).Field("AnimName", &SpineData::AnimName);
}

void SequencialSpinePlay::Describe(Description<SequencialSpinePlay>& type) {
  type.Base<FilmPlayer>()
      .Field("StartTextFade", &SequencialSpinePlay::StartTextFade)
      .Field("AllSpines", &SequencialSpinePlay::AllSpines);
}

void SequencialSpinePlay::OnCreated() {
  if (!Instace) Instace = this;
}

void SequencialSpinePlay::PlayStep(int index, Callback<> ended) {
  // A film that starts from a later step shows no texts.
  if (index == 0 && StartTextFade) Run(StartTextFade->StartTextFades());
  const Ref<SkeletonView> skeleton = AllSpines[index].skeletonAnimation;
  skeleton->Object().SetActive(true);
  skeleton->Play(0, AllSpines[index].AnimName)->OnComplete(this, [this, skeleton, ended] {
    // Hide the skeleton before calling `ended`. That call starts the next step, which may show the
    // same skeleton again.
    SwitchOff(skeleton->Object());
    ended();
  });
}

std::string_view SequencialSpinePlay::SeenKey() const { return DBKeys::GameStartFirstTime2; }
