#include "game/services/accounts/cloudsave/FirebaseDataSaveController.h"

#include <algorithm>

#include "engine/cloud/Documents.h"
#include "engine/objects/PerApp.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"

namespace {

constexpr char kNothingStored[] = "There is nothing stored in server....";

// How many full saves and calls of WriteLooksToServer have begun.
PerApp<int> lookSaves;

Promise<bool> Telling(const Callback<bool>& callback, const Promise<bool>& work) {
  return work.Catch(Forever(), [] { return false; }).Then(Forever(), [callback](bool hasWorked) {
    callback(hasWorked);
    return hasWorked;
  });
}

bool MayWrite() { return DataSaveWithoutLogin::CanWriteDataToServer() && !DataSaveWithoutLogin::IsCloudSaveUnread(); }

Promise<bool> WriteOwn(Promise<bool> (*write)(const std::string&), const Callback<bool>& callback) {
  const Promise<bool> written = MayWrite() ? write(DataSaveWithoutLogin::UserID()) : Promise<bool>::Done(false);
  return Telling(callback, written).Then(Forever(), [](bool hasArrived) {
    if (!hasArrived) {
      DataSaveWithoutLogin::OweFullSave(true);
      IFirebaseDataSave::OnSaveFailed.Raise();
    }
    return hasArrived;
  });
}

}  // namespace

void FirebaseDataSaveController::InitFirebase() { FirebaseInit::InitFirebase(); }

Promise<bool> FirebaseDataSaveController::ReadAllFromServerAndWriteToLocal(Answer CallSuccess) {
  const std::string user = DataSaveWithoutLogin::UserID();
  const auto merge = [user](const std::optional<std::vector<Fields>>& documents) {
    if (!documents || user != DataSaveWithoutLogin::UserID()) return false;
    if (documents->empty()) DebugClass::DebugNormalMessage(kNothingStored);
    WriteOnlineDataToLocal(*documents);
    DataSaveWithoutLogin::MarkCloudSaveRead();
    DebugClass::DebugNormalMessage("ReadSuccess For ....", user);
    return true;
  };
  return Telling(CallSuccess, ReadFromFirebaseDB(user).Then(Forever(), merge));
}

Promise<bool> FirebaseDataSaveController::ReadGlobleDataFromServerAndWriteToLocal(Answer CallSuccess) {
  const std::string user = DataSaveWithoutLogin::UserID();
  const auto merge = [user](const std::optional<Fields>& fields) {
    if (!fields || user != DataSaveWithoutLogin::UserID()) return false;
    if (fields->empty()) DebugClass::DebugNormalMessage(kNothingStored);
    WriteGlobleDataToLocal(*fields);
    return true;
  };
  return Telling(CallSuccess, ReadGlobleFromFirebaseDB(user).Then(Forever(), merge));
}

Promise<bool> FirebaseDataSaveController::WriteAllLocalDataToServer(Answer CallSuccess) {
  // Store this now, in case the game is killed before the answer comes.
  DataSaveWithoutLogin::OweFullSave(true);
  const int number = ++*lookSaves;
  const std::vector<Promise<bool>> writes = {WriteGlobalDataToServer(),         WriteMapDataToServer(),
                                             WriteGameModelDataToServer(),      WriteOtherStringDataToServer(),
                                             WriteOtherIntDataToServer(),       WriteChoiceScrollDataToServer(),
                                             WriteMainTaskUnlocksDataToServer()};
  const auto haveAllWorked = [number](const std::vector<bool>& results) {
    const bool haveAll = std::count(results.begin(), results.end(), false) == 0;
    // If a newer save has begun, this one lacks what has changed since. A full save is then still owed.
    if (haveAll && number == *lookSaves) DataSaveWithoutLogin::OweFullSave(false);
    return haveAll;
  };
  return Telling(CallSuccess, AllOf(writes).Then(Forever(), haveAllWorked));
}

void FirebaseDataSaveController::WriteLooksToServer() {
  // Store this now, in case the game is killed before the answers come. The next start then saves everything.
  DataSaveWithoutLogin::OweFullSave(true);
  ++*lookSaves;
  WriteMapDataToServer();
  WriteChoiceScrollDataToServer();
}

Promise<bool> FirebaseDataSaveController::WriteGlobalDataToServer(Answer CallSuccess) {
  return WriteOwn(WriteGlobalDBToFirebaseDB, CallSuccess);
}

Promise<bool> FirebaseDataSaveController::WriteMapDataToServer(Answer CallSuccess) {
  return WriteOwn(WriteMapDBToFirebaseDB, CallSuccess);
}

Promise<bool> FirebaseDataSaveController::WriteChoiceScrollDataToServer(Answer CallSuccess) {
  return WriteOwn(WriteGameChoiceScrollDBToFirebaseDB, CallSuccess);
}

Promise<bool> FirebaseDataSaveController::WriteGameModelDataToServer(Answer CallSuccess) {
  return WriteOwn(WriteGameModelDBToFirebaseDB, CallSuccess);
}

Promise<bool> FirebaseDataSaveController::WriteOtherStringDataToServer(Answer CallSuccess) {
  return WriteOwn(WriteOtherStringsDBToFirebaseDB, CallSuccess);
}

Promise<bool> FirebaseDataSaveController::WriteOtherIntDataToServer(Answer CallSuccess) {
  return WriteOwn(WriteOtherIntsDBToFirebaseDB, CallSuccess);
}

Promise<bool> FirebaseDataSaveController::WriteMainTaskUnlocksDataToServer(Answer CallSuccess) {
  return WriteOwn(WriteGameMainTaskUnlocksDBToFirebaseDB, CallSuccess);
}

CollectionRef FirebaseDataSaveController::GetFirebaseDBInstance() const {
  return Documents::In(ProgressDocuments::Root);
}

Promise<bool> FirebaseDataSaveController::DeleteThisUser(const std::string& UserID, Answer CallSuccess) {
  return Telling(CallSuccess, DeleteUser(UserID));
}

Promise<bool> FirebaseDataSaveController::DeleteMapDataFromServer(const std::string& UserID, Answer CallSuccess) {
  return DeleteMapDBFromFirebaseDB(UserID, std::move(CallSuccess));
}

bool FirebaseDataSaveController::CanWriteToServer() const { return MayWrite(); }
