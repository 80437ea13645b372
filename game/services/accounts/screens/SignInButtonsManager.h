#pragma once

#include "engine/objects/Component.h"

class Signals;
class Text;

// Which buttons show. Left signs in with Google or Apple, Right with the social network, and Center signs out.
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

// A block of sign-in and sign-out buttons, of which those show that fit the state. Each button and text may be missing.
class SignInButtonsManager final : public Component {
 public:
  static constexpr char GoogleLoginCaption[] = "Sign In to Google";
  static constexpr char AppleLoginCaption[] = "Sign In to Apple";
  static constexpr char FacebookLoginCaption[] = "Sign In to facebook";
  static constexpr char LogOutCaption[] = "Log_Out";

  // The first one made.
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
