#pragma once

#include "engine/objects/Callback.h"
#include "game/core/records/SerializableData.h"

enum class DataStorageLoadResultEnum { Disabled = 0, Failed = 1, Success = 2, UpdaterFailed = 3 };

// Hears whether it worked.
using ResultHandler = Callback<bool>;
using LoadDataHandler = Callback<DataStorageLoadResultEnum>;

// Where the DataManager's records are kept.
class I_DataStorage {
 public:
  virtual ~I_DataStorage() = default;

  virtual bool EnableLoad() const = 0;
  virtual bool EnableSync() const = 0;
  virtual bool IsReady() const = 0;
  // Begins with default records, all of them marked as changed.
  virtual void InitEmpty(const ResultHandler& callback) = 0;
  virtual void LoadData(const LoadDataHandler& callback) = 0;
  // Writes everything.
  virtual void SyncData(const ResultHandler& callback) = 0;

  template <class T>
  std::shared_ptr<T> GetData(std::string_view keyword) const {
    return std::dynamic_pointer_cast<T>(GetData(keyword));
  }
  virtual RecordPtr GetData(std::string_view keyword) const = 0;
  virtual bool SetData(std::string_view keyword, RecordPtr record) = 0;
  // The table then shares the storage's records.
  virtual void CopyAllData(RecordTable& table) const = 0;
  // Whether anything has ever been written.
  virtual bool IsDataAvailable() const = 0;
};
