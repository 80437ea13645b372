#include "engine/cloud/FieldValue.h"

#include <algorithm>
#include <utility>

#include "engine/cloud/FieldJson.h"

namespace {

std::vector<FieldValue> Spread(FieldValue item) {
  if (item.IsList()) return item.Items();
  return std::vector<FieldValue>(1, item);
}

// Returns the value as JSON, because both convert in the same way: the text "12" is also the number 12. Null for lists
// and maps.
Json::Node Plain(const FieldValue& value) {
  return value.IsList() || value.IsMap() ? Json::Node() : FieldJson::Write(value);
}

}  // namespace

FieldValue::FieldValue(Fields value) : kind(Kind::Map), data(std::make_shared<const Fields>(std::move(value))) {}

FieldValue FieldValue::WithItems(Kind kind, std::vector<FieldValue> items) {
  FieldValue value;
  value.kind = kind;
  value.data = std::make_shared<const std::vector<FieldValue>>(std::move(items));
  return value;
}

FieldValue FieldValue::List(std::vector<FieldValue> items) { return WithItems(Kind::List, std::move(items)); }
FieldValue FieldValue::Union(FieldValue item) { return WithItems(Kind::Union, Spread(std::move(item))); }
FieldValue FieldValue::Remove(FieldValue item) { return WithItems(Kind::Remove, Spread(std::move(item))); }
FieldValue FieldValue::Increment(FieldValue amount) { return WithItems(Kind::Increment, {std::move(amount)}); }
FieldValue FieldValue::ServerTime() { return WithItems(Kind::ServerTime, {}); }
FieldValue FieldValue::DeleteField() { return WithItems(Kind::Delete, {}); }

std::optional<bool> FieldValue::AsBool() const {
  return kind == Kind::Bool ? std::get<int64_t>(data) != 0 : Plain(*this).AsBool();
}

std::optional<int64_t> FieldValue::AsInteger() const {
  return kind == Kind::Integer ? std::get<int64_t>(data) : Plain(*this).AsInteger();
}

std::optional<double> FieldValue::AsReal() const {
  return kind == Kind::Real ? std::get<double>(data) : Plain(*this).AsReal();
}

std::optional<std::string> FieldValue::AsText() const {
  return kind == Kind::Text ? std::get<std::string>(data) : Plain(*this).AsText();
}

std::optional<DateTime> FieldValue::AsTime() const {
  if (kind != Kind::Time) return std::nullopt;
  return DateTime::FromTicks(std::get<int64_t>(data), DateTime::Kind::Utc);
}

int FieldValue::Int(int otherwise) const {
  const std::optional<int64_t> value = AsInteger();
  return value && std::in_range<int>(*value) ? int(*value) : otherwise;
}

const std::vector<FieldValue>& FieldValue::Items() const {
  static const std::vector<FieldValue> kNone;
  const auto* items = std::get_if<ItemsPtr>(&data);
  return items && *items ? **items : kNone;
}

const Fields& FieldValue::Members() const {
  static const Fields kNone;
  const auto* members = std::get_if<MembersPtr>(&data);
  return members && *members ? **members : kNone;
}

const FieldValue& FieldValue::operator[](std::string_view name) const {
  static const FieldValue kNull;
  const auto member = Members().find(name);
  return member == Members().end() ? kNull : member->second;
}

bool FieldValue::Contains(const FieldValue& item) const { return std::ranges::find(Items(), item) != Items().end(); }

std::weak_ordering FieldValue::operator<=>(const FieldValue& other) const {
  if (IsNumber() && other.IsNumber() && (kind == Kind::Real || other.kind == Kind::Real)) {
    // Compares as long double. As doubles, two different large integers could both equal the same real number. The
    // order would then be inconsistent, and std::sort could run past the end of its list.
    const auto exact = [](const FieldValue& number) -> long double {
      if (number.kind == Kind::Real) return *number.AsReal();
      return static_cast<long double>(*number.AsInteger());
    };
    return std::weak_order(exact(*this), exact(other));
  }
  if (kind != other.kind) return kind <=> other.kind;
  if (const auto* integer = std::get_if<int64_t>(&data)) return *integer <=> std::get<int64_t>(other.data);
  if (const auto* text = std::get_if<std::string>(&data)) return *text <=> std::get<std::string>(other.data);
  return IsMap() ? Members() <=> other.Members() : Items() <=> other.Items();
}
