#pragma once

#include "engine/objects/Callback.h"
#include "game/core/records/SerializableData.h"

enum class DataStorageLoadResultEnum { Disabled = 0, Failed = 1, Success = 2, UpdaterFailed = 3 };

// Gets true if the operation has worked.
using ResultHandler = Callback<bool>;
using LoadDataHandler = Callback<DataStorageLoadResultEnum>;

// The place where the DataManager's records are saved.
class I_DataStorage {
 public:
  virtual ~I_DataStorage() = default;

  virtual bool EnableLoad() const = 0;
  virtual bool EnableSync() const = 0;
  virtual bool IsReady() const = 0;
  // Creates default records, and marks them all as changed.
  virtual void InitEmpty(const ResultHandler& callback) = 0;
  virtual void LoadData(const LoadDataHandler& callback) = 0;
  // Writes all records.
  virtual void SyncData(const ResultHandler& callback) = 0;

  template <class T>
  std::shared_ptr<T> GetData(std::string_view keyword) const {
    return std::dynamic_pointer_cast<T>(GetData(keyword));
  }
  virtual RecordPtr GetData(std::string_view keyword) const = 0;
  virtual bool SetData(std::string_view keyword, RecordPtr record) = 0;
  // Fills the table with the storage's own records, not with copies.
  virtual void CopyAllData(RecordTable& table) const = 0;
  // Returns true if there is a saved game.
  virtual bool IsDataAvailable() const = 0;
};
