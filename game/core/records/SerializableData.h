#pragma once

#include <memory>
#include <string>

#include "engine/objects/Ordered.h"

template <class T>
class Description;

class SerializableDataInterface {
 public:
  virtual ~SerializableDataInterface() = default;

  // Brings the written form up to date from the typed content.
  virtual void serialize() = 0;
  // Rebuilds the typed content from the written form. False when an item could not be read and was left out.
  virtual bool parse() = 0;
};

// A saved record. Some keep a container twice: typed, for the game, and as a "twin" of JSON texts, which is what is
// written. Between parse and serialize the typed one holds the truth.
class SerializableData : public SerializableDataInterface {
 public:
  // A deep copy.
  virtual std::shared_ptr<SerializableData> Clone() const = 0;
};

using RecordPtr = std::shared_ptr<SerializableData>;
// Records by keyword.
using RecordTable = OrderedMap<std::string, RecordPtr>;

// What a record class T gets for nothing: it has no twins unless it says so, and copies itself as a value.
template <class T>
class SavedRecord : public SerializableData {
 public:
  void serialize() override {}
  bool parse() override { return true; }
  RecordPtr Clone() const override { return std::make_shared<T>(static_cast<const T&>(*this)); }
};
