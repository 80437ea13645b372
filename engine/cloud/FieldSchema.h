#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "engine/json/Node.h"

// All that a kind of document can hold: its fields, each with its type and greatest size. README.md has the format.
class FieldSchema {
 public:
  // What is wrong in it is a fault, and allows nothing.
  explicit FieldSchema(const Json::Node& fields);

  // Whether all that has changed is on the list. What was too large before may only become smaller.
  bool Allows(const Fields& before, const Fields& after, DateTime now) const;
  // Whether each that stays is on the list, and could stand there after that. It ends at the first that is not.
  bool Knows(const Fields& before, const Fields& written, DateTime now) const;
  // With each stamp that lies ahead set back.
  FieldValue WithoutFuture(FieldValue fields, DateTime now) const;

 private:
  struct Type;
  struct Family;

  struct Row {
    // Null for a field that is not on the list.
    const Type* type = nullptr;
    const Family* family = nullptr;
  };

  Row RowOf(const std::string& name, DateTime now) const;

  std::map<std::string, std::shared_ptr<const Type>, std::less<>> types;
  std::vector<std::shared_ptr<const Family>> families;
  std::vector<std::string> stamps;
};

// "7", not "07": how all ids are written, of players as of teams.
bool IsPlainNumber(std::string_view text);
