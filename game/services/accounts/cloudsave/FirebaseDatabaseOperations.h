#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/cloud/Document.h"
#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

// Reads, writes and deletes a player's progress documents, and folds them into the device's data. Every call waits for
// the cloud's start by itself, and tells whether it has worked.
class FirebaseDatabaseOperations {
 public:
  using Name = const std::string&;

  static Promise<bool> WriteGameModelDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteGlobalDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteMapDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteGameChoiceScrollDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteGameMainTaskUnlocksDBToFirebaseDB(Name UserID);
  // Nothing is written over what another device has saved meanwhile: the copy then counts as unread.
  // These two keep the fields that they do not write.
  static Promise<bool> WriteOtherStringsDBToFirebaseDB(Name UserID);
  static Promise<bool> WriteOtherIntsDBToFirebaseDB(Name UserID);

  // Empty when the cloud holds nothing; none when it could not be read. Without the looks that this device itself has
  // saved last.
  static Promise<std::optional<std::vector<Fields>>> ReadFromFirebaseDB(Name UserID);
  static Promise<std::optional<Fields>> ReadGlobleFromFirebaseDB(Name UserID);
  // Marks the copy when another device has saved, or deleted the player, since this one last read or wrote it.
  // False when the cloud gave no answer.
  static Promise<bool> LookForOthersWork(Name UserID);
  // Takes the balances as another device has saved them since. It marks nothing, so that the rest is taken later. False
  // when the cloud gave no answer.
  static Promise<bool> TakeOthersBalances(Name UserID);
  // Takes the balances out of documents that have been read already.
  static void TakeBalancesOf(const std::vector<Document>& copy);
  // Whether another device has saved one of those documents since this one last read or wrote them. It marks nothing.
  static bool IsOthersWork(const std::vector<Document>& copy);

  // His progress, his record and all that he has left with others, or none of it.
  static Promise<bool> DeleteUser(Name UserID);
  static Promise<bool> DeleteMapDBFromFirebaseDB(Name UserID, Callback<bool> isSuccessfullyDeleted = {});

  // Each field goes by the first rule whose marker its name holds. Fields that make no sense are left out, with one
  // line in the log for their document.
  static void WriteOnlineDataToLocal(const std::vector<Fields>& ServeData);
  static void WriteGlobleDataToLocal(const Fields& ServeData);
  // Of that document the coins, the stars and the boosters, if this device shares them with the copy.
  static void WriteBalancesToLocal(const Fields& ServeData);
  // Never lowers the stored value. Balances do not come here (SharedBalances).
  static void SetGreaterValueFromPair(Name Key, int DataValue);

  // The rules take a field's name and value. False when these make no sense; then nothing has changed.
  static bool SyncMapObjectsData(Name field, Name value);
  static bool SyncScrollModelData(Name field, Name value);
  static bool SyncMainTaskUnlocksDBData(Name field, Name value);
  static bool SyncBaseGameModelData(Name field, Name value);
  static bool SyncGameOtherStringData(Name field, Name value);
  static bool SyncGameOtherIntData(Name field, Name value);
  static bool SyncMyDBData(Name field, Name value);
};
