#pragma once

#include <memory>
#include <string>

#include "engine/objects/Ordered.h"

template <class T>
class Description;

class SerializableDataInterface {
 public:
  virtual ~SerializableDataInterface() = default;

  // Fills the fields that are saved from the fields that the game uses.
  virtual void serialize() = 0;
  // Fills the fields that the game uses from the fields that are saved. Returns false if an item couldn't be read and
  // was left out.
  virtual bool parse() = 0;
};

// A saved record, such as the player's quests. Some records have the same items twice: as objects for the game, and as
// JSON texts for the save. Examples are `Quests` and `QuestsWithString` in KovrinQuestsData. The game changes only the
// objects; serialize() then updates the texts.
class SerializableData : public SerializableDataInterface {
 public:
  // Returns a deep copy.
  virtual std::shared_ptr<SerializableData> Clone() const = 0;
};

using RecordPtr = std::shared_ptr<SerializableData>;
// Records by their keywords, such as "Quests".
using RecordTable = OrderedMap<std::string, RecordPtr>;

// The base class of a record class T. A record that has no items twice needs nothing else. The others override
// serialize() and parse().
template <class T>
class SavedRecord : public SerializableData {
 public:
  void serialize() override {}
  bool parse() override { return true; }
  RecordPtr Clone() const override { return std::make_shared<T>(static_cast<const T&>(*this)); }
};
