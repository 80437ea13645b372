#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Event.h"
#include "engine/time/Promise.h"

class CollectionRef;

// The player's progress in the cloud. Save it after each step that changes it:
//   cloudSave->WriteMapDataToServer();
// Callback and promise both tell whether the call has worked. You need not repeat a failed call: AccountProvider soon
// saves everything. This also holds for calls without a network.
// AccountProvider saves balances, payments and events by itself as soon as there is a network. If a step changes only
// these, check CanWriteToServer first. Otherwise the next save would write everything without need.
class IFirebaseDataSave {
 public:
  using Answer = Callback<bool>;

  // Raised when a call has not saved anything, for any reason.
  static inline Event<> OnSaveFailed;

  virtual ~IFirebaseDataSave() = default;

  virtual void InitFirebase() = 0;
  // These two merge the cloud save into this device's store. If there is none yet, they succeed.
  virtual Promise<bool> ReadAllFromServerAndWriteToLocal(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> ReadGlobleDataFromServerAndWriteToLocal(Answer CallSuccess = {}) = 0;

  // Writes the wallet, the level and the position in the story.
  virtual Promise<bool> WriteGlobalDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteMapDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteChoiceScrollDataToServer(Answer CallSuccess = {}) = 0;
  // Writes the saved records: quests, tutorials, results, timers.
  virtual Promise<bool> WriteGameModelDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteAllLocalDataToServer(Answer CallSuccess = {}) = 0;
  // Writes only the rooms and the player's choices. Call this while the player furnishes a room. A full save may have
  // to wait then: if another device has just saved coins, they must be merged first, and the game doesn't do that while
  // the player is busy.
  virtual void WriteLooksToServer() = 0;
  // Writes the values that are texts: gifts, passes, events and payments.
  virtual Promise<bool> WriteOtherStringDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteOtherIntDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteMainTaskUnlocksDataToServer(Answer CallSuccess = {}) = 0;

  // The collection with the cloud saves of all players. Empty before the cloud is ready.
  virtual CollectionRef GetFirebaseDBInstance() const = 0;
  virtual Promise<bool> DeleteThisUser(const std::string& UserID, Answer CallSuccess = {}) = 0;
  virtual Promise<bool> DeleteMapDataFromServer(const std::string& UserID, Answer CallSuccess = {}) = 0;

  // True if there is a network and a unique id, and this device has merged that id's cloud save. The player need not be
  // signed in any more.
  virtual bool CanWriteToServer() const = 0;
};
