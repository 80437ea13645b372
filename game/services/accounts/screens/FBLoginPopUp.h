#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

// Asks the player to sign in, and shows the gift for the first sign-in.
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
  // The objects that show the gift.
  std::vector<Ref<GameObject>> rewards;
};
