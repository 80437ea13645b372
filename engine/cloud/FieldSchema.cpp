#include "engine/cloud/FieldSchema.h"

#include <algorithm>
#include <charconv>
#include <climits>
#include <set>

#include "engine/cloud/FieldChanges.h"
#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/draw/text/Utf8.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

namespace {

constexpr size_t kMaxDigits = 19;
constexpr size_t kLongestText = 100;
// How many seconds a time may lie in the future. A device's clock can be ahead of the server's.
constexpr int64_t kMaxSecondsAhead = 3600;
// How many seconds a time stamp may lie in the future. The game itself sets its stamps a little ahead, so that players
// whose clocks are fast notice them too.
constexpr int64_t kStampLead = 30;

NAMED_ENUM(Sort, Text, Words, Name, Id, Ids, Int, Long, Second, Ticks, Stamp, Bool, List, Map);

bool IsText(std::optional<Sort> sort) { return sort == Sort::Text || sort == Sort::Words || sort == Sort::Name; }

bool IsFigure(char sign) { return sign >= '0' && sign <= '9'; }

int64_t NumberIn(std::string_view text) {
  int64_t number = 0;
  return std::from_chars(text.data(), text.data() + text.size(), number).ec == std::errc() ? number : INT64_MAX;
}

// Removes the characters at the start of `text` for which `belongs` is true, and returns them.
template <class F>
std::string_view TakeWhile(std::string_view& text, F belongs) {
  const size_t length = std::ranges::find_if_not(text, belongs) - text.begin();
  const std::string_view taken = text.substr(0, length);
  text.remove_prefix(length);
  return taken;
}

// Whether `text` is a list of ids with commas between them. An invalid id may stay if it was there before.
bool AreIds(const std::string& text, const std::string& before) {
  const std::vector<std::string> old = Strings::Split(before, ',');
  return text.empty() || std::ranges::all_of(Strings::Split(text, ','), [&](const std::string& id) {
           return IsPlainNumber(id) || (!id.empty() && std::ranges::count(old, id) > 0);
         });
}

void ComplainOf(const Json::Node& node, std::string_view what) {
  Fault::Report(Concat(node.File(), ":", node.Line(), ": ", what));
}

}  // namespace

bool IsPlainNumber(std::string_view text) {
  return !text.empty() && text.size() <= kMaxDigits && std::ranges::all_of(text, IsFigure) &&
         (text.size() == 1 || text[0] != '0');
}

struct FieldSchema::Type {
  explicit Type(const Json::Node& node);

  bool Allows(const FieldValue& before, const FieldValue& after, DateTime now) const;
  bool Fits(const FieldValue& before, const FieldValue& value) const;
  // Like Allows, for a value as it is written. An Increment and the like always pass here, because their result is only
  // known when the write is applied.
  bool MightBe(const FieldValue& before, const FieldValue& written, DateTime now) const {
    return written.GetKind() > FieldValue::Kind::Map || written == before || Allows(before, written, now);
  }
  // Returns the size in the unit of `most`: letters in a text, ids in a list of ids, or items.
  size_t SizeOf(const FieldValue& value) const;

  Sort sort = Sort::Map;
  size_t most = SIZE_MAX;
  // The type of a list's items.
  std::shared_ptr<const Type> item;
  // The fields of a map.
  std::shared_ptr<const FieldSchema> members;
};

// Fields whose names follow a pattern, such as "Map_{1-499}". A number behind it is the maximum number of such fields:
// "{second} 100".
struct FieldSchema::Family {
  struct Part {
    bool Take(std::string_view& name, DateTime now) const;

    std::string text;
    bool isOpen;
  };

  explicit Family(const Json::Node& node);

  bool Has(std::string_view name, DateTime now) const {
    return std::ranges::all_of(parts, [&](const Part& part) { return part.Take(name, now); }) && name.empty();
  }

