#include "engine/cloud/LocalAccounts.h"

#include "engine/cloud/AccountDialog.h"
#include "engine/cloud/CloudServices.h"
#include "engine/files/Assets.h"
#include "engine/files/Digest.h"
#include "engine/files/Picture.h"
#include "engine/math/Vec.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/web/StagedWeb.h"

namespace {

constexpr std::string_view kSettingsPath = "settings/accounts";
constexpr std::string_view kPictures = "https://accounts.invalid/pictures/";
constexpr int64_t kTokenSeconds = 3600;
constexpr size_t kIdLength = 20;
constexpr int kPortraitSide = 128;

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

std::string Signature(std::string_view claims) {
  return Digest::Hex(Digest::HmacSha256(Settings().signingKey, claims));
}

int64_t Now() { return CloudServices::Current().ServerTime().Unix(); }

Account AccountOf(const LocalPerson& person, const SignInRequest& request) {
  const std::string& provider = request.provider;
  const std::string id = Digest::Hex(Digest::Sha256(Concat(provider, " ", person.email))).substr(0, kIdLength);
  Json::Node claims;
  claims.Set("id", id);
  claims.Set("email", person.email);
  claims.Set("issuer", provider);
  claims.Set("audience", request.audience);
  claims.Set("nonce", request.nonce);
  claims.Set("until", Now() + kTokenSeconds);
  const std::string text = Digest::ToBase64(claims.ToText());
  return {provider, id, person.name, person.email, Concat(kPictures, person.email), text + "." + Signature(text)};
}

// A white head and shoulders on the person's colour.
Picture Portrait(Color ground) {
  constexpr std::pair<Vec2, float> kDiscs[] = {{{64, 50}, 23}, {{64, 128}, 47}};
  Picture picture(kPortraitSide, kPortraitSide);
  for (int y = 0; y < kPortraitSide; ++y) {
    for (int x = 0; x < kPortraitSide; ++x) {
      float cover = 0;
      for (const auto& [centre, radius] : kDiscs) {
        cover += std::clamp(radius - std::hypot(float(x) - centre.x, float(y) - centre.y), 0.0f, 1.0f);
      }
      picture.At(x, y) = Pixel::Of(Lerp(ground, Color::White(), cover));
    }
  }
  return picture;
}

WebAnswer ServePortrait(const WebQuestion& question) {
  for (const LocalPerson& person : People()) {
    if (question.address == Concat(kPictures, person.email)) return {.body = Portrait(person.color).ToPng()};
  }
  return {.status = 404};
}

}  // namespace

LocalAccounts::LocalAccounts() { StagedWeb::Current().Serve(std::string(kPictures), ServePortrait); }

std::optional<TokenClaims> LocalAccounts::Verify(std::string_view token) const {
  if (Settings().signingKey.empty()) return std::nullopt;
  const std::vector<std::string> parts = Strings::Split(token, '.');
  if (parts.size() != 2 || !Digest::AreEqual(Signature(parts[0]), parts[1])) return std::nullopt;
  const Json::Node claims = Json::Parse(Digest::FromBase64(parts[0]).value_or(""));
  if (claims["until"].AsInteger() <= Now()) return std::nullopt;
  const auto text = [&](std::string_view name) { return claims[name].AsText().value_or(""); };
  return TokenClaims{text("id"), text("email"), text("issuer"), text("audience"), text("nonce")};
}

Promise<SignInAnswer> LocalAccounts::Ask(const SignInRequest& request) {
  const auto answer = [request](const std::optional<LocalPerson>& person) {
    return AnswerLater(person ? SignInAnswer{CloudResult::Done, AccountOf(*person, request)}
                              : SignInAnswer{CloudResult::Cancelled});
  };
  return AccountDialog::Choose(request.provider, People()).Then(this, answer);
}
