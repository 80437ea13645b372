#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "engine/json/Node.h"

// The fields that one kind of document can hold, each with its type and maximum size. README.md explains the format.
class FieldSchema {
 public:
  // Reports mistakes as faults. A field with an invalid type can only be null.
  explicit FieldSchema(const Json::Node& fields);

  // Whether all changed fields are in the schema and have the right type and size. A field that is already too large
  // may only stay so or become smaller.
  bool Allows(const Fields& before, const Fields& after, DateTime now) const;
  // A quick check of the fields in a write, before it is applied. Returns false if a field isn't in the schema, or if
  // its new value has the wrong type or size. Fields that are deleted always pass, and so do values such as Increment,
  // whose result isn't known yet.
  bool Knows(const Fields& before, const Fields& written, DateTime now) const;
  // Returns the fields with time stamps in the future set back to half a minute from now.
  FieldValue WithoutFuture(FieldValue fields, DateTime now) const;

 private:
  struct Type;
  struct Family;

  struct Row {
    // Null if the field is not in the schema.
    const Type* type = nullptr;
    const Family* family = nullptr;
  };

  Row RowOf(const std::string& name, DateTime now) const;

  std::map<std::string, std::shared_ptr<const Type>, std::less<>> types;
  std::vector<std::shared_ptr<const Family>> families;
  std::vector<std::string> stamps;
};

// Whether the text is a number without leading zeros: "7", but not "07". All ids of players and teams are written like
// this.
bool IsPlainNumber(std::string_view text);