  std::vector<Part> parts;
  size_t most = SIZE_MAX;
  Type type;
};

FieldSchema::Type::Type(const Json::Node& node) {
  if (node.IsObject()) {
    members = std::make_shared<const FieldSchema>(node);
    return;
  }
  if (node.IsList()) {
    sort = Sort::List;
    item = std::make_shared<const Type>(node[0]);
    most = size_t(node[1].Int());
    return;
  }
  const std::vector<std::string> words = Strings::Split(node.Text(), ' ');
  std::optional<Sort> named = ParseEnum<Sort>(words[0], true);
  // Only the other types have names. A list is written as ["id", 1000], and a map as {"kind": "int"}.
  if (named == Sort::List || named == Sort::Map) named.reset();
  const bool hasSize = words.size() == 2 && IsPlainNumber(words[1]);
  const bool needsSize = IsText(named) || named == Sort::Ids;
  if (named && words.size() == 1 + size_t(hasSize) && (hasSize == needsSize || named == Sort::Int)) {
    sort = *named;
    if (hasSize) most = size_t(NumberIn(words[1]));
  } else {
    ComplainOf(node, Concat(node.Key(), ": \"", node.Text(), "\" is no type of field"));
  }
}

bool FieldSchema::Type::Fits(const FieldValue& before, const FieldValue& value) const {
  using Kind = FieldValue::Kind;
  const Kind kind = value.GetKind();
  switch (sort) {
    case Sort::Text: return kind == Kind::Text;
    case Sort::Words: return kind == Kind::Text && SanitizePlayerText(value.Text()) == value.Text();
    case Sort::Name:
      return kind == Kind::Text && ServesAsName(value.Text()) && SanitizePlayerText(value.Text()) == value.Text();
    case Sort::Id: return kind == Kind::Text && (value == "" || IsPlainNumber(value.Text()));
    case Sort::Ids: return kind == Kind::Text && AreIds(value.Text(), before.Text());
    case Sort::Int:
      return kind == Kind::Integer && *value.AsInteger() >= (most == SIZE_MAX ? INT_MIN : 0) &&
             *value.AsInteger() <= int64_t(std::min<size_t>(most, INT_MAX));
    case Sort::Long:
    case Sort::Second:
    case Sort::Ticks:
    case Sort::Stamp: return kind == Kind::Integer;
    case Sort::Bool: return kind == Kind::Bool;
    case Sort::List: return kind == Kind::List;
    case Sort::Map: return kind == Kind::Map && members;
  }
  return false;
}

size_t FieldSchema::Type::SizeOf(const FieldValue& value) const {
  const std::string text = value.Text();
  if (IsText(sort)) return size_t(Utf16Length(text));
  if (sort == Sort::Ids) return text.empty() ? 0 : size_t(std::ranges::count(text, ',')) + 1;
  return value.Items().size();
}

bool FieldSchema::Type::Allows(const FieldValue& before, const FieldValue& after, DateTime now) const {
  if (after.IsNull()) return sort != Sort::Name;
  // Check the size first. Otherwise other commits would have to wait while millions of ids are checked.
  if (most != SIZE_MAX && SizeOf(after) > std::max(most, SizeOf(before))) return false;
  if (!Fits(before, after)) return false;
  if (sort == Sort::Second) return *after.AsInteger() <= now.Unix() + kMaxSecondsAhead;
  if (sort == Sort::Ticks) return *after.AsInteger() <= now.Ticks() + kMaxSecondsAhead * TimeSpan::kTicksPerSecond;
  if (members) return members->Allows(before.Members(), after.Members(), now);
  return std::ranges::all_of(after.Items(),
                             [&](const FieldValue& one) { return item->Allows({}, one, now) || before.Contains(one); });
}

