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
  // The player's id with this provider, the same at every sign-in.
  std::string id;
  std::string name;
  std::string email;
  // The address of the player's picture, for Web::Picture. Empty if there is none.
  std::string picture;
  std::string token;
};

struct SignInRequest {
  std::string provider;
  // The client id that the provider has given to this game.
  std::string audience = {};
  // Optional: a new random text for each sign-in. The provider puts it into the token, so that a token from an earlier
  // sign-in is refused.
  std::string nonce = {};
};

// What the provider confirms in a signed token.
struct TokenClaims {
  std::string id;
  std::string email;
  std::string issuer;
  std::string audience;
  std::string nonce;
};

struct SignInAnswer {
  bool IsDone() const { return result == CloudResult::Done; }

  // Done, Cancelled, Offline or Failed. Refused if the provider's token is invalid or does not belong to this sign-in.
  CloudResult result = CloudResult::Failed;
  Account account;
};

// Signs the player in with a provider, for example by Cloud::GetAccounts()->SignIn({"Google", clientId}).
class Accounts : public Tracked {
 public:
  // Lets the player choose an account, and resolves in a later frame. The result is Failed if an earlier sign-in is
  // still open. The account's id and e-mail address are checked against a token that the provider has made for this
  // request.
  Promise<SignInAnswer> SignIn(const SignInRequest& request);
  void SignOut() { current.reset(); }
  // The account of the last successful sign-in since the game started. Empty after SignOut.
  const std::optional<Account>& Current() const { return current; }

  // Returns what the token says, or nothing if it is forged or has expired.
  virtual std::optional<TokenClaims> Verify(std::string_view token) const = 0;
  // Returns a function that any thread can call to get a session token for the document server. The token proves which
  // device this is, and which accounts have signed in on it. Pass true if the server has refused the last token. By
  // default the token is empty, and the server treats the player as a stranger.
  virtual std::function<std::string(bool wasRefused)> SessionTokenSource() {
    return [](bool) { return std::string(); };
  }
  // Called when the game quits, so that open requests do not hold it up.
  virtual void EndSoon() {}
  // Returns the id by which the session tokens name this device.
  virtual std::string DeviceId() const { return Device::Current().id; }

 protected:
  // Lets the player sign in with the provider. The promise must resolve in a later frame; if it is rejected, the
  // sign-in has failed.
  virtual Promise<SignInAnswer> Ask(const SignInRequest& request) = 0;

 private:
  SignInAnswer Check(const SignInRequest& request, SignInAnswer answer);

  std::optional<Account> current;
  bool asking = false;
};
