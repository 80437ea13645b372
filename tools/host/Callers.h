#pragma once

#include "tools/host/AccountKeeper.h"
#include "tools/host/Exchange.h"

struct Caller {
  // The player that the request claims to come from. `ProvenPlayer` checks the claim.
  std::string player;
  // The hash of the device's name (SignedToken::MarkOf). Empty without a session token.
  std::string device;
  // The hashes of all names in the session token: the device's and those of its accounts.
  std::set<std::string> marks;
};

// Finds out who sends a request, and which players belong to whom. Each player has a document in the collection
// `owners`. It names the accounts and the device that may act as this player.
class Callers {
 public:
  struct Options {
    // The collection with the owners' documents. Only the accounts and the device in such a document may read or change
    // it. If this is empty, as in some tests, session tokens name the player directly.
    std::string owners = {};
    // The field for the device in an owners' document. All other fields name accounts.
    std::string deviceField = {};
  };

  explicit Callers(Options options) : options(std::move(options)) {}

  Caller Identify(DocumentStore& store, const Job& job);
  // Like `Identify`, but refuses requests without a device's session token.
  Caller IdentifyDevice(DocumentStore& store, const Job& job);
  // Returns the player that the request claims to come from, or an empty text if the caller isn't an owner of that
  // player. That isn't an error: the game of a new player sends a name that isn't registered yet.
  std::string ProvenPlayer(DocumentStore& store, const Caller& caller);

  bool AreOwners(std::string_view collection) const { return collection == options.owners; }
  // Returns true if the owners' document names the caller's device or one of the caller's accounts.
  bool IsNamed(const Document& owner, const Caller& caller) const;
  // Refuses a commit that would take over or damage another person's player, or that touches the server's own
  // documents.
  void CheckCommit(DocumentStore& store, DocumentCommit& commit, const Caller& caller) const;
  // Refuses to register a new player whose accounts or device aren't the caller's own.
  void CheckEntry(DocumentStore& store, const NewPlayer& player, const Caller& caller);

  // Call this with every change in the database. The changed documents are then read again.
  void Forget(const ChangedPlaces& changed) { copies.Forget(changed); }

  static void RefusePrivate(const std::string& place);

 private:
  enum class Names { Any, All };

  bool IsNamed(const Fields& owner, const Caller& caller, Names how) const;
  bool Owns(DocumentStore& store, const std::string& player, const Caller& caller);
  bool HasOtherPlayer(DocumentStore& store, const DocumentWrite& write, const Document& entry) const;

  const Options options;
  FreshCopies copies;
};
