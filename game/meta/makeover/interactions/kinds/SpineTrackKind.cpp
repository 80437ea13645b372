/*
 * Plays one trigger animation on a track of the guest's skeleton and remembers that track in
 * `myTrackIndex`. TakeTrackAndPlay chooses the track, PlayAfterAnimation can follow up on the same
 * one, and ReleaseTrack clears it and forgets it. A follow-up therefore has to come before the
 * release.
 */
#include "game/meta/makeover/interactions/kinds/SpineTrackKind.h"

#include "engine/draw/SkeletonView.h"

void SpineTrackKind::Describe(Description<SpineTrackKind>& type) {
  type.Base<SpineAnimationKind>()
      .Field("TriggerAnimationName", &SpineTrackKind::TriggerAnimationName)
      .Field("AfterTriggerAnimationName", &SpineTrackKind::AfterTriggerAnimationName)
      .Field("canClearTrack", &SpineTrackKind::canClearTrack)
      .Field("isMultipleAnimationAllowed", &SpineTrackKind::isMultipleAnimationAllowed);
}

void SpineTrackKind::OnFinish() {
  ReleaseTrack();
  SpineAnimationKind::OnFinish();
}

void SpineTrackKind::Skip(Callback<> continueSkip) {
  SkipSoon({this, [this] { CheckForEvents(nullptr); }}, std::move(continueSkip));
}

bool SpineTrackKind::IsAnimationRunning(int track) const {
  const Track* const current = skeletonAnimation->Current(track);
  // A finished animation can still be the current one of its track, so a null check alone wouldn't
  // do.
  return current && !current->IsFinished();
}

void SpineTrackKind::PlayOnTrack(int track, Callback<> completed) {
  myTrackIndex = track;
  // Also when another animation takes the track away: the kind could otherwise never complete.
  skeletonAnimation->Play(track, TriggerAnimationName)->OnEnd(this, [this, completed] {
    // The end can be reported when the view is already gone. Then there is nothing left to
    // complete.
    if (skeletonAnimation) completed();
  });
}

void SpineTrackKind::TakeTrackAndPlay(int& trackCounter, Callback<> completed) {
  // With a counter of 2, this plays on track 2 and leaves 3 for the next caller.
  if (isMultipleAnimationAllowed) return PlayOnTrack(trackCounter++, std::move(completed));
  if (!IsAnimationRunning(0)) return PlayOnTrack(0, std::move(completed));

  // Note the name and loop flag now, because PlayOnTrack replaces the current animation of track
  // 0.
  const std::string oldAnimaName = skeletonAnimation->Current(0)->Name();
  const bool oldAnimloop = skeletonAnimation->Current(0)->loop;
  PlayOnTrack(0, {this, [=, this] {
                    // If something else is running on track 0 by now, leave it alone and don't put
                    // the old animation over it.
                    if (!IsAnimationRunning(0)) skeletonAnimation->Play(0, oldAnimaName, oldAnimloop);
                    completed();
                  }});
}

void SpineTrackKind::ReleaseTrackIfAsked() {
  if (canClearTrack) ReleaseTrack();
}

void SpineTrackKind::ReleaseTrack() {
  // Forgetting the track first makes a second release do nothing. Otherwise it could clear an
  // animation that someone else has started there since.
  const int track = std::exchange(myTrackIndex, kNoTrack);
  if (track != kNoTrack) skeletonAnimation->Clear(track);
}

void SpineTrackKind::PlayAfterAnimation(bool loop) {
  if (myTrackIndex == kNoTrack || AfterTriggerAnimationName.empty()) return;
  skeletonAnimation->Play(myTrackIndex, AfterTriggerAnimationName, loop);
}
