#pragma once

#include <stdexcept>

#include "game/core/records/SerializableData.h"

// A collection of records, each under a keyword.
class KovrinUserData {
 public:
  bool HasUserData(const std::string& keyword) const { return userDataDict.contains(keyword); }

  // Returns null if the record has another class than T. Throws std::out_of_range if there is no record with this
  // keyword.
  template <class T = SerializableData>
  std::shared_ptr<T> GetUserData(const std::string& keyword) const {
    if (!HasUserData(keyword)) throw std::out_of_range(keyword);
    return std::dynamic_pointer_cast<T>(*userDataDict.Find(keyword));
  }
  void SetUserData(const std::string& keyword, RecordPtr record) { userDataDict[keyword] = std::move(record); }
  RecordTable& GetUserAllData() { return userDataDict; }

 private:
  RecordTable userDataDict;
};
