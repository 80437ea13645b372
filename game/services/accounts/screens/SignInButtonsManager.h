#pragma once

#include "engine/objects/Component.h"

class Signals;
class Text;

// Which buttons are visible. In the names, "Left" stands for signing in with Google or Apple, "Right" for signing in
// with the social network, and "Center" for signing out. ShowGmailRight, ShowAppleRight and ShowFBLeft have no effect.
struct MyviewForLoginButtons {
  static void Describe(Description<MyviewForLoginButtons>& type);

  bool ShowGmailLeft = false;
  bool ShowGmailRight = false;
  bool ShowGmailCenter = false;
  bool ShowFBLeft = false;
  bool ShowFBRight = false;
  bool ShowFBCenter = false;
  bool ShowAppleLeft = false;
  bool ShowAppleRight = false;
  bool ShowAppleCenter = false;
};

enum class LoginViewStatus {
  NotLoggedInAndroid,
  NotLoggedInIphone,
  LoggedInWithGoogle,
  LoggedInWithIphone,
  LoggedInWithFaceBook
};

// Has buttons for signing in and out, and shows those that fit the platform and the player's state. Each button and
// text may be null.
class SignInButtonsManager final : public Component {
 public:
  static constexpr char GoogleLoginCaption[] = "Sign In to Google";
  static constexpr char AppleLoginCaption[] = "Sign In to Apple";
  static constexpr char FacebookLoginCaption[] = "Sign In to facebook";
  static constexpr char LogOutCaption[] = "Log_Out";

  // The object that was created first.
  static inline Ref<SignInButtonsManager> Instance;

  static void Describe(Description<SignInButtonsManager>& type);
  static LoginViewStatus DetectLoginStatus();
  static bool IsRuntimeAndroid_WinPC_Platform();
  static bool IsRuntimeIphone_MacPC_Platform() { return !IsRuntimeAndroid_WinPC_Platform(); }

  void InitButtons();
  void ResetTextCaptions();
  void TurnOnOffLoginButtons(const MyviewForLoginButtons& View);

  void OnCreated() override;
  void OnStart() override { InitButtons(); }
  void OnEnabled() override;

  MyviewForLoginButtons NotLoggedInAndroid;
  MyviewForLoginButtons NotLoggedInIphone;
  MyviewForLoginButtons LoggedIn_Gmail;
  MyviewForLoginButtons LoggedIn_Facebook;
  MyviewForLoginButtons LoggedIn_Apple;

 private:
  Ref<Signals> _signalBus;
  Ref<GameObject> GoogleLoginButton;
  Ref<GameObject> GoogleLogoutButton;
  Ref<GameObject> AppleLoginButton;
  Ref<GameObject> AppleLogoutButton;
  Ref<GameObject> FacebookLoginButton;
  Ref<GameObject> FacebookLogoutButton;
  Ref<Text> GoogleLoginText;
  Ref<Text> GoogleLogoutText;
  Ref<Text> AppleLoginText;
  Ref<Text> AppleLogoutText;
  Ref<Text> FacebookLoginText;
  Ref<Text> FaceBookLogoutText;
};
