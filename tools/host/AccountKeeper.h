#pragma once

#include "engine/cloud/DocumentStore.h"
#include "tools/host/FreshCopies.h"
#include "tools/host/HttpServer.h"

// The players' devices and accounts, and the key that signs for them. All that lies in documents below "Server", which
// no request reaches.
class AccountKeeper {
 public:
  // Below which nobody but the server reads or writes.
  static bool IsPrivate(std::string_view place) { return place.starts_with("Server/") || place == "Server"; }

  // Makes the key on the database's first start.
  explicit AccountKeeper(DocumentStore& store);

  // For SignedToken: the players' passes.
  const std::string& SessionTokenKey() const { return sessionTokenKey; }
  // False once an account of that pass has got a new password.
  static bool IsCurrent(DocumentStore& store, FreshCopies& copies, const Json::Node& pass);

  // The first call of a device: gives it a secret, of which nothing is stored.
  HttpAnswer AdmitDevice(DocumentStore& store, const Json::Node& question) const;
  // Whose secret that is. A device that has never used it is missing in the database, until it is entered.
  std::optional<Document> FindDevice(DocumentStore& store, const Json::Node& question) const;
  std::optional<Document> StoreSecret(DocumentStore& store, const Document& device, const Json::Node& question) const;
  // A new pass for a device that has proved itself.
  HttpAnswer RenewSessionToken(DocumentStore& store, const std::optional<Document>& device,
                               const Json::Node& question) const;

  // For PasswordProof: what the password of that name is mixed with.
  HttpAnswer TellSalt(const Json::Node& question) const;
  // Opens an account or makes one. Before it does that, `admit` gives the seconds to wait for it, or 0. The password
  // stays on the device, as does the work to prove it.
  HttpAnswer SignIn(DocumentStore& store, const std::optional<Document>& device, const Json::Node& question,
                    const std::function<int()>& admit) const;
  static HttpAnswer RetryLater(int seconds);

  struct Reset {
    std::string account;
    std::string password;
  };
  // For the operator. All devices must sign in again. None when nobody has that name.
  std::optional<Reset> ResetPassword(DocumentStore& store, const std::string& name) const;
  // The names by which games know an account, one for each way to sign in.
  static std::vector<std::string> NamesOf(const std::string& account);
  // Whether that account has ever signed in there, with whatever password.
  static bool HasBeenOn(DocumentStore& store, const std::string& device, const std::string& account);

 private:
  // Of a device's secret, which begins with its salt.
  std::string SecretOf(const std::string& device, const std::string& salt) const;
  // Missing when that name is taken.
  static Document MakeAccount(DocumentStore& store, const std::string& name, const std::string& proof);
  HttpAnswer Link(DocumentStore& store, const std::string& place, const Document& account,
                  const Json::Node& question) const;
  Json::Node MakeSessionToken(DocumentStore& store, const Document& device, const std::string& name) const;
  std::string SaltOf(const std::string& name) const;

  std::string secretKey;
  std::string sessionTokenKey;
};
