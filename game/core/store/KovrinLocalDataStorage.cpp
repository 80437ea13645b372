/*
 * Keeps the saved game in memory as one model and moves it to and from a single JSON text in MyDB.
 * Loading passes the stored text through Read, which saves what it can of a damaged text. Changes
 * come in through SetData, which marks their keywords, and SyncData serializes the marked records
 * before it writes the whole model. A cloud save takes the same Read, is merged with the live
 * records, and goes back to both this storage and the DataManager. InitEmpty must come before
 * LoadData, because it replaces the model.
 */
#include "game/core/store/KovrinLocalDataStorage.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "game/core/json/JsonSupport.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/RecordsMerge.h"

REGISTER(KovrinLocalDataStorage);

namespace {

using KovrinDataConstants::dataSyncKeywords;

PerApp<bool> hasToldOfStore;

// Both fields can be set at once: a partly readable text gives a model and a damage message.
struct ReadSave {
  // Everything that could be read, or std::nullopt if that is nothing.
  std::optional<MySaveSystemDataModel> model;
  // Says what couldn't be read. Empty if the whole text could.
  std::string damage;
};

ReadSave Read(std::string_view text) {
  const std::optional<std::string> plain = JsonSupport::PlainText(text);
  const Json::Node tree = plain ? Json::Parse(*plain) : Json::Node();
  if (!plain || !Json::Error().empty()) return {.damage = Json::Error()};
  if (!tree.IsObject()) return {.damage = "the text holds no records"};

  ReadSave save{MySaveSystemDataModel()};
  if (!Json::FromNode(*save.model, tree)) save.damage = Json::Error();
  // Has to run before CheckAndFixNullData, which fills the gaps and so hides that a record was
  // null.
  if (std::ranges::any_of(tree, &Json::Node::IsNull)) save.damage = "a record is null";
  KovrinLocalDataStorage::CheckAndFixNullData(*save.model);
  if (!save.model->OnAfterDeserialize()) save.damage = "an item of a record cannot be read";
  return save;
}

void KeepAside(const std::string& text) {
  std::string key = KovrinLocalDataStorage::kUnreadableKey;
  // Stops at a free key or at one that already holds this same text, so loading one damaged save
  // repeatedly doesn't pile up copies. If the plain key and the one ending in 2 hold other texts,
  // the text goes to the one ending in 3.
  for (int number = 2; MyDB::HasKey(key) && MyDB::GetStringData(key) != text; ++number) {
    key = Concat(KovrinLocalDataStorage::kUnreadableKey, number);
  }
  MyDB::SETDATA(key, text, GetTypeClass::StringType());
}

// Returns true if the local store was damaged and has lost entries. Returns it only once in a process.
bool TakeStoreDamage() {
  return Preferences::FoundDamage() == Preferences::Damage::Partial && !std::exchange(*hasToldOfStore, true);
}

void LogDamage(const ReadSave& save) { Log::Error("Cause : :: :: : : : ", save.damage); }

}  // namespace

void KovrinLocalDataStorage::InitEmpty(const ResultHandler& callback) {
  Instance = this;
  _dataModel.emplace();
  // These marks outlast LoadData. The first SyncData after a load therefore serializes all
  // records, not just changed ones.
  for (const std::string_view keyword : dataSyncKeywords) ChangedDict.insert(std::string(keyword));
  isReady = true;
  callback(true);
}

// After a failure, `isReady` stays as InitEmpty has set it, so a new game can still be written.
void KovrinLocalDataStorage::LoadData(const LoadDataHandler& callback) {
  if (TakeStoreDamage()) OnDamaged.Raise();
  if (!LoadSave()) return callback(DataStorageLoadResultEnum::Failed);
  isReady = true;
  callback(DataStorageLoadResultEnum::Success);
}

bool KovrinLocalDataStorage::LoadSave() {
  const std::string text = GetData();
  if (text.empty()) return false;
  ReadSave save = Read(text);
  // Damage alone doesn't make the load fail. The original text is set aside here because the next
  // SaveData overwrites it with only the records that could be read.
  if (!save.damage.empty()) {
    LogDamage(save);
    KeepAside(text);
    wasDamaged = true;
    OnDamaged.Raise();
  }
  if (!save.model) return false;
  _dataModel = std::move(save.model);
  return true;
}

