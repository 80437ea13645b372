#pragma once

#include <set>

#include "engine/cloud/DocumentStore.h"

// The owners of a player: the accounts and the device that may act as this player. A document in `collection` names
// them. A thief who knows the password can replace the player's account there with another one. So the server notes the
// first owners, and the operator can give the player back to them.
struct PlayerOwners {
  // Call this before a player's accounts change. Notes the first owners, unless they are noted already.
  static void NoteFirst(DocumentStore& store, const Document& entry, const std::string& deviceField);

  // Removes all other accounts, and the device, from the players of this account. The devices must then sign in again.
  // If a player belonged to somebody else first, the accounts of the first owners stay.
  void RemoveOtherOwners(DocumentStore& store, const std::string& account) const;
  // Returns the ids of the players that the account may act as now.
  std::set<std::string> PlayersOf(DocumentStore& store, const std::string& account) const;
  // Returns the ids of the players that belonged to this account first.
  std::set<std::string> FirstPlayersOf(DocumentStore& store, const std::string& account) const;
  // Gives the player back to the account. Returns false if no note says that the player belonged to it first. Players
  // who have never changed accounts have no note.
  bool GiveBack(DocumentStore& store, const std::string& player, const std::string& account) const;

  std::string collection;
  std::string deviceField;
  std::vector<std::string> accountFields;

 private:
  std::set<std::string> PlayersIn(DocumentStore& store, const std::string& place, const std::string& account) const;
};
