#pragma once

#include "engine/cloud/DocumentSelection.h"

// Who reads or writes, for the rules. None is the operator, whom no rule binds.
using DocumentUser = std::optional<std::string>;

// Whom a store enters as a player.
struct NewPlayer {
  // The fields of his document there: his device, and lists of accounts, of which each has one player.
  Fields owner;
  // The player with whom he has shared these accounts until now, if there is one.
  std::string leaves;
};

// What has happened to a selection since a cursor. A cursor is a store's own word for a moment; the empty one is before
// all.
struct DocumentNews {
  bool IsFound() const { return result == CloudResult::Found; }

  // Found; else Refused, Offline or Failed.
  CloudResult result = CloudResult::Found;
  // For an empty cursor, and one that the store no longer knows: `fitting` is then all that the selection gives.
  bool isWhole = false;
  // Changed documents that fit, whatever the limit. One that was told before may come again.
  std::vector<Document> fitting;
  // The paths of changed documents that do not fit, or are deleted.
  std::vector<std::string> gone;
  std::string cursor;
};

// A place is the path of a collection or of a document.
struct ChangedPlaces {
  // The cursor was of no use: anything may have changed.
  bool isAll = false;
  std::vector<std::string> places;
  std::string cursor;
};
