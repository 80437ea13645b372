#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/cloud/Document.h"
#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

// Reads, writes and deletes a player's cloud save, and merges it into this device's store. Every call waits until the
// cloud is ready, and returns whether it has worked.
//
// The write functions never replace what another device has saved in the meantime. They return false then, and the
// cloud save counts as unread.
class FirebaseDatabaseOperations {
 public:
  using Name = const std::string&;

  static Promise<bool> WriteGameModelDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteGlobalDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteMapDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteGameChoiceScrollDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteGameMainTaskUnlocksDBToFirebaseDB(Name UserID);
  // These two keep the fields that they do not write.
  static Promise<bool> WriteOtherStringsDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteOtherIntsDBToFirebaseDB(Name UserID);

  // Returns the documents for a merge, without the rooms and choices that this device itself was the last to save.
  // Empty if the cloud save is empty, nullopt if it could not be read.
  static Promise<std::optional<std::vector<Fields>>> ReadFromFirebaseDB(Name UserID);
  static Promise<std::optional<Fields>> ReadGlobleFromFirebaseDB(Name UserID);
  // Marks the cloud save as unread or gone if another device has written it or deleted the player. Returns false if the
  // cloud did not answer.
  static Promise<bool> CheckForUnreadCloudSave(Name UserID);
  // Merges only the balances that another device has saved. Marks nothing, so the rest is merged later. Returns false
  // if the cloud did not answer.
  static Promise<bool> MergeCloudBalances(Name UserID);
  // Merges the balances from documents that are already loaded.
  static void MergeBalancesOf(const std::vector<Document>& copy);
  // Whether another device has saved one of the watched documents since this one last read or wrote them. Marks
  // nothing.
  static bool IsSavedByOtherDevice(const std::vector<Document>& copy);

  // Deletes the cloud save, the public record and everything that other players have from this player. Deletes all or
  // nothing.
  static Promise<bool> DeleteUser(Name UserID);
  static Promise<bool> DeleteMapDBFromFirebaseDB(Name UserID, Callback<bool> isSuccessfullyDeleted = {});

  // Merges the documents into the store. A field's name contains a marker that decides which of the rules below merges
  // it. Fields with invalid values are skipped, with one line in the log for each document.
  static void WriteOnlineDataToLocal(const std::vector<Fields>& ServeData);
  static void WriteGlobleDataToLocal(const Fields& ServeData);
  // Merges only coins, stars and boosters, and only if this device has synced its balances before.
  static void WriteBalancesToLocal(const Fields& ServeData);
  // Never lowers the stored value. Not for balances: see SharedBalances.
  static void SetGreaterValueFromPair(Name Key, int DataValue);

  // The merge rules. Each returns false if the value is invalid, and has then changed nothing.
  static bool SyncMapObjectsData(Name field, Name value);
  static bool SyncScrollModelData(Name field, Name value);
  static bool SyncMainTaskUnlocksDBData(Name field, Name value);
  static bool SyncBaseGameModelData(Name field, Name value);
  static bool SyncGameOtherStringData(Name field, Name value);
  static bool SyncGameOtherIntData(Name field, Name value);
  static bool SyncMyDBData(Name field, Name value);
};
