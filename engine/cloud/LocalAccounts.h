#pragma once

#include "engine/cloud/Accounts.h"

// Stands in for every provider with the people of content/settings/accounts.json. Its tokens are signed with the
// key in that file, which every copy of the game has: they catch mistakes and tampering, and protect nothing. Without
// a key no token is good.
class LocalAccounts final : public Accounts {
 public:
  LocalAccounts();

  std::optional<TokenClaims> Verify(std::string_view token) const override;

 private:
  Promise<SignInAnswer> Ask(const SignInRequest& request) override;
};
