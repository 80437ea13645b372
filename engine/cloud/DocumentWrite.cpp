#include "engine/cloud/DocumentWrite.h"

#include <algorithm>

namespace {

using Kind = FieldValue::Kind;

FieldValue Sum(const FieldValue& before, const FieldValue& amount) {
  if (!amount.IsNumber()) return before;
  if (!before.IsNumber()) return amount;
  if (before.GetKind() == Kind::Real || amount.GetKind() == Kind::Real) return *before.AsReal() + *amount.AsReal();
  int64_t sum = 0;
  if (!__builtin_add_overflow(*before.AsInteger(), *amount.AsInteger(), &sum)) return sum;
  return *amount.AsInteger() > 0 ? INT64_MAX : INT64_MIN;
}

// Applies the written values to a document's fields.
struct Writer {
  Fields Over(Fields fields, const Fields& written) const {
    for (const auto& [name, value] : written) {
      if (value.GetKind() == Kind::Delete) {
        fields.erase(name);
      } else {
        fields[name] = Over(fields[name], value);
      }
    }
    return fields;
  }

  FieldValue Over(const FieldValue& before, const FieldValue& written) const {
    switch (written.GetKind()) {
      case Kind::Map: return Over(mergesMaps ? before.Members() : Fields(), written.Members());
      case Kind::List: return Extended({}, written, true);
      case Kind::Union: return Extended(before.Items(), written, false);
      case Kind::Remove: return Without(before.Items(), written);
      case Kind::Increment: return Sum(before, written.Items().front());
      case Kind::ServerTime: return now;
      case Kind::Delete: return {};
      default: return written;
    }
  }

  FieldValue Extended(std::vector<FieldValue> items, const FieldValue& more, bool alsoDoubles) const {
    for (const FieldValue& written : more.Items()) {
      FieldValue item = Over(FieldValue(), written);
      if (alsoDoubles || std::ranges::find(items, item) == items.end()) items.push_back(std::move(item));
    }
    return FieldValue::List(std::move(items));
  }

  static FieldValue Without(std::vector<FieldValue> items, const FieldValue& unwanted) {
    std::erase_if(items, [&](const FieldValue& item) { return unwanted.Contains(item); });
    return FieldValue::List(std::move(items));
  }

  DateTime now;
  bool mergesMaps;
};

}  // namespace

std::optional<Document> DocumentWrite::ApplyTo(const Document& before, DateTime now) const {
  if (kind == WriteKind::Delete) return Document{.path = path};
  if (kind == (before.IsFound() ? WriteKind::Create : WriteKind::Update)) return std::nullopt;
  const Writer writer{now, kind == WriteKind::Merge};
  return Document{.result = CloudResult::Found,
                  .path = path,
                  .content = writer.Over(kind == WriteKind::Set ? Fields() : before.GetFields(), fields)};
}
