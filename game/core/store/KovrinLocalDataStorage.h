#pragma once

#include <optional>

#include "engine/objects/Event.h"
#include "game/core/store/I_DataStorage.h"
#include "game/core/store/MySaveSystemDataModel.h"

// Keeps the save as one JSON text in the key-value store, under DBKeys::GameDataModelKey. It also reads an encrypted
// text, but never writes one.
class KovrinLocalDataStorage final : public Tracked, public I_DataStorage {
 public:
  // A stored text that could not be read whole is copied here before anything replaces it; later ones to this key
  // followed by 2, 3 and so on.
  static constexpr char kUnreadableKey[] = "GameDataModelKeyUnreadable";

  // The one that last ran InitEmpty.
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

  // The stored text; empty when there is none.
  std::string GetData() const;
  std::string GetEncryptedSavedModelString(bool /*encrypt*/ = false) const { return GetData(); }
  // What stands in a cloud copy, plain or encrypted; none when nothing of it can be read.
  static std::optional<MySaveSystemDataModel> ReadCloudSave(std::string_view text);
  // The records as they are now, also those that are not written yet.
  MySaveSystemDataModel LiveRecords() const;
  // Joins a cloud copy with the records, see RecordsMerge; the managers hear of it by DataManager::OnRecordsReplaced.
  // True when the other device has done tasks that this one had not.
  bool MergeCloudSave(const MySaveSystemDataModel& copy, const MySaveSystemDataModel* common);
  bool SetEncryptedSavedModelString(std::string_view text);

  // The save is on the disk at the end of the frame, together with the frame's other changes.
  void SaveData(std::string_view text);
  // Writes the model as it stands, without bringing changed records up to date.
  void SaveDataDirect();
  // False, with the model left as it was, when nothing is stored or nothing of it can be read.
  bool LoadSave();
  bool LoadLocalData() { return LoadSave(); }
  static void CheckAndFixNullData(MySaveSystemDataModel& model);

  std::optional<MySaveSystemDataModel> _dataModel{std::in_place};

  // At once when the saved game cannot be read whole, before what is left of it is written back.
  static inline Event<> OnDamaged;
  // Whether the saved game could not be read whole at this start.
  bool WasDamaged() const { return wasDamaged; }

 private:
  bool isReady = false;
  OrderedSet<std::string> ChangedDict;
  bool wasDamaged = false;
};
