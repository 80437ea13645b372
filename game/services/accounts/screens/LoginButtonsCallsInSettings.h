#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

class PopupManager;

// Stands behind sign-in and sign-out buttons. A provider's button signs in a player who is signed out, and else out.
// Operations: GoogleClick, FacebookClick, AppleClick, OpenMiniLoginPopup.
class LoginButtonsCallsInSettings final : public Component {
 public:
  static void Describe(Description<LoginButtonsCallsInSettings>& type);

  void GoogleClick();
  void FacebookClick();
  void AppleClick();
  void OpenMiniLoginPopup();
  // A success restarts the game.
  static void OnLoginFinish(bool IsSuccess);

  static bool IsFBRewardIsCollected();
  static bool NotConnectedToInternet();
  // For all buttons alike: no flow runs.
  static bool CanClickOnLoginButton();

  void OnCreated() override;

 private:
  static bool MayStart();
  static void SignOutOfCurrent(bool isSocialButton);
  static void OnSignOutFinish(bool isSignedOut);
  static void RefreshAll();

  // After every sign-in's result and every sign-out.
  Calls<> LoginButtonStateChangeEvent;
  Ref<PopupManager> _popupManager;
};
