#include "game/services/accounts/signin/MyAppleSignInScript.h"

#include <random>

#include "engine/cloud/Accounts.h"
#include "engine/cloud/Cloud.h"
#include "engine/run/Device.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/SignInSettings.h"

namespace {

// Returns a random text that comes back in the provider's token, so that a token of an earlier sign-in is refused. The
// system makes it, because the game's own random numbers can be repeated with the same seed.
std::string NewNonce() {
  std::random_device source;
  return Concat(source(), "-", source(), "-", source(), "-", source());
}

Promise<SignInAnswer> AskApple() {
  const Ref<Accounts> accounts = Cloud::GetAccounts();
  if (!accounts) return Promise<SignInAnswer>::Done({});
  return accounts->SignIn({"Apple", SignInSettings::Get().appleClientId, NewNonce()});
}

}  // namespace

void MyAppleSignInScript::SignInWithApple(Callback<bool, const std::string&> IsSuccess) {
  if (Device::Current().platform != Platform::IOS) {
    if (!MyLoginManager::IsCurentPlatformEditor()) return IsSuccess(false, "");
    DebugClass::DebugNormalMessage("Step6");
    SPrefs::SetString(DBKeys::AppleUserIdKey, TempUserId);
    return IsSuccess(true, TempUserId);
  }
  DebugClass::DebugNormalMessage("Step3");
  FirebaseInit::InitFirebase().Then(this, &AskApple).Then(this, [IsSuccess](const SignInAnswer& answer) {
    DebugClass::DebugNormalMessage(answer.IsDone() ? "Step4" : Concat("Step5 Error Login : ", EnumName(answer.result)));
    IsSuccess(answer.IsDone(), answer.account.id);
  });
}
