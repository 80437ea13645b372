#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Description.h"

struct ValueType;

namespace tilematch {

// Base class of the records in the save. Derived classes need a `Describe` function.
class ISaveObject {
 public:
  virtual ~ISaveObject() = default;
  // Called just before the record is written.
  virtual void Flush() {}
};

template <class T>
struct SimpleSave final : ISaveObject {
  static void Describe(Description<SimpleSave>& type) { type.Field("value", &SimpleSave::Value); }

  T Value{};
};
using SimpleIntSave = SimpleSave<int>;
using SimpleFloatSave = SimpleSave<float>;
using SimpleBoolSave = SimpleSave<bool>;
using SimpleLongSave = SimpleSave<int64_t>;
using SimpleStringSave = SimpleSave<std::string>;

struct SavedDataContainer {
  static void Describe(Description<SavedDataContainer>& type);
  bool Restored() const { return saveObject != nullptr; }

  int hash = 0;
  std::string json;
  std::shared_ptr<ISaveObject> saveObject;
  const ValueType* type = nullptr;
};

// The content of the save file.
struct GlobalSave {
  static void Describe(Description<GlobalSave>& type);

  void Initialise(float time);
  // Returns the record with this hash. The first call keeps `fresh` as the record, and reads the saved values into it.
  std::shared_ptr<ISaveObject> GetSaveObject(int hash, std::shared_ptr<ISaveObject> fresh, const ValueType& type);
  void Flush();

  std::vector<SavedDataContainer> saveObjects;
  float gameTime = 0;
  // The time of the last write, in Unix seconds.
  int64_t lastExitTime = 0;
  float lastFlushTime = 0;
  float Time = 0;
};

}  // namespace tilematch
