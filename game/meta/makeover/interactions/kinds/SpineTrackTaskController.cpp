/*
 * Gives a hands-on part its animation track: picks one, plays the trigger animation there and
 * reports the end to the caller. `myTrackIndex` links the steps, since the follow-up animation and
 * the release both act on the track stored by PlayOnTrack. A skip clears the track only if
 * `canClearTrack` is set, while OnFinish clears it in any case.
 */
#include "game/meta/makeover/interactions/kinds/SpineTrackTaskController.h"

#include "engine/draw/SkeletonView.h"

void SpineTrackTaskController::Describe(Description<SpineTrackTaskController>& type) {
  type.Base<SpineAnimationTaskController>()
      .Field("TriggerAnimationName", &SpineTrackTaskController::TriggerAnimationName)
      .Field("AfterTriggerAnimationName", &SpineTrackTaskController::AfterTriggerAnimationName)
      .Field("canClearTrack", &SpineTrackTaskController::canClearTrack)
      .Field("isMultipleAnimationAllowed", &SpineTrackTaskController::isMultipleAnimationAllowed);
}

void SpineTrackTaskController::OnFinish() {
  ReleaseTrack();
  SpineAnimationTaskController::OnFinish();
}

void SpineTrackTaskController::Skip(Callback<> continueSkip) {
  SkipSoon({this, [this] { CheckForEvents(nullptr); }}, std::move(continueSkip));
}

bool SpineTrackTaskController::IsAnimationRunning(int track) const {
  const Track* const current = skeletonAnimation->Current(track);
  // An empty track and one whose animation has ended both count as free.
  return current && !current->IsFinished();
}

void SpineTrackTaskController::PlayOnTrack(int track, Callback<> completed) {
  // Stored before playing, so that the track can be released even while the animation is still
  // running.
  myTrackIndex = track;
  // Called even if another animation takes over the track. Otherwise this part could never be completed.
  skeletonAnimation->Play(track, TriggerAnimationName)->OnEnd(this, [this, completed] {
    if (skeletonAnimation) completed();
  });
}

void SpineTrackTaskController::TakeTrackAndPlay(int& trackCounter, Callback<> completed) {
  if (isMultipleAnimationAllowed) return PlayOnTrack(trackCounter++, std::move(completed));
  // Track 0 is free, so there is no animation to bring back afterwards.
  if (!IsAnimationRunning(0)) return PlayOnTrack(0, std::move(completed));

  // These are copies, since the track's current animation is a different one when the callback
  // needs them.
  const std::string oldAnimaName = skeletonAnimation->Current(0)->Name();
  const bool oldAnimloop = skeletonAnimation->Current(0)->loop;
  PlayOnTrack(0, {this, [=, this] {
                    // Runs before `completed`, so the caller finds the old animation back in
                    // place. If another animation has taken over track 0, that one stays.
                    if (!IsAnimationRunning(0)) skeletonAnimation->Play(0, oldAnimaName, oldAnimloop);
                    completed();
                  }});
}

void SpineTrackTaskController::ReleaseTrackIfAsked() {
  if (canClearTrack) ReleaseTrack();
}

void SpineTrackTaskController::ReleaseTrack() {
  // OnFinish can follow a skip that has already cleared the track. The stored index is then
  // `kNoTrack`, and the second call leaves the skeleton alone.
  const int track = std::exchange(myTrackIndex, kNoTrack);
  if (track != kNoTrack) skeletonAnimation->Clear(track);
}

void SpineTrackTaskController::PlayAfterAnimation(bool loop) {
  // Needs a track that is still held, so after a release this does nothing. An empty name means
  // that no follow-up is wanted.
  if (myTrackIndex == kNoTrack || AfterTriggerAnimationName.empty()) return;
  skeletonAnimation->Play(myTrackIndex, AfterTriggerAnimationName, loop);
}
