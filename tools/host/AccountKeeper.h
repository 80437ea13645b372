#pragma once

#include <mutex>

#include "engine/cloud/DocumentStore.h"
#include "tools/host/FreshCopies.h"
#include "tools/host/HttpServer.h"

// The players' accounts and devices, and the key that signs for them. All that lies in documents below "Server", which
// no request reaches.
class AccountKeeper {
 public:
  // Below which nobody but the server reads or writes.
  static bool IsPrivate(std::string_view place) { return place.starts_with("Server/") || place == "Server"; }

  // Makes the key on the database's first start.
  explicit AccountKeeper(DocumentStore& store);

  // For SignedToken: the players' passes.
  const std::string& PassKey() const { return passKey; }
  // False once an account of that pass has got a new password.
  static bool IsCurrent(DocumentStore& store, FreshCopies& copies, const Json::Node& pass);

  // The first call of a device: gives it a secret, of which nothing is stored.
  HttpAnswer AdmitDevice(DocumentStore& store, const Json::Node& question);
  // Whose secret that is. A device that has never used it is missing in the database, until it is entered.
  std::optional<Document> FindDevice(DocumentStore& store, const Json::Node& question) const;
  std::optional<Document> Enter(DocumentStore& store, const Document& device, const Json::Node& question) const;
  // A new pass for a device that has proved itself.
  HttpAnswer RenewPass(DocumentStore& store, const std::optional<Document>& device, const Json::Node& question) const;
  // For PasswordProof: what the password of that name is mixed with.
  HttpAnswer TellSalt(DocumentStore& store, const Json::Node& question) const;
  // Opens an account or makes one. The password stays on the device, as does the work to prove it: so no crowd can keep
  // others waiting here.
  HttpAnswer SignIn(DocumentStore& store, const std::optional<Document>& device, const Json::Node& question,
                    const std::string& address, const std::string& household);

  // For the operator: the account of that id, or else the ids of those with that name.
  static std::vector<std::string> Find(DocumentStore& store, const std::string& nameOrId);
  // Gives the new password. All devices must sign in again.
  std::string ResetPassword(DocumentStore& store, const std::string& id) const;
  // The names under which games know that account.
  static std::set<std::string> NamesOf(DocumentStore& store, const std::string& id);
  // Nobody but that account acts as its player any more: no device until it has signed in anew, and no other account,
  // as a thief may have added his. But where it was let in itself, those who were there first stay. `fields` of the
  // owners hold accounts.
  static void PartFromOthers(DocumentStore& store, const std::set<std::string>& names, const std::string& owners,
                             const std::vector<std::string>& fields);

  // Before the accounts of a player change for the first time: whose he was. Whoever knows a password can enter his own
  // account in place of hers, and nothing else would tell it.
  static void NoteFirstOwners(DocumentStore& store, const Document& entry, const std::string& deviceField);
  // For the operator: the players who began with one of these names, and one of them for these alone.
  static std::set<std::string> FirstPlayersOf(DocumentStore& store, const std::set<std::string>& names,
                                              const std::vector<std::string>& fields);
  static void GiveBack(DocumentStore& store, const std::set<std::string>& names, const std::string& owners,
                       const std::string& player);
  // Of who began as a guest, somebody else may have added the first account, on an unlocked phone. So that player is
  // given back to the device, if the account has signed in there. False if he did not begin on such a one.
  static bool GiveBackToDevice(DocumentStore& store, const std::string& account, const std::string& owners,
                               const std::string& player, const std::string& deviceField);

  // Whether that id was given to one of these before players and their ids were entered in one step, and is still to be
  // entered.
  static bool WasGiven(DocumentStore& store, const std::string& id, const std::set<std::string>& marks);

 private:
  // Counts what comes too often, each for a quarter of an hour.
  class Tries {
   public:
    // How many minutes are left to wait; 0 when there is still room.
    int MinutesLeft(const std::string& whose, int most);
    void Count(const std::string& whose);

   private:
    static constexpr size_t kFewCounted = 100'000;
    struct Entry {
      int count = 0;
      int64_t until = 0;
    };
    std::mutex mutex;
    std::map<std::string, Entry> entries;
    size_t tidyAt = kFewCounted;
  };

  // Of a device's secret, which begins with its salt.
  std::string SecretOf(const std::string& device, const std::string& salt) const;
  // Missing when that name is taken.
  Document MakeAccount(DocumentStore& store, const std::string& name, const std::string& proof) const;
  HttpAnswer Link(DocumentStore& store, const Document& device, const Document& account,
                  const Json::Node& question) const;
  Json::Node MakePass(DocumentStore& store, const Document& device, const std::string& name) const;
  std::string SaltOf(const std::string& name) const;

  std::string secretKey;
  std::string passKey;
  Tries tries;
};
