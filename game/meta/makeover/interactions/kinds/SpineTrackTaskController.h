#pragma once

#include "game/meta/makeover/interactions/kinds/SpineAnimationTaskController.h"

// Base class for parts of a hands-on task that play an animation of the guest on a track, and clear the track
// afterwards.
class SpineTrackTaskController : public SpineAnimationTaskController {
 public:
  static void Describe(Description<SpineTrackTaskController>& type);

  void OnFinish() override;
  void Skip(Callback<> continueSkip) override;

 protected:
  static constexpr int kNoTrack = -1;

  const std::string& AnimationName() const override { return TriggerAnimationName; }
  void OnSkipped() override { ReleaseTrackIfAsked(); }

  bool IsAnimationRunning(int track) const;
  void PlayOnTrack(int track, Callback<> completed);
  // Plays the animation. If several may play at once, it uses the track `trackCounter`, and increases that number.
  // Otherwise it uses track 0, and afterwards brings back the animation that it has interrupted there.
  void TakeTrackAndPlay(int& trackCounter, Callback<> completed);
  void ReleaseTrackIfAsked();
  void PlayAfterAnimation(bool loop);

  bool isMultipleAnimationAllowed = false;
  int myTrackIndex = kNoTrack;

 private:
  void ReleaseTrack();

  std::string TriggerAnimationName;
  std::string AfterTriggerAnimationName;
  bool canClearTrack = false;
};
