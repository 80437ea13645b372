#pragma once

#include "engine/objects/Component.h"

enum class UpdateAction { NoActionNeeded, UpdateAvalible, UpdateRewardClaimAvalible };

// Tells the popups whether a new version of the game is available, and whether the player gets a reward for having
// updated. A fresh install gets none.
class UpdateAppManager final : public Component {
 public:
  static inline Ref<UpdateAppManager> instance;
  static inline UpdateAction updateActionPending = UpdateAction::NoActionNeeded;
  static inline int updateVersionCode = 0;

  // Returns the version that is running, for example 123 for "1.2.3". Once the player has got the reward for updating
  // to it, DBKeys::lastUpdateVersion holds this number.
  static int RunningVersionNumber();
  static bool CanClaimUpdateReward();
  // Returns false before level 4. Until then, the player isn't told about new versions.
  static bool UpdateShowLevelCondition();
  // Call this when the app store reports a new version. Nothing does so yet.
  static void OnUpdateFoundAction() { updateActionPending = UpdateAction::UpdateAvalible; }
  static void OnFoundUpdateRewardCandidate() { updateActionPending = UpdateAction::UpdateRewardClaimAvalible; }
  static void TestVersionString();

  void OnEnabled() override;
  void OnStart() override;
};