FieldSchema::Family::Family(const Json::Node& node) : type(node) {
  std::string_view name = node.Key();
  if (const size_t space = name.find(' '); space != name.npos) {
    most = size_t(NumberIn(name.substr(space + 1)));
    name = name.substr(0, space);
  }
  while (!name.empty()) {
    const std::string_view text = TakeWhile(name, [](char sign) { return sign != '{'; });
    if (!text.empty()) parts.push_back({std::string(text), false});
    if (name.empty()) return;
    name.remove_prefix(1);
    parts.push_back({std::string(TakeWhile(name, [](char sign) { return sign != '}'; })), true});
    if (!name.empty()) name.remove_prefix(1);
  }
}

bool FieldSchema::Family::Part::Take(std::string_view& name, DateTime now) const {
  if (!isOpen) {
    const bool isThere = name.starts_with(text);
    if (isThere) name.remove_prefix(text.size());
    return isThere;
  }
  if (text == "text") return std::exchange(name, "").size() <= kLongestText;
  const std::string_view figures = TakeWhile(name, IsFigure);
  if (!IsPlainNumber(figures)) return false;
  const int64_t number = NumberIn(figures);
  if (text == "second") return number <= now.Unix() + kMaxSecondsAhead;
  const size_t dash = text.find('-');
  return dash == text.npos || (number >= NumberIn(text.substr(0, dash)) && number <= NumberIn(text.substr(dash + 1)));
}

FieldSchema::FieldSchema(const Json::Node& fields) {
  for (const Json::Node& field : fields) {
    if (field.Key().find('{') == std::string::npos) {
      const auto type = types[field.Key()] = std::make_shared<const Type>(field);
      if (type->sort == Sort::Stamp) stamps.push_back(field.Key());
    } else {
      families.push_back(std::make_shared<const Family>(field));
    }
  }
}

bool FieldSchema::Allows(const Fields& before, const Fields& after, DateTime now) const {
  static const FieldValue kNone;
  std::set<const Family*> grown;
  bool areAllowed = true;
  ForEachChange(before, after, [&](const std::string& name, const FieldValue* stored, const FieldValue* value) {
    if (!value || !areAllowed) return;
    const auto [type, family] = RowOf(name, now);
    areAllowed = type && type->Allows(stored ? *stored : kNone, *value, now);
    if (areAllowed && family && !stored) grown.insert(family);
  });
  return areAllowed && std::ranges::all_of(grown, [&](const Family* family) {
           const auto count = [&](const Fields& fields) {
             return size_t(
                 std::ranges::count_if(fields, [&](const auto& field) { return family->Has(field.first, now); }));
           };
           if (family->most == SIZE_MAX || after.size() <= family->most) return true;
           const size_t present = count(after);
           return present <= family->most || present <= count(before);
         });
}

FieldSchema::Row FieldSchema::RowOf(const std::string& name, DateTime now) const {
  if (const auto known = types.find(name); known != types.end()) return {known->second.get()};
  const auto family = std::ranges::find_if(families, [&](const auto& one) { return one->Has(name, now); });
  return family == families.end() ? Row{} : Row{&(*family)->type, family->get()};
}

bool FieldSchema::Knows(const Fields& before, const Fields& written, DateTime now) const {
  return std::ranges::all_of(written, [&](const auto& field) {
    // Any field may be deleted, even one that is not in the schema.
    if (field.second.GetKind() == FieldValue::Kind::Delete) return true;
    const Type* const type = RowOf(field.first, now).type;
    const auto stored = before.find(field.first);
    return type && type->MightBe(stored == before.end() ? FieldValue() : stored->second, field.second, now);
  });
}

FieldValue FieldSchema::WithoutFuture(FieldValue fields, DateTime now) const {
  for (const std::string& name : stamps) {
    const int64_t latest = now.Unix() + kStampLead;
    if (fields[name].GetKind() != FieldValue::Kind::Integer || *fields[name].AsInteger() <= latest) continue;
    Fields corrected = fields.Members();
    corrected[name] = latest;
    fields = std::move(corrected);
  }
  return fields;
}
