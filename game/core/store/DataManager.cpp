#include "game/core/store/DataManager.h"

#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/time/Routine.h"
#include "game/core/store/I_Dependency.h"

REGISTER(DataManager);

namespace {

// Outlives the DataManager, because nothing may be saved while the game ends after a deletion.
struct Deletion {
  bool isPending = false;
};

PerApp<Deletion> deletion;

}  // namespace

Event<> DataManager::OnLocalReady;
Event<> DataManager::OnRecordsReplaced;

void DataManager::Describe(Description<DataManager>& type) {
  type.Inject(&DataManager::_localDataStorage, "Local")
      .InjectOptional(&DataManager::_optionalDependency, "DataManager");
}

bool DataManager::IsDataDeleted() { return deletion->isPending; }

void DataManager::OnCreated() {
  // The table of records is static. After a restart, it may still contain what the managers have left there before.
  KovrinDataConstants::DeleteData();
  deletion->isPending = false;
  // This event comes after the OnPause of all components, so all managers have saved by then.
  App::OnPause.Add(this, [this](bool paused) {
    if (paused) Save();
  });
}

void DataManager::OnStart() {
  if (_optionalDependency) _optionalDependency->IsSatisfied();
  _localDataStorage->InitEmpty({});
  _localDataStorage->LoadData({this, &DataManager::OnLoaded});
}

void DataManager::OnLoaded(DataStorageLoadResultEnum result) {
  isLoaded = true;
  if (result != DataStorageLoadResultEnum::Success) return;
  _localDataStorage->CopyAllData(KovrinDataConstants::dataDict);
  _localDataStorage->SyncData({});
  OnLocalReady.Raise();
}

// Managers that end after this one may have changed records in the meantime. Write these records too.
void DataManager::OnDestroyed() {
  if (!_lastChangesLocal.empty()) Save();
}

Routine DataManager::WaitForActivation(Callback<> callback) {
  co_await NextFrame();
  Routine waiting = I_Service::WaitForActivation(std::move(callback));
  co_await waiting;
}

RecordPtr DataManager::Find(std::string_view keyword) {
  const RecordPtr* const record = KovrinDataConstants::dataDict.Find(keyword);
  return record ? *record : nullptr;
}

void DataManager::SetData(std::string_view keyword, RecordPtr record, bool sync) {
  if (RecordPtr* const entry = KovrinDataConstants::dataDict.Find(keyword); entry && record) {
    *entry = std::move(record);
    _lastChangesLocal.insert(std::string(keyword));
  }
  if (sync && !_isWaitingToSync && IsRunning()) RunAlways(SyncAtEndOfFrame());
}

// Waits for the end of the frame. So the record is written together with everything else that the frame stores, for
// example the coins for a finished task.
Routine DataManager::SyncAtEndOfFrame() {
  _isWaitingToSync = true;
  co_await EndOfFrame();
  _isWaitingToSync = false;
  Save();
}

void DataManager::SyncData(const ResultHandler& callback) {
  if (IsDataDeleted() || !_localDataStorage || !_localDataStorage->IsReady()) return callback(false);
  for (const std::string& keyword : std::exchange(_lastChangesLocal, {})) {
    _localDataStorage->SetData(keyword, Find(keyword));
  }
  _localDataStorage->SyncData(callback);
}

void DataManager::DeleteData() {
  KovrinDataConstants::DeleteData();
  _lastChangesLocal.clear();
  deletion->isPending = true;
}
