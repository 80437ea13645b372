#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

class PopupManager;

// What the sign-in and sign-out buttons do. A provider's button signs the player in, or out if somebody is signed in
// already. Apple's button can't sign out.
class LoginButtonsCallsInSettings final : public Component {
 public:
  static void Describe(Description<LoginButtonsCallsInSettings>& type);

  void GoogleClick();
  void FacebookClick();
  void AppleClick();
  void OpenMiniLoginPopup();
  // Shows the result of a sign-in. After a success, the game restarts.
  static void OnLoginFinish(bool IsSuccess);

  static bool IsFBRewardIsCollected();
  static bool NotConnectedToInternet();
  // False while a sign-in or sign-out is running.
  static bool CanClickOnLoginButton();

  void OnCreated() override;

 private:
  static bool MayStart();
  static void SignOutOfCurrent(bool isSocialButton);
  static void OnSignOutFinish(bool isSignedOut);
  static void RefreshAll();

  // Raised after every sign-in, even a failed one, after every sign-out, and when the player was deleted.
  Calls<> LoginButtonStateChangeEvent;
  Ref<PopupManager> _popupManager;
};
