#include "game/core/store/DataManager.h"

#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/time/Routine.h"
#include "game/core/store/I_Dependency.h"

REGISTER(DataManager);

namespace {

// It outlives the DataManager, because the teardown that follows a deletion must not save either.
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
  // The table is static: it may hold what the managers of the game before a restart left there.
  KovrinDataConstants::DeleteData();
  deletion->isPending = false;
  // This event follows the pause of all components, so every manager has saved by then.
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

// For the managers that were disposed after this one.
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

// With all else that this frame stores, such as the coins for what a record holds.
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
