#include "game/services/accounts/signin/MyGoogleSignInScript.h"

#include "engine/cloud/Cloud.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/PlayerRecordSteps.h"
#include "game/services/accounts/signin/SignInSettings.h"

void MyGoogleSignInScript::InitConfig() { configuration = SignInRequest{"Google", SignInSettings::Get().webClientId}; }

Promise<> MyGoogleSignInScript::SignInWithGoogle(Callback<bool, const std::string&> SuccessCall) {
  IsSilentSignIn = false;
  if (!configuration) InitConfig();
  return FirebaseInit::InitFirebase()
      .Then(this,
            [this] {
              const Ref<Accounts> accounts = Cloud::GetAccounts();
              return accounts ? accounts->SignIn(*configuration) : Promise<SignInAnswer>::Done({});
            })
      .Then(this, [this, SuccessCall](const SignInAnswer& answer) {
        OnAuthenticationFinished(answer);
        SuccessCall(IsLoggedSuccess, UserID);
      });
}

void MyGoogleSignInScript::OnSignInSilently() {
  IsSilentSignIn = true;
  if (!configuration) InitConfig();
  const Ref<Accounts> accounts = Cloud::GetAccounts();
  const std::optional<Account> known = accounts ? accounts->Current() : std::nullopt;
  const bool isGood = known && known->provider == configuration->provider && accounts->Verify(known->token);
  OnAuthenticationFinished(isGood ? SignInAnswer{CloudResult::Done, *known} : SignInAnswer());
}

void MyGoogleSignInScript::OnAuthenticationFinished(const SignInAnswer& task) {
  IsLoggedSuccess = task.IsDone() && !task.account.email.empty();
  if (!IsLoggedSuccess)
    return DebugClass::DebugMessageWithColor(Concat("Task Has Problem : ", EnumName(task.result)), "yellow");
  if (!IsSilentSignIn) {
    SPrefs::SetBool(DBKeys::IsSelectFBPhoto, false);
    // Avatar 0 is the account's photo. If the account has none, the player would have no picture.
    if (!task.account.picture.empty()) SPrefs::SetInt(DBKeys::AvtarKey, 0);
  }
  profilePicURI = task.account.picture.empty() ? std::nullopt : std::optional(task.account.picture);
  if (profilePicURI) SPrefs::SetString(DBKeys::GoogleProfileUrl, *profilePicURI);
  UserID = task.account.email;
}

void MyGoogleSignInScript::SignOutFromGoogle(const Callback<bool>& CallBack) {
  const bool wasSignedIn = MyLoginManager::IsLoggedInWithGoolge();
  if (wasSignedIn) {
    SPrefs::DeleteKey(DBKeys::GoogleProfileUrl);
    OnDisconnect();
  }
  CallBack(wasSignedIn);
  UpdateProfile();
}

void MyGoogleSignInScript::OnDisconnect() {
  if (const Ref<Accounts> accounts = Cloud::GetAccounts()) accounts->SignOut();
}

void MyGoogleSignInScript::UpdateProfile() { PlayerRecordSteps::TakePhotoChoice(); }
