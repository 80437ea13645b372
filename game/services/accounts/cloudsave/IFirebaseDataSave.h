#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

class CollectionRef;

// The cloud copy of the player's progress. After a step that changes it:
//   if (cloudSave->CanWriteToServer()) cloudSave->WriteGlobalDataToServer();
// Callback and promise both tell, once, whether the call has worked. Nothing is tried again: the next step writes anew.
class IFirebaseDataSave {
 public:
  using Answer = Callback<bool>;

  virtual ~IFirebaseDataSave() = default;

  virtual void InitFirebase() = 0;
  // Merge the copy into the device's data. A copy that does not exist counts as read.
  virtual Promise<bool> ReadAllFromServerAndWriteToLocal(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> ReadGlobleDataFromServerAndWriteToLocal(Answer CallSuccess = {}) = 0;

  // The wallet, the level and the story's position.
  virtual Promise<bool> WriteGlobalDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteMapDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteChoiceScrollDataToServer(Answer CallSuccess = {}) = 0;
  // The saved records: quests, tutorials, results, timers.
  virtual Promise<bool> WriteGameModelDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteAllLocalDataToServer(Answer CallSuccess = {}) = 0;
  // Gifts, daily rewards and passes.
  virtual Promise<bool> WriteOtherStringDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteOtherIntDataToServer(Answer CallSuccess = {}) = 0;
  virtual Promise<bool> WriteMainTaskUnlocksDataToServer(Answer CallSuccess = {}) = 0;

  // Where all players' copies lie; none before the cloud has started.
  virtual CollectionRef GetFirebaseDBInstance() const = 0;
  virtual Promise<bool> DeleteThisUser(const std::string& UserID, Answer CallSuccess = {}) = 0;
  virtual Promise<bool> DeleteMapDataFromServer(const std::string& UserID, Answer CallSuccess = {}) = 0;

  // There is a network and a unique id, also after a sign-out, and this device has merged that id's copy.
  virtual bool CanWriteToServer() const = 0;
};
