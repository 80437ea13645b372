#pragma once

#include <filesystem>

#include "engine/cloud/Accounts.h"

struct SignInForm;

// Accounts on the document server, each with a name and a password.
// At the first contact, the server gives this device a secret, and recognises the device by it from then on. The server
// also signs the tokens of a sign-in. The game only checks them, with a public key that came with the secret. If the
// server accepts none of the secrets any more, this is a new device to it.
class ServerAccounts final : public Accounts {
 public:
  explicit ServerAccounts(const std::string& address);

  // Returns the id by which servers know this device, and creates it if the data folder has none. The id is random, so
  // that nobody else has it or can guess it. Otherwise somebody else could use it first, and the server would take them
  // for this device.
  // The id is in the same file as the secrets. If that file is lost, the device gets a new id, because the old one is
  // worth nothing without its secret.
  static std::string DeviceIdIn(const std::filesystem::path& dataFolder);

  std::optional<TokenClaims> Verify(std::string_view token) const override;
  std::function<std::string(bool wasRefused)> SessionTokenSource() override;
  void EndSoon() override;
  std::string DeviceId() const override;

 private:
  class Session;

  Promise<SignInAnswer> Ask(const SignInRequest& request) override;
  Promise<std::string> Send(const SignInRequest& request, const SignInForm& form, std::shared_ptr<SignInAnswer> answer);

  std::shared_ptr<Session> session;
};
