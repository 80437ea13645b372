#pragma once

#include "engine/cloud/Accounts.h"

// Replaces the sign-in providers in a game without a server. The player chooses one of the people in
// content/settings/accounts.json.
// The tokens are signed with the key in that file. Every copy of the game has this key, so the signature reveals
// mistakes but protects nothing. Without a key, no token is valid.
class LocalAccounts final : public Accounts {
 public:
  LocalAccounts();

  std::optional<TokenClaims> Verify(std::string_view token) const override;

 private:
  Promise<SignInAnswer> Ask(const SignInRequest& request) override;
};
