#pragma once

#include "engine/objects/Tracked.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"

// Reads and writes the cloud save. It has no state, and a running call finishes even if the object is destroyed.
class FirebaseDataSaveController final : public Tracked, public FirebaseDatabaseOperations, public IFirebaseDataSave {
 public:
  void InitFirebase() override;
  Promise<bool> ReadAllFromServerAndWriteToLocal(Answer CallSuccess = {}) override;
  Promise<bool> ReadGlobleDataFromServerAndWriteToLocal(Answer CallSuccess = {}) override;
  Promise<bool> WriteAllLocalDataToServer(Answer CallSuccess = {}) override;
  void WriteLooksToServer() override;
  Promise<bool> WriteGlobalDataToServer(Answer CallSuccess = {}) override;
  Promise<bool> WriteMapDataToServer(Answer CallSuccess = {}) override;
  Promise<bool> WriteChoiceScrollDataToServer(Answer CallSuccess = {}) override;
  Promise<bool> WriteGameModelDataToServer(Answer CallSuccess = {}) override;
  Promise<bool> WriteOtherStringDataToServer(Answer CallSuccess = {}) override;
  Promise<bool> WriteOtherIntDataToServer(Answer CallSuccess = {}) override;
  Promise<bool> WriteMainTaskUnlocksDataToServer(Answer CallSuccess = {}) override;
  CollectionRef GetFirebaseDBInstance() const override;
  Promise<bool> DeleteThisUser(const std::string& UserID, Answer CallSuccess = {}) override;
  Promise<bool> DeleteMapDataFromServer(const std::string& UserID, Answer CallSuccess = {}) override;
  bool CanWriteToServer() const override;
};
