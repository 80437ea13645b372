#pragma once

#include "game/meta/makeover/interactions/kinds/SpineAnimationTaskController.h"

// What the trigger, tap and multi-object kinds share: they take a track, play one animation on it, and give it back.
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
  // On the next track of the counter if several may play at once; else on track 0, whose animation comes back after it.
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
