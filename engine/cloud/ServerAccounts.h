#pragma once

#include <filesystem>

#include "engine/cloud/Accounts.h"

struct SignInForm;

// Accounts that the document server keeps: a name and a password each. The server gives this device a secret at the
// first call, which makes it the same device for good, and signs the tokens. The game only checks them, with the key
// that came with the secret. Where the server takes none of the secrets that it gave, this is a new device to it.
class ServerAccounts final : public Accounts {
 public:
  explicit ServerAccounts(const std::string& address);

  // The name that a device has for servers, from that data folder. A server hands a player's id to whoever comes with
  // it, so it is neither guessed nor met twice. It lies with the secrets: where these are lost it is worth nothing, and
  // the device enters itself under another.
  static std::string DeviceIdIn(const std::filesystem::path& dataFolder);

  std::optional<TokenClaims> Verify(std::string_view token) const override;
  std::function<std::string(bool anew)> SessionTokenSource() override;
  void EndSoon() override;
  std::string DeviceId() const override;

 private:
  class Door;

  Promise<SignInAnswer> Ask(const SignInRequest& request) override;
  Promise<std::string> Send(const SignInRequest& request, const SignInForm& form, std::shared_ptr<SignInAnswer> answer);

  std::shared_ptr<Door> door;
};
