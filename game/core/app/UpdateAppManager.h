#pragma once

#include "engine/objects/Component.h"

enum class UpdateAction { NoActionNeeded, UpdateAvalible, UpdateRewardClaimAvalible };

// Knows which version was last rewarded, and what the popups should do about updates. A fresh install earns nothing.
class UpdateAppManager final : public Component {
 public:
  static inline Ref<UpdateAppManager> instance;
  static inline UpdateAction updateActionPending = UpdateAction::NoActionNeeded;
  static inline int updateVersionCode = 0;

  // What DBKeys::lastUpdateVersion holds once this version has been rewarded.
  static int RunningVersionNumber();
  static bool CanClaimUpdateReward();
  // The notice of a new version waits for level 4.
  static bool UpdateShowLevelCondition();
  // For a store that reports a new version.
  static void OnUpdateFoundAction() { updateActionPending = UpdateAction::UpdateAvalible; }
  static void OnFoundUpdateRewardCandidate() { updateActionPending = UpdateAction::UpdateRewardClaimAvalible; }
  static void TestVersionString();

  void OnEnabled() override;
  void OnStart() override;
};
