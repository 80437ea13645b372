#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

class Text;

// "Sign in to save your progress", or the player's id and the way out.
// Operations: InitializeLoginButtonActiveState, UpdateToAllPlaces, ClosePopup.
class MiniLoginPopup final : public GamePopup {
 public:
  static void Describe(Description<MiniLoginPopup>& type);
  static bool IsRuntimeAndroid_WinPC_Platform();

  void InitializeLoginButtonActiveState();
  // For a guest who has pressed an event.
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
  // Shown while the progress is safe.
  Ref<GameObject> savedSign;
  Ref<Text> title;
  Objects reasonsToSignIn;
  // Stands in their place for who has done it.
  Ref<GameObject> aboutSignedIn;
};
