#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Tracked.h"
#include "engine/run/Device.h"
#include "engine/time/Promise.h"

struct Account {
  std::string provider;
  // The person's id, the same at every sign-in with this provider.
  std::string id;
  std::string name;
  std::string email;
  // An address for Web::Picture.
  std::string picture;
  std::string token;
};

struct SignInRequest {
  std::string provider;
  // The name under which the provider knows the game.
  std::string audience = {};
  // Comes back in the token, so that one from an earlier sign-in is no good.
  std::string nonce = {};
};

// What a token says, under its issuer's signature.
struct TokenClaims {
  std::string id;
  std::string email;
  std::string issuer;
  std::string audience;
  std::string nonce;
};

struct SignInAnswer {
  bool IsDone() const { return result == CloudResult::Done; }

  // Done, Cancelled, Offline or Failed; Refused when the provider's token was not good.
  CloudResult result = CloudResult::Failed;
  Account account;
};

// Signing in with a provider, which the game names: Cloud::GetAccounts()->SignIn({"Google", clientId}).
class Accounts : public Tracked {
 public:
  // Lets the player choose, and answers in a later frame. A call while he is choosing answers Failed. The account's
  // id and e-mail address are those of a token that the provider has made for this very request.
  Promise<SignInAnswer> SignIn(const SignInRequest& request);
  void SignOut() { current.reset(); }
  // Of the last sign-in of this run.
  const std::optional<Account>& Current() const { return current; }

  // None for a token that is forged or has run out.
  virtual std::optional<TokenClaims> Verify(std::string_view token) const = 0;
  // Gives, on any thread, a good token for the document server: it vouches for this device and for the accounts that
  // have signed in on it. With `anew` the last one has been refused. A provider that has none leaves the player without
  // a name there.
  virtual std::function<std::string(bool anew)> SessionTokenSource() {
    return [](bool) { return std::string(); };
  }
  // The game ends: nobody waits for an answer any more.
  virtual void EndSoon() {}
  // By which those tokens name this device.
  virtual std::string DeviceId() const { return Device::Current().id; }

 protected:
  // Answers in a later frame; a rejection counts as Failed.
  virtual Promise<SignInAnswer> Ask(const SignInRequest& request) = 0;

 private:
  SignInAnswer Check(const SignInRequest& request, SignInAnswer answer);

  std::optional<Account> current;
  bool asking = false;
};
