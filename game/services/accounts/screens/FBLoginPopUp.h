#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

// Asks for a sign-in and promises a reward for the first one. Operations: GoogleClick, FacebookClick, ClosePopUp.
class FBLoginPopUp final : public GamePopup {
 public:
  static void Describe(Description<FBLoginPopUp>& type);
  static bool IsRewardIsCollected();

  void GoogleClick();
  void FacebookClick();
  void ClosePopUp() { Close(); }
  static void OnLoginSuccess(bool IsSuccess);
  static void LoginSuccesCallBack();

  void OnStart() override;

 private:
  // The objects that show the reward.
  std::vector<Ref<GameObject>> rewards;
};
