#pragma once

#include <string>
#include <variant>

#include "engine/cloud/FieldValue.h"

// Connects a key in a document with a member of its record. Each type of record has a table of these.
template <class Record>
struct RecordField {
  const char* key;
  std::variant<std::string Record::*, bool Record::*, int Record::*, int64_t Record::*> member;

  FieldValue Write(const Record& record) const {
    return std::visit([&](auto field) { return FieldValue(record.*field); }, member);
  }
  // Values that can't be converted become 0, false or empty.
  void Read(Record& record, const FieldValue& value) const {
    std::visit([&](auto field) { Convert(value, record.*field); }, member);
  }
  bool IsText() const { return member.index() == 0; }

 private:
  static void Convert(const FieldValue& value, std::string& text) { text = value.Text(); }
  static void Convert(const FieldValue& value, bool& flag) { flag = !value.IsNumber() && value.Bool(); }
  static void Convert(const FieldValue& value, int& number) { number = value.Int(); }
  static void Convert(const FieldValue& value, int64_t& number) { number = value.AsInteger().value_or(0); }
};
