#pragma once

#include <set>

#include "engine/cloud/DocumentStore.h"

// Who may act as a player: the accounts and the device in his document of that collection. Whoever knows a password can
// enter his own account there in place of hers. So it is noted whose a player was at first, and the operator can give
// him back.
struct PlayerOwners {
  // Before the accounts of a player change.
  static void NoteFirst(DocumentStore& store, const Document& entry, const std::string& deviceField);

  // No other account acts as this one's players any more, and no device until it has signed in anew. But where it was
  // let in itself, those who were there first stay.
  void PartFromOthers(DocumentStore& store, const std::string& account) const;
  // Those who were that account's at first.
  std::set<std::string> FirstPlayersOf(DocumentStore& store, const std::string& account) const;
  // False if he was not.
  bool GiveBack(DocumentStore& store, const std::string& player, const std::string& account) const;

  std::string collection;
  std::string deviceField;
  std::vector<std::string> accountFields;

 private:
  std::set<std::string> PlayersIn(DocumentStore& store, const std::string& place, const std::string& account) const;
};
