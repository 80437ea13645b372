#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/time/DateTime.h"

class FieldValue;
// The fields of a document, sorted by name: {{"name", "Bakers"}, {"score", FieldValue::Increment(3)}}.
using Fields = std::map<std::string, FieldValue, std::less<>>;

// The value of a document's field. A member that is not there reads as null, so look-ups can be chained:
// team["leader"]["name"].
class FieldValue {
 public:
  // Values of different kinds sort in this order. The kinds after Map only appear in writes.
  enum class Kind { Null, Bool, Integer, Real, Time, Text, List, Map, Union, Remove, Increment, ServerTime, Delete };

  FieldValue() = default;
  template <std::integral T>
  FieldValue(T value) : kind(std::same_as<T, bool> ? Kind::Bool : Kind::Integer), data(int64_t(value)) {}
  FieldValue(double value) : kind(Kind::Real), data(value) {}
  FieldValue(DateTime value)
      : kind(Kind::Time), data((value.GetKind() == DateTime::Kind::Local ? value.ToUtc() : value).Ticks()) {}
  FieldValue(std::string value) : kind(Kind::Text), data(std::move(value)) {}
  FieldValue(std::string_view value) : FieldValue(std::string(value)) {}
  FieldValue(const char* value) : FieldValue(std::string(value)) {}
  FieldValue(Fields value);
  static FieldValue List(std::vector<FieldValue> items = {});
  template <class Range>
  static FieldValue ListOf(const Range& items) {
    return List(std::vector<FieldValue>(items.begin(), items.end()));
  }

  // In a write: adds the item to the field's list, unless it is there already. If `item` is a List, adds each of its
  // items. A field that is no list becomes one.
  static FieldValue Union(FieldValue item);
  static FieldValue Remove(FieldValue item);
  // In a write: adds the amount to the field. A field that is no number counts as 0.
  static FieldValue Increment(FieldValue amount);
  static FieldValue ServerTime();
  static FieldValue DeleteField();

  Kind GetKind() const { return kind; }
  bool IsNull() const { return kind == Kind::Null; }
  bool IsNumber() const { return kind == Kind::Integer || kind == Kind::Real; }
  bool IsList() const { return kind == Kind::List; }
  bool IsMap() const { return kind == Kind::Map; }

  // These return the value, converted if possible: the number 12 is also the text "12", "12" a number, 2.0 an integer,
  // and "True" a bool. nullopt if it cannot be converted.
  std::optional<bool> AsBool() const;
  std::optional<int64_t> AsInteger() const;
  std::optional<double> AsReal() const;
  std::optional<std::string> AsText() const;
  std::optional<DateTime> AsTime() const;
  bool Bool(bool otherwise = false) const { return AsBool().value_or(otherwise); }
  int Int(int otherwise = 0) const;
  std::string Text(std::string_view otherwise = {}) const { return AsText().value_or(std::string(otherwise)); }

  // The items of a List and the members of a Map. Empty for other kinds. For a Union, Remove or Increment, Items
  // returns its arguments.
  const std::vector<FieldValue>& Items() const;
  const Fields& Members() const;
  const FieldValue& operator[](std::string_view name) const;
  bool Contains(const FieldValue& item) const;

  // Numbers compare by their value, so 2 equals 2.0. Texts compare byte by byte.
  std::weak_ordering operator<=>(const FieldValue& other) const;
  bool operator==(const FieldValue& other) const { return (*this <=> other) == 0; }

 private:
  using ItemsPtr = std::shared_ptr<const std::vector<FieldValue>>;
  using MembersPtr = std::shared_ptr<const Fields>;

  static FieldValue WithItems(Kind kind, std::vector<FieldValue> items);

  Kind kind = Kind::Null;
  std::variant<int64_t, double, std::string, ItemsPtr, MembersPtr> data;
};
