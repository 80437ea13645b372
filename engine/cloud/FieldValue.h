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
// In name order: {{"name", "Bakers"}, {"score", FieldValue::Increment(3)}}.
using Fields = std::map<std::string, FieldValue, std::less<>>;

// What a field of a document holds. Reading what is not there gives null, so look-ups chain: team["leader"]["name"].
class FieldValue {
 public:
  // Values of different kinds sort in this order. Those after Map stand in writes only.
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

  // Adds the item to a list unless it is there; a field that is no list becomes one. Of a List, each of its items.
  static FieldValue Union(FieldValue item);
  static FieldValue Remove(FieldValue item);
  // A field that is no number counts as 0.
  static FieldValue Increment(FieldValue amount);
  static FieldValue ServerTime();
  static FieldValue DeleteField();

  Kind GetKind() const { return kind; }
  bool IsNull() const { return kind == Kind::Null; }
  bool IsNumber() const { return kind == Kind::Integer || kind == Kind::Real; }
  bool IsList() const { return kind == Kind::List; }
  bool IsMap() const { return kind == Kind::Map; }

  // The value, where it converts: 12 is the text "12", "12" a number, 2.0 an integer, "True" a bool.
  std::optional<bool> AsBool() const;
  std::optional<int64_t> AsInteger() const;
  std::optional<double> AsReal() const;
  std::optional<std::string> AsText() const;
  std::optional<DateTime> AsTime() const;
  bool Bool(bool otherwise = false) const { return AsBool().value_or(otherwise); }
  int Int(int otherwise = 0) const;
  std::string Text(std::string_view otherwise = {}) const { return AsText().value_or(std::string(otherwise)); }

  // Empty for other kinds. The items of a Union, Remove or Increment are what it was given.
  const std::vector<FieldValue>& Items() const;
  const Fields& Members() const;
  const FieldValue& operator[](std::string_view name) const;
  bool Contains(const FieldValue& item) const;

  // Numbers compare by their value, so 2 equals 2.0; texts byte by byte.
  std::weak_ordering operator<=>(const FieldValue& other) const;
  bool operator==(const FieldValue& other) const { return (*this <=> other) == 0; }

 private:
  using ItemsPtr = std::shared_ptr<const std::vector<FieldValue>>;
  using MembersPtr = std::shared_ptr<const Fields>;

  static FieldValue WithItems(Kind kind, std::vector<FieldValue> items);

  Kind kind = Kind::Null;
  std::variant<int64_t, double, std::string, ItemsPtr, MembersPtr> data;
};
