#pragma once

#include "engine/cloud/DocumentStore.h"
#include "tools/host/FreshCopies.h"
#include "tools/host/HttpServer.h"

// Keeps the players' devices and accounts, and the key that signs session tokens. They are stored in documents below
// "Server", which no request can read or write.
class AccountKeeper {
 public:
  // Returns true for paths that only the server itself may read and write.
  static bool IsPrivate(std::string_view place) { return place.starts_with("Server/") || place == "Server"; }

  // Creates the signing key if the database is new.
  explicit AccountKeeper(DocumentStore& store);

  // The key with which SignedToken signs and checks the players' session tokens.
  const std::string& SessionTokenKey() const { return sessionTokenKey; }
  // Returns false if an account in this session token has got a new password since the token was made.
  static bool IsCurrent(DocumentStore& store, FreshCopies& copies, const Json::Node& pass);

  // Answers a device's first request with a new secret. Stores nothing yet.
  HttpAnswer AdmitDevice(DocumentStore& store, const Json::Node& question) const;
  // Returns the device to which the secret in the request belongs, or nothing if the secret is wrong. If the device
  // uses its secret for the first time, its document is still missing (`IsFound` returns false). Then call
  // `StoreSecret`.
  std::optional<Document> FindDevice(DocumentStore& store, const Json::Node& question) const;
  std::optional<Document> StoreSecret(DocumentStore& store, const Document& device, const Json::Node& question) const;
  // Answers with a new session token, or with an error if `device` is empty because its secret was wrong.
  HttpAnswer RenewSessionToken(DocumentStore& store, const std::optional<Document>& device,
                               const Json::Node& question) const;

  // Answers with the salt for the name in the request. The device needs it to compute the PasswordHash.
  HttpAnswer TellSalt(const Json::Node& question) const;
  // Signs in to an account, or creates one. Before it creates one it calls `admit`, which returns 0, or how many
  // seconds the player must wait. The password itself stays on the device, which sends only a hash of it.
  HttpAnswer SignIn(DocumentStore& store, const std::optional<Document>& device, const Json::Node& question,
                    const std::function<int()>& admit) const;
  static HttpAnswer RetryLater(int seconds);

  struct Reset {
    std::string account;
    std::string password;
  };
  // Sets a new random password for the account, when the operator asks for one. All devices of the account must then
  // sign in again. Returns nothing if no account has this name.
  std::optional<Reset> ResetPassword(DocumentStore& store, const std::string& name) const;
  // Returns the ids by which games know the account, one for each way to sign in: "0123ab-Google", "0123ab-Apple" ..
  static std::vector<std::string> NamesOf(const std::string& account);
  // Returns true if the account has ever signed in on this device, even if its password has changed since.
  static bool HasBeenOn(DocumentStore& store, const std::string& device, const std::string& account);

 private:
  // Returns a device's secret. The secret begins with `salt`. The rest is computed with the server's key, so it needn't
  // be stored.
  std::string SecretOf(const std::string& device, const std::string& salt) const;
  // Returns a missing document if the name is taken.
  static Document MakeAccount(DocumentStore& store, const std::string& name, const std::string& proof);
  HttpAnswer Link(DocumentStore& store, const std::string& place, const Document& account,
                  const Json::Node& question) const;
  Json::Node MakeSessionToken(DocumentStore& store, const Document& device, const std::string& name) const;
  std::string SaltOf(const std::string& name) const;

  std::string secretKey;
  std::string sessionTokenKey;
};
