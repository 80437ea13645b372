/*
 * Plays a film whose steps are either groups of skeletons or still pictures. FilmPlayer calls
 * PlayStep, which starts the skeletons of the step together and reports its end when the last of
 * them is done. Meanwhile OnSkeletonEvent waits for the step's event to show an extra object.
 * CurrentEvent, TempObjectToTurnOn and stillPlaying describe the present step, so two steps must
 * not overlap.
 */
#include "game/meta/cutscenes/films/SequencialSpinePlayVideo2.h"

#include "engine/audio/AudioSource.h"
#include "engine/draw/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(SequencialSpinePlayVideo2);

void SequencialSpinePlayVideo2::SpineData::Describe(Description<SpineData>& type) {
  type.Field("skeletonAnimation", &SpineData::skeletonAnimation)
      .Field("ObjectToTurnOn", &SpineData::ObjectToTurnOn)
      .Field("AnimName", &SpineData::AnimName)
      .Field("eventName", &SpineData::eventName)
      .Field("delayTempObjectTime", &SpineData::delayTempObjectTime);
}

void SequencialSpinePlayVideo2::Describe(Description<SequencialSpinePlayVideo2>& type) {
  type.Base<FilmPlayer>()
      .Field("AllSpines", &SequencialSpinePlayVideo2::AllSpines)
      .Call("Hide", &SequencialSpinePlayVideo2::Hide);
}

void SequencialSpinePlayVideo2::OnCreated() {
  if (!Instace) Instace = this;
}

void SequencialSpinePlayVideo2::PlayStep(int index, Callback<> ended) {
  const SpineData& step = AllSpines[index];
  // Without skeletons, no animation would ever end and call `ended`.
  if (step.skeletonAnimation.empty()) return ShowPicture(step, ended);
  CurrentEvent = step.eventName;
  // A step without an object keeps the earlier one, and its event can show that one again.
  if (step.ObjectToTurnOn) TempObjectToTurnOn = step.ObjectToTurnOn;
  // Set the full count before starting any animation. With skeletons that take 2, 3 and 5 seconds,
  // it falls from 3 to 0, and the step ends after 5 seconds.
  stillPlaying = step.skeletonAnimation.size();
  for (const Ref<SkeletonView>& skeleton : step.skeletonAnimation) {
    skeleton->Object().SetActive(true);
    // A skeleton may appear in several steps. Removing the handler first keeps it from being added
    // again each time.
    skeleton->OnEvent.Remove(this, &SequencialSpinePlayVideo2::OnSkeletonEvent);
    skeleton->OnEvent.Add(this, &SequencialSpinePlayVideo2::OnSkeletonEvent);
    skeleton->Play(0, step.AnimName)->OnComplete(this, [this, skeleton, ended] {
      // If the skeleton stays visible as DoNotOffObject, the object that belongs to it stays too.
      if (SwitchOff(skeleton->Object()) && TempObjectToTurnOn) TempObjectToTurnOn->SetActive(false);
      if (--stillPlaying == 0) ended();
    });
  }
}

void SequencialSpinePlayVideo2::ShowPicture(const SpineData& step, const Callback<>& ended) {
  const Ref<GameObject> picture = step.ObjectToTurnOn;
  if (picture) picture->SetActive(true);
  // The wait follows the game's clock, so that a tap or Skip shortens it: at speed 8, a picture of
  // 4 seconds is gone after half a second. A step without a picture is a mere pause.
  Tween::After(this, step.delayTempObjectTime, [picture, ended] {
    if (picture) picture->SetActive(false);
    ended();
  }).SetScaled();
}

void SequencialSpinePlayVideo2::OnSkeletonEvent(const SkeletonEvent& event) {
  if (event.name == CurrentEvent && TempObjectToTurnOn) TempObjectToTurnOn->SetActive(true);
}

void SequencialSpinePlayVideo2::Skip() {
  FilmPlayer::Skip();
  const AudioManager::Clip theme =
      AudioManager::Instance->GetMusicThemeAudioClip(MusicThemeAudioClipEnum::_1StoryMusic);
  for (AudioSource* const source : AudioManager::Instance->Object().GetBelow<AudioSource>()) {
    // Stops the first source found playing the theme, and leaves other sounds alone.
    if (source->IsPlaying() && source->Clip() == theme) return source->Stop();
  }
}

void SequencialSpinePlayVideo2::Hide(GameObject* skipButton) { skipButton->SetActive(false); }

std::string_view SequencialSpinePlayVideo2::SeenKey() const { return DBKeys::GameLongVideoKey; }
