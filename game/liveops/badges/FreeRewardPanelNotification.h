#pragma once

#include "game/liveops/badges/ExclamationIconManager.h"

// Keeps the marks of a panel in step with those of the main scene.
class FreeRewardPanelNotification final : public Component {
 public:
  static void Describe(Description<FreeRewardPanelNotification>& type);

  void CheckAllForClaimableReward();
  void RecheckEvent(AllEvents eventType);

  void OnEnabled() override;

 private:
  std::vector<ExclamationMark> panelExclamationMark;
};
