#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Opens the app store's own window for ratings, when the player has given four or five stars in RateUs. After a won
// level, this window is prepared as soon as the scene starts.
class AppRating final : public Component {
 public:
  // This key is stored as soon as the app store's window has been prepared. From then on the game no longer asks for a
  // rating by itself. If the player still gives one, the game's page in the app store opens instead.
  static constexpr char InAppRatingIsDone[] = "InAppRatingIsDone";

  static inline Ref<AppRating> instance;
  static bool IsInAppRatingLevelComplete();
  // Opens the game's page in the app store.
  static void DirectlyOpen();

  void OnCreated() override { instance = this; }
  void OnStart() override;

  void RateAndReview();
  // Prepares the app store's window. If that fails and `force` is true, opens the game's page in the app store instead.
  Routine InitReview(bool force);
  Routine LaunchReview();

 private:
  bool isPrepared = false;
  Running preparation;
};
