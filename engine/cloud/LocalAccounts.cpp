#include "engine/cloud/LocalAccounts.h"

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/SignedToken.h"
#include "engine/device/AccountDialog.h"
#include "engine/draw/Atlases.h"
#include "engine/files/Assets.h"
#include "engine/files/Crypto.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/web/FakeWeb.h"

namespace {

constexpr std::string_view kSettingsPath = "settings/accounts";
constexpr std::string_view kPictures = "https://accounts.invalid/pictures/";
constexpr int64_t kTokenSeconds = 3600;
constexpr size_t kIdLength = 20;

struct AccountSettings {
  static void Describe(Description<AccountSettings>& type) {
    type.Field("signingKey", &AccountSettings::signingKey).Field("people", &AccountSettings::people);
  }

  std::string signingKey;
  std::vector<LocalPerson> people;
};

CHECK_CONTENT(kSettingsPath, AccountSettings);

AccountSettings Settings() {
  const auto settings = Assets::Load<AccountSettings>(kSettingsPath);
  return settings ? *settings : AccountSettings();
}

std::vector<LocalPerson> People() { return Settings().people; }

int64_t Now() { return CloudServices::Current().ServerTime().Unix(); }

// Returns the address of a person's picture. Other players see it, so it contains a hash instead of the e-mail address.
std::string PictureOf(std::string_view email) { return Concat(kPictures, SignedToken::MarkOf(email)); }

Account AccountOf(const LocalPerson& person, const SignInRequest& request) {
  const std::string& provider = request.provider;
  const std::string id = Crypto::Hex(Crypto::Sha256(Concat(provider, " ", person.email))).substr(0, kIdLength);
  Json::Node claims;
  claims.Set("id", id);
  claims.Set("email", person.email);
  claims.Set("issuer", provider);
  claims.Set("audience", request.audience);
  claims.Set("nonce", request.nonce);
  claims.Set("until", Now() + kTokenSeconds);
  const std::string token = SignedToken::Make(Settings().signingKey, claims);
  return {provider, id, person.name, person.email, PictureOf(person.email), token};
}

WebAnswer ServePhoto(const WebQuestion& question) {
  for (const LocalPerson& person : People()) {
    if (question.address == PictureOf(person.email)) return {.body = Atlases::PictureOf(person.photo).ToPng()};
  }
  return {.status = 404};
}

}  // namespace

LocalAccounts::LocalAccounts() { FakeWeb::Current().Serve(std::string(kPictures), ServePhoto); }

std::optional<TokenClaims> LocalAccounts::Verify(std::string_view token) const {
  const Json::Node claims = SignedToken::Read(Settings().signingKey, token, Now());
  if (claims.IsNull()) return std::nullopt;
  const auto text = [&](std::string_view name) { return claims[name].AsText().value_or(""); };
  return TokenClaims{text("id"), text("email"), text("issuer"), text("audience"), text("nonce")};
}

Promise<SignInAnswer> LocalAccounts::Ask(const SignInRequest& request) {
  const auto answer = [request](const std::optional<LocalPerson>& person) {
    if (!person) return AnswerLater(SignInAnswer{CloudResult::Cancelled});
    return AnswerLater(SignInAnswer{CloudResult::Done, AccountOf(*person, request)});
  };
  return AccountDialog::Choose(request.provider, People()).Then(this, answer);
}
