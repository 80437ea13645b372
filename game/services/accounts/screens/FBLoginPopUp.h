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

  // Whoever signs in from here to a manor of his own comes there through a restart, and is paid behind it.
  static constexpr char kAwaitedReward[] = "IsSignInRewardAwaited";
  static void PayAwaitedReward();

  void OnStart() override;

 private:
  static void AwaitReward();
  static void NoteReward();

  // They show the reward.
  std::vector<Ref<GameObject>> rewards;
};
