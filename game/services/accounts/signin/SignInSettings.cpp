#include "game/services/accounts/signin/SignInSettings.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

namespace {

constexpr char kSignInSettingsFile[] = "settings/sign-in";

}  // namespace

CHECK_CONTENT(kSignInSettingsFile, SignInSettings);

SignInSettings SignInSettings::Get() {
  const auto settings = Assets::Load<SignInSettings>(kSignInSettingsFile);
  return settings ? *settings : SignInSettings();
}

void SignInSettings::Describe(Description<SignInSettings>& type) {
  type.Field("webClientId", &SignInSettings::webClientId)
      .Field("appleClientId", &SignInSettings::appleClientId)
      .Field("graphHost", &SignInSettings::graphHost)
      .Field("photoHosts", &SignInSettings::photoHosts);
}
