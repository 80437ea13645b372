#pragma once

#include "game/liveops/badges/ExclamationIconManager.h"

// Shows marks on the buttons of a popup, by the same rules as on the main screen.
class FreeRewardPanelNotification final : public Component {
 public:
  static void Describe(Description<FreeRewardPanelNotification>& type);

  void CheckAllForClaimableReward();
  void RecheckEvent(AllEvents eventType);

  void OnEnabled() override;

 private:
  std::vector<ExclamationMark> panelExclamationMark;
};
