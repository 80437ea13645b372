#pragma once

#include <optional>

#include "engine/objects/Event.h"
#include "game/core/store/I_DataStorage.h"
#include "game/core/store/MySaveSystemDataModel.h"

// Stores the saved game as one JSON text in the local store, under DBKeys::GameDataModelKey. It can also read an
// encrypted text, but never writes one.
class KovrinLocalDataStorage final : public Tracked, public I_DataStorage {
 public:
  // If a saved game can't be read completely, its text is copied to this key before it is overwritten. Further ones are
  // copied to this key followed by 2, 3 and so on.
  static constexpr char kUnreadableKey[] = "GameDataModelKeyUnreadable";

  // The instance whose InitEmpty was called last.
  static inline Ref<KovrinLocalDataStorage> Instance;

  bool EnableLoad() const override { return true; }
  bool EnableSync() const override { return true; }
  bool IsReady() const override { return isReady; }
  void InitEmpty(const ResultHandler& callback) override;
  void LoadData(const LoadDataHandler& callback) override;
  void SyncData(const ResultHandler& callback) override;
  using I_DataStorage::GetData;
  RecordPtr GetData(std::string_view keyword) const override;
  bool SetData(std::string_view keyword, RecordPtr record) override;
  void CopyAllData(RecordTable& table) const override;
  bool IsDataAvailable() const override { return !GetData().empty(); }

  // Returns the stored text, or an empty one if there is none.
  std::string GetData() const;
  std::string GetEncryptedSavedModelString(bool /*encrypt*/ = false) const { return GetData(); }
  // Reads the records in a cloud save, encrypted or not. Returns std::nullopt if nothing in it can be read.
  static std::optional<MySaveSystemDataModel> ReadCloudSave(std::string_view text);
  // Returns the present records, with changes that aren't written yet.
  MySaveSystemDataModel LiveRecords() const;
  // Merges the records of a cloud save with those of this device; see RecordsMerge. If records change, raises
  // DataManager::OnRecordsReplaced. Returns true if the other device has done tasks that this one hadn't done.
  bool MergeCloudSave(const MySaveSystemDataModel& copy, const MySaveSystemDataModel* common);
  bool SetEncryptedSavedModelString(std::string_view text);

  // The text reaches the disk at the end of the frame, together with the frame's other changes.
  void SaveData(std::string_view text);
  // Writes the records without calling their serialize() first, so their latest changes may be missing.
  void SaveDataDirect();
  // Reads the stored text. Returns false if there is none, or if nothing in it can be read. The records then stay as
  // they are.
  bool LoadSave();
  bool LoadLocalData() { return LoadSave(); }
  static void CheckAndFixNullData(MySaveSystemDataModel& model);

  std::optional<MySaveSystemDataModel> _dataModel{std::in_place};

  // Raised as soon as the saved game or the local store turns out to be damaged, before what is left is written back.
  static inline Event<> OnDamaged;
  // Returns true if the saved game couldn't be read completely at this start.
  bool WasDamaged() const { return wasDamaged; }

 private:
  bool isReady = false;
  OrderedSet<std::string> ChangedDict;
  bool wasDamaged = false;
};
