#pragma once

#include <optional>
#include <string>

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Tracked.h"
#include "engine/time/Promise.h"

struct Account {
  std::string provider;
  // The same at every sign-in, and another one with another provider.
  std::string id;
  std::string name;
  std::string email;
  // An address for Web::Picture.
  std::string picture;
  std::string token;
};

struct SignInAnswer {
  bool IsDone() const { return result == CloudResult::Done; }

  // Done, Cancelled, Offline or Failed; Refused when the provider's token was not good.
  CloudResult result = CloudResult::Failed;
  Account account;
};

// Signing in with a provider, which the game names: Cloud::GetAccounts()->SignIn("Google").
class Accounts : public Tracked {
 public:
  // Lets the player choose, and answers in a later frame. A call while he is choosing answers Failed.
  Promise<SignInAnswer> SignIn(const std::string& provider);
  void SignOut() { current.reset(); }
  // Of the last sign-in of this run.
  const std::optional<Account>& Current() const { return current; }

  // The id of the account that a token stands for; none for one that is forged or has run out.
  virtual std::optional<std::string> Verify(std::string_view token) const = 0;

 protected:
  // Answers in a later frame; a rejection counts as Failed.
  virtual Promise<SignInAnswer> Ask(const std::string& provider) = 0;

 private:
  SignInAnswer Check(SignInAnswer answer);

  std::optional<Account> current;
  bool asking = false;
};
