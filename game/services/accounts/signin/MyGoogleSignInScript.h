#pragma once

#include <optional>
#include <string>

#include "engine/cloud/Accounts.h"

// Signs in with Google. The account's id is the e-mail address in the token that Google has signed.
class MyGoogleSignInScript final : public Tracked {
 public:
  static inline Ref<MyGoogleSignInScript> Instance;

  MyGoogleSignInScript() { Instance = this; }

  void InitConfig();
  // Lets the player choose an account. Calls `SuccessCall` with whether that worked, and with UserID.
  Promise<> SignInWithGoogle(Callback<bool, const std::string&> SuccessCall = {});
  // Signs in without asking, with the account that was chosen earlier since the game started. If there is none,
  // IsLoggedSuccess becomes false.
  void OnSignInSilently();
  void OnAuthenticationFinished(const SignInAnswer& task);
  // Calls `CallBack` with false if the player was not signed in with Google.
  void SignOutFromGoogle(const Callback<bool>& CallBack);
  void OnDisconnect();
  void UpdateProfile();

  // Whether the last sign-in worked.
  bool IsLoggedSuccess = false;
  // The account's id from the last sign-in that worked.
  std::string UserID;
  std::optional<std::string> profilePicURI;

 private:
  std::optional<SignInRequest> configuration;
  bool IsSilentSignIn = false;
};
