#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Prepares the store's own review after a won level, and launches it when the rating prompt asks.
class AppRating final : public Component {
 public:
  // Stored once a review has been prepared; it ends every offer, and confirming then opens the store's page.
  static constexpr char InAppRatingIsDone[] = "InAppRatingIsDone";

  static inline Ref<AppRating> instance;
  static bool IsInAppRatingLevelComplete();
  // The game's page in the store.
  static void DirectlyOpen();

  void OnCreated() override { instance = this; }
  void OnStart() override;

  void RateAndReview();
  // With `force` a failure opens the store's page.
  Routine InitReview(bool force);
  Routine LaunchReview();

 private:
  bool isPrepared = false;
  Running preparation;
};
