#include "engine/cloud/Accounts.h"
#include "engine/cloud/RemoteConfig.h"
#include "engine/files/Crypto.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/web/Web.h"
#include "tests/engine/cloud/CloudTest.h"

namespace {

using enum CloudResult;
using RemoteConfigTest = CloudTest;
using TelemetryTest = CloudTest;

TEST_F(RemoteConfigTest, FetchedValuesCountFromActivateOnAndInTheNextRun) {
  WriteContent("settings/remote-config.json", R"({"moves": 25, "bubble": {"IsShow": true}, "banner": "true"})");
  const Ref<RemoteConfig> config = Cloud::GetRemoteConfig();
  config->SetDefaults({{"moves", "20"}, {"name", "12 cats"}});
  Fake().SetRemoteValue("banner", " Off").FailNext("Fetch");
  EXPECT_EQ(Await(config->Fetch()), Failed);
  EXPECT_FALSE(config->Activate());
  EXPECT_EQ(Await(config->Fetch()), Done);
  EXPECT_EQ(config->Value("moves").AsNumber(), 20);
  EXPECT_TRUE(config->Activate());

  EXPECT_EQ(config->Value("bubble").AsText(), R"({"IsShow":true})");
  EXPECT_EQ(config->Value("banner").AsBool(), false);
  EXPECT_FALSE(config->Value("name").AsNumber() || config->Value("name").AsBool() || config->Value("other").AsText());
  StartAnew();
  EXPECT_EQ(Cloud::GetRemoteConfig()->Value("moves").AsNumber(), 25);
}

TEST_F(TelemetryTest, ParametersKeepTheirOrderAndReportsCarryTheCrashKeys) {
  Cloud::GetTelemetry()->LogEvent("LevelWin", {{"moves", 3}, {"booster", "hammer"}});
  Cloud::GetTelemetry()->SetCrashKey("level", 11);
  Cloud::GetTelemetry()->SetCrashKey("level", 12);
  Cloud::GetTelemetry()->ReportError("stuck");
  EXPECT_EQ(Fake().Reported().front().parameters.at(1).first, "booster");
  EXPECT_EQ(Fake().Reported().back()["level"], 12);
}

class AccountsTest : public CloudTest {
 protected:
  AccountsTest() { setup.content = ::Setup::GameContent(); }

  SignInAnswer SignIn(const std::string& provider, std::string_view button) {
    const Promise<SignInAnswer> promise = Cloud::GetAccounts()->SignIn({provider});
    Step();
    Ref<GameObject>(Scenes::Find(button))->Get<Button>()->Click();
    return Await(promise);
  }
};

TEST_F(AccountsTest, TheChosenAccountComesWithAPictureAndATokenThatRunsOut) {
  const Ref<Accounts> accounts = Cloud::GetAccounts();
  const Account account = SignIn("One", "account1").account;
  EXPECT_EQ(account.email, "oliver@example.com");
  EXPECT_EQ(SignIn("One", "account1").account.id, account.id);
  EXPECT_NE(SignIn("Two", "account1").account.id, account.id);

  const Request picture = Web::Picture(account.picture);
  Step();
  EXPECT_TRUE(picture.Sprite());

  EXPECT_EQ(accounts->Verify(account.token).value().id, account.id);
  const std::string other = accounts->Current()->token;
  EXPECT_FALSE(accounts->Verify(other.substr(0, other.find('.')) + account.token.substr(account.token.find('.'))));
  Fake().SetServerAhead(3601);
  EXPECT_FALSE(accounts->Verify(account.token));
}

TEST_F(AccountsTest, TokensAreGoodOnlyUnderTheKeyOfTheSettings) {
  const std::string token = SignIn("One", "account0").account.token;
  const std::string claims = token.substr(0, token.find('.'));
  const auto signedWith = [&](std::string_view key) {
    return Concat(claims, ".", Crypto::Hex(Crypto::HmacSha256(key, claims)));
  };
  setup.content.insert(setup.content.begin(), content.Path());
  StartAnew();
  EXPECT_TRUE(Cloud::GetAccounts()->Verify(token));

  WriteContent("settings/accounts.json", R"({ "signingKey": "another" })");
  EXPECT_FALSE(Cloud::GetAccounts()->Verify(token));
  EXPECT_TRUE(Cloud::GetAccounts()->Verify(signedWith("another")));
  WriteContent("settings/accounts.json", R"({ "signingKey": "" })");
  EXPECT_FALSE(Cloud::GetAccounts()->Verify(signedWith("")));
}

// Answers every sign-in with the same valid token, which was made for one request only: for the provider "One", the
// audience "game" and the nonce "first".
struct Replaying final : Accounts {
  std::optional<TokenClaims> Verify(std::string_view) const override {
    return TokenClaims{"id", "ann@example.com", "One", "game", "first"};
  }
  Promise<SignInAnswer> Ask(const SignInRequest&) override {
    return Promise<SignInAnswer>::Done({CloudResult::Done, {.id = "id", .email = reported}});
  }

  std::string reported = "ann@example.com";
};

TEST_F(AccountsTest, ATokenCountsOnlyForItsOwnRequestAndAddress) {
  Replaying accounts;
  EXPECT_EQ(accounts.SignIn({"One", "game", "first"}).Value()->result, Done);
  const SignInRequest others[] = {{"Two", "game", "first"}, {"One", "other game", "first"}, {"One", "game", "second"}};
  for (const SignInRequest& request : others) EXPECT_EQ(accounts.SignIn(request).Value()->result, Refused);
  accounts.reported = "bob@example.com";
  EXPECT_EQ(accounts.SignIn({"One", "game", "first"}).Value()->result, Refused);
}

TEST_F(AccountsTest, EveryAbortedSignInReturnsAResult) {
  const Ref<Accounts> accounts = Cloud::GetAccounts();
  EXPECT_EQ(SignIn("One", "cancel").result, Cancelled);

  const Promise<SignInAnswer> backedOut = accounts->SignIn({"One"});
  EXPECT_EQ(Await(accounts->SignIn({"One"})).result, Failed);
  InputFeed::PressKey(Key::Back);
  EXPECT_EQ(Await(backedOut).result, Cancelled);

  const Promise<SignInAnswer> destroyed = accounts->SignIn({"One"});
  Scenes::Find("SignIn(Clone)")->Destroy();
  EXPECT_EQ(Await(destroyed).result, Failed);

  Fake().GoOffline();
  EXPECT_EQ(Await(accounts->SignIn({"One"})).result, Offline);
  EXPECT_FALSE(accounts->Current());
}

}  // namespace
