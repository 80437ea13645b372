#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

class Text;

// Lets the player sign in. Players who are signed in see their id and the button for signing out.
class MiniLoginPopup final : public GamePopup {
 public:
  static void Describe(Description<MiniLoginPopup>& type);
  static bool IsRuntimeAndroid_WinPC_Platform();

  void InitializeLoginButtonActiveState();
  // Call this when a player who isn't signed in has pressed an event. The text then says that events need a sign-in.
  void ShowEventsTitle();
  void ManageAndroidIphoneView();
  void UpdateToAllPlaces();
  void ClosePopup() { Close(); }

  void OnPopupOpen() override { InitializeLoginButtonActiveState(); }
  void OnEnabled() override { ManageAndroidIphoneView(); }

 private:
  using Objects = std::vector<Ref<GameObject>>;

  void ShowButtons(bool isSignedIn);
  void SignOutWithoutId();

  Objects GoogleLogIn;
  Objects FacebookLogIn;
  Objects GoogleLogOutButton;
  Objects FacebookLogOutButton;
  Ref<GameObject> AppleLogIn;
  Ref<GameObject> AppleLogOutButton;
  Ref<GameObject> AndroidView;
  Ref<GameObject> iPhoneView;
  std::vector<Ref<Text>> HeaderText;
  // The tick that shows that the progress is saved in the cloud.
  Ref<GameObject> savedSign;
  Ref<Text> title;
  Objects reasonsToSignIn;
  // A text that replaces `reasonsToSignIn` if the player is signed in, or if the server no longer accepts this device.
  Ref<GameObject> aboutSignedIn;
};
