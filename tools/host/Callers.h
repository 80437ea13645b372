#pragma once

#include "tools/host/AccountKeeper.h"
#include "tools/host/Exchange.h"

struct Caller {
  // Whom he says he is.
  std::string player;
  // The mark of the one that the pass was given to; empty without a pass.
  std::string device;
  // Of all that the pass vouches for.
  std::set<std::string> marks;
};

// Which players are whose. A player's entry among the owners names the accounts and the device that are his.
class Callers {
 public:
  struct Options {
    // The collection of the entries. Only who is named there can read one, or put himself into it. Without one a pass
    // vouches for the player's name itself.
    std::string owners = {};
    // Its field for the device; the others name accounts.
    std::string deviceField = {};
  };

  explicit Callers(Options options) : options(std::move(options)) {}

  Caller Identify(DocumentStore& store, const Job& job);
  // For what only a player's device may ask.
  Caller IdentifyDevice(DocumentStore& store, const Job& job);
  // Empty for a name that is not proved. That is no error: a new player says his before it is entered anywhere.
  std::string ProvenPlayer(DocumentStore& store, const Caller& caller);

  bool AreOwners(std::string_view collection) const { return collection == options.owners; }
  // Whether one of the accounts or the device that are named there is his.
  bool IsNamed(const Document& owner, const Caller& caller) const;
  // Refuses a commit that would take or spoil another's player, or reach what is the server's own.
  void Guard(DocumentStore& store, DocumentCommit& commit, const Caller& caller) const;
  // Refuses to enter others than himself.
  void CheckEntry(DocumentStore& store, const NewPlayer& player, const Caller& caller);

  // What has changed is looked up anew.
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
