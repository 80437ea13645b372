#pragma once

#include <optional>
#include <string>

#include "engine/cloud/Accounts.h"

// Signs in with Google. The account's id is its e-mail address, as its checked token gives it.
class MyGoogleSignInScript final : public Tracked {
 public:
  static inline Ref<MyGoogleSignInScript> Instance;

  MyGoogleSignInScript() { Instance = this; }

  void InitConfig();
  // Lets the player choose. The callback hears whether it has worked, and UserID.
  Promise<> SignInWithGoogle(Callback<bool, const std::string&> SuccessCall = {});
  // Takes the account that was chosen earlier in this run, if there is one.
  void OnSignInSilently();
  void OnAuthenticationFinished(const SignInAnswer& task);
  // False when the player was not signed in with Google.
  void SignOutFromGoogle(const Callback<bool>& CallBack);
  void OnDisconnect();
  void UpdateProfile();

  // Of the last sign-in.
  bool IsLoggedSuccess = false;
  // Of the last one that has worked.
  std::string UserID;
  std::optional<std::string> profilePicURI;

 private:
  std::optional<SignInRequest> configuration;
  bool IsSilentSignIn = false;
};