void KovrinLocalDataStorage::CheckAndFixNullData(MySaveSystemDataModel& model) {
  for (const auto& [keyword, make] : KovrinDataConstants::typeDict) {
    if (!model.GetData(keyword)) model.SetData(keyword, make());
  }
}

void KovrinLocalDataStorage::SyncData(const ResultHandler& callback) {
  if (!_dataModel) return callback(false);
  // The set is emptied before the loop, so a keyword marked while a record serializes waits for
  // the next sync.
  for (const std::string& keyword : std::exchange(ChangedDict, {})) {
    if (const RecordPtr record = _dataModel->GetData(keyword)) record->serialize();
  }
  SaveDataDirect();
  callback(true);
}

void KovrinLocalDataStorage::SaveDataDirect() {
  if (_dataModel) SaveData(Json::Write(*_dataModel));
}

void KovrinLocalDataStorage::SaveData(std::string_view text) {
  // SyncData and SaveDataDirect both end here, so this one check keeps them from bringing back a
  // deleted game.
  if (!DataManager::IsDataDeleted()) MyDB::SETDATA(DBKeys::GameDataModelKey, text, GetTypeClass::StringType());
}

std::string KovrinLocalDataStorage::GetData() const { return MyDB::GetStringData(DBKeys::GameDataModelKey); }

RecordPtr KovrinLocalDataStorage::GetData(std::string_view keyword) const {
  return _dataModel ? _dataModel->GetData(keyword) : nullptr;
}

bool KovrinLocalDataStorage::SetData(std::string_view keyword, RecordPtr record) {
  if (!_dataModel) return false;
  _dataModel->SetData(keyword, record);
  ChangedDict.insert(std::string(keyword));
  return true;
}

void KovrinLocalDataStorage::CopyAllData(RecordTable& table) const {
  if (!_dataModel) return Log::Error("data model is null");
  // From here on, the table and `_dataModel` share their records. A manager's change is in both at
  // once, but SetData must still mark it, or serialize() isn't called.
  for (const std::string_view keyword : dataSyncKeywords) table[std::string(keyword)] = _dataModel->GetData(keyword);
}

std::optional<MySaveSystemDataModel> KovrinLocalDataStorage::ReadCloudSave(std::string_view text) {
  ReadSave copy = Read(text);
  // A partly damaged copy is used without a log entry.
  if (!copy.model) LogDamage(copy);
  return std::move(copy.model);
}

// Takes the records from the DataManager. In a new game, these are other objects than those in `_dataModel` until they
// are first written, and may be newer.
MySaveSystemDataModel KovrinLocalDataStorage::LiveRecords() const {
  MySaveSystemDataModel records = _dataModel.value_or(MySaveSystemDataModel());
  const DataManager* const manager = Scenes::FindOne<DataManager>(true);
  for (const std::string_view keyword : dataSyncKeywords) {
    const RecordPtr live = manager ? manager->GetData<SerializableData>(keyword) : nullptr;
    if (live) records.SetData(keyword, live);
  }
  return records;
}

bool KovrinLocalDataStorage::SetEncryptedSavedModelString(std::string_view text) {
  const std::optional<MySaveSystemDataModel> copy = ReadCloudSave(text);
  // False can mean an unreadable text, but also a merge that brought no new tasks.
  return copy && MergeCloudSave(*copy, nullptr);
}

bool KovrinLocalDataStorage::MergeCloudSave(const MySaveSystemDataModel& copy, const MySaveSystemDataModel* common) {
  if (DataManager::IsDataDeleted()) return false;
  if (!_dataModel) LoadSave();
  MySaveSystemDataModel merged = LiveRecords();
  const RecordsMerge::Outcome outcome = RecordsMerge::Merge(merged, copy, common);
  if (outcome.changed.empty()) return false;

  _dataModel = merged;
  DataManager* const manager = Scenes::FindOne<DataManager>(true);
  for (const std::string_view keyword : outcome.changed) {
    SetData(keyword, merged.GetData(keyword));
    // The DataManager needs the merged record too. Otherwise its next SyncData could put its old
    // one back over the merge.
    if (manager) manager->SetData(keyword, merged.GetData(keyword));
  }
  SyncData({});
  // Raised last, so that listeners already get the merged records from the DataManager.
  DataManager::OnRecordsReplaced.Raise();
  return outcome.hasNewTasks;
}
