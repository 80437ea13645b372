#pragma once

#include "engine/cloud/DocumentSelection.h"

// The player who reads or writes, for the rules. nullopt stands for the operator, whom no rule restricts.
using DocumentUser = std::optional<std::string>;

// What the database needs to register a new player.
struct NewPlayer {
  // The fields of the player's entry: the id of the device, and lists of accounts. An account belongs to one player
  // only.
  Fields owner;
  // Usually empty. If these accounts have shared a player with other people's accounts until now, this is that player's
  // id. The accounts then leave that player for the new one.
  std::string leaves;
};

// Asks what has changed in a selection since a cursor.
struct NewsQuestion {
  DocumentSelection selection;
  std::string cursor;
};

// What has changed in a selection since a cursor. A cursor marks a moment, in a form that only the database
// understands. An empty cursor lies before all changes.
struct DocumentNews {
  bool IsFound() const { return result == CloudResult::Found; }

  // Found, Refused, Offline or Failed.
  CloudResult result = CloudResult::Found;
  // True if the cursor was empty or unknown, or if too much has changed since. `fitting` then has all documents of the
  // selection.
  bool isWhole = false;
  // The changed documents that fit the selection's filters; its limit is ignored. A document may come again that an
  // earlier answer had already.
  std::vector<Document> fitting;
  // The paths of changed documents that no longer fit or were deleted.
  std::vector<std::string> gone;
  std::string cursor;
};

// The places in which something has changed. A place is the path of a collection or of a document.
struct ChangedPlaces {
  // True if anything may have changed, for example because the cursor was unknown.
  bool isAll = false;
  std::vector<std::string> places;
  std::string cursor;
};
