#pragma once

#include <array>
#include <concepts>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>

#include "engine/math/Box.h"
#include "engine/math/Color.h"
#include "engine/objects/Enum.h"
#include "engine/objects/TypeInfo.h"

template <class T>
class Description;
template <class T>
const TypeInfo& TypeOf();

// Says how a field of type T is read from JSON and written to it. Numbers, texts, enums, vectors, colours, Refs,
// optionals, lists, sets, maps and described classes are defined below. For any other type, specialise this template,
// or give the type these two members:
//   void Read(const Json::Node&, Reading&);   Json::Node Write() const;
// If the type contains Refs, specialise the template and add `static void Copy(T& to, const T& from, const
// Counterparts&)`, so that the Refs in a copied tree point to the copies.
template <class T>
struct ValueForm;

template <class T>
void ReadValue(T& value, const Json::Node& node, Reading& reading) {
  if (!node.IsNull()) ValueForm<T>::Read(value, node, reading);
}

template <class T>
void CopyValue(T& to, const T& from, const Counterparts& counterparts) {
  if constexpr (requires { ValueForm<T>::Copy(to, from, counterparts); }) {
    ValueForm<T>::Copy(to, from, counterparts);
  } else {
    to = from;
  }
}

template <class T>
const ValueType& ValueTypeOf() {
  static constexpr ValueType kType{
      &typeid(T),
      [](void* value, const Json::Node& node, Reading& reading) {
        ValueForm<T>::Read(*static_cast<T*>(value), node, reading);
      },
      [](const void* value) -> Json::Node { return ValueForm<T>::Write(*static_cast<const T*>(value)); },
      [](void* to, const void* from, const Counterparts& counterparts) {
        CopyValue(*static_cast<T*>(to), *static_cast<const T*>(from), counterparts);
      }};
  return kType;
}

// How Assets turns a whole file into a value of one C++ type.
struct RecordType {
  const ValueType* value;
  std::shared_ptr<void> (*make)();
  void (*afterLoad)(void* record);
};

template <class T>
const RecordType& RecordTypeOf() {
  static const RecordType type{&ValueTypeOf<T>(), [] { return std::shared_ptr<void>(std::make_shared<T>()); },
                               []([[maybe_unused]] void* record) {
                                 if constexpr (requires(T& value) { value.AfterLoad(); }) {
                                   static_cast<T*>(record)->AfterLoad();
                                 }
                               }};
  return type;
}

// Declares a ValueForm whose two functions are defined in a source file.
#define DECLARE_VALUE_FORM(Type)                                             \
  template <>                                                                \
  struct ValueForm<Type> {                                                   \
    static void Read(Type& value, const Json::Node& node, Reading& reading); \
    static Json::Node Write(const Type& value);                              \
  }

DECLARE_VALUE_FORM(bool);
DECLARE_VALUE_FORM(float);
DECLARE_VALUE_FORM(double);
DECLARE_VALUE_FORM(std::string);
DECLARE_VALUE_FORM(Json::Node);
DECLARE_VALUE_FORM(Vec2);     // [x, y], {"x": .., "y": ..}, or one number for both
DECLARE_VALUE_FORM(Vec3);     // like Vec2, with z added; if z is missing, it keeps its value
DECLARE_VALUE_FORM(Margins);  // [left, top, right, bottom], or one number for all four
DECLARE_VALUE_FORM(Color);    // "#rrggbb", "#rrggbbaa", [r, g, b, a] or a colour's name in the theme

// Sets the functions that find a colour by its text and that list all names of colours. Theme calls this, because this
// folder can't include engine/ui.
void LookUpColors(std::optional<Color> (*find)(std::string_view text), std::vector<std::string> (*names)());

namespace detail {

std::optional<int64_t> ReadInteger(const Json::Node& node, Reading& reading, int64_t least, int64_t most);
std::optional<int64_t> ReadEnum(const Json::Node& node, Reading& reading, std::span<const EnumEntry> entries);
// Returns the object that "#name" means if it `fits`, or else the first of its components that does.
Tracked* ReadReference(const Json::Node& node, Reading& reading, std::string_view type, bool (*fits)(Tracked*));
Json::Node WriteReference(const Tracked* target);
Tracked* CounterpartOf(Tracked* original, const Counterparts& counterparts);
// Returns the record in the file that `path` names.
std::shared_ptr<void> ReadRecord(const RecordType& type, const Json::Node& path, Reading& reading);
// Calls `each` for every item of a list. A table { "columns": [..], "rows": [[..]] } counts as a list with one object
// for each row.
void ReadItems(const Json::Node& node, Reading& reading, const std::function<void(const Json::Node&)>& each);

template <class T>
concept HasOwnForm = requires(T value, const Json::Node& node, Reading& reading) { value.Read(node, reading); };
template <class T>
concept Described = requires { &T::Describe; };
template <class T>
concept MapLike = requires { typename T::mapped_type; };
template <class T>
concept ListLike = !MapLike<T> && !std::same_as<T, std::string> && requires(T list) {
  typename T::value_type;
  list.clear();
};

}  // namespace detail

template <std::integral T>
struct ValueForm<T> {
  static void Read(T& value, const Json::Node& node, Reading& reading) {
    constexpr int64_t kMax = std::min<uint64_t>(std::numeric_limits<T>::max(), INT64_MAX);
    value = static_cast<T>(detail::ReadInteger(node, reading, std::numeric_limits<T>::min(), kMax).value_or(value));
  }
  static Json::Node Write(T value) { return value; }
};

// An enum is read from a number or a name. Letter case and spaces don't matter: "top left" is TopLeft.
template <class T>
  requires std::is_enum_v<T>
struct ValueForm<T> {
  static void Read(T& value, const Json::Node& node, Reading& reading) {
    std::span<const EnumEntry> entries;
    if constexpr (NamedEnum<T>) entries = EnumEntriesOf(value);
    if (const auto number = detail::ReadEnum(node, reading, entries)) value = static_cast<T>(*number);
  }
  static Json::Node Write(T value) { return static_cast<int64_t>(value); }
};

template <detail::HasOwnForm T>
struct ValueForm<T> {
  static void Read(T& value, const Json::Node& node, Reading& reading) { value.Read(node, reading); }
  static Json::Node Write(const T& value) { return value.Write(); }
};

template <detail::Described T>
  requires(!detail::HasOwnForm<T>)
struct ValueForm<T> {
  static void Read(T& value, const Json::Node& node, Reading& reading) { TypeOf<T>().Read(&value, node, reading); }
  static Json::Node Write(const T& value) { return TypeOf<T>().Write(&value); }
  static void Copy(T& to, const T& from, const Counterparts& counterparts) {
    if constexpr (std::is_copy_assignable_v<T>) to = from;
    TypeOf<T>().CopyFields(&to, &from, counterparts);
  }
};

template <class T>
struct ValueForm<Ref<T>> {
  static void Read(Ref<T>& value, const Json::Node& node, Reading& reading) {
    const auto fits = [](Tracked* target) { return dynamic_cast<T*>(target) != nullptr; };
    value = dynamic_cast<T*>(detail::ReadReference(node, reading, TypeName<T>(), fits));
  }
  static Json::Node Write(const Ref<T>& value) { return detail::WriteReference(value.Life().Get()); }
  static void Copy(Ref<T>& to, const Ref<T>& from, const Counterparts& counterparts) {
    to = dynamic_cast<T*>(detail::CounterpartOf(from.Life().Get(), counterparts));
  }
};

template <class T>
struct ValueForm<std::optional<T>> {
  static void Read(std::optional<T>& value, const Json::Node& node, Reading& reading) {
    ReadValue(value ? *value : value.emplace(), node, reading);
  }
  static Json::Node Write(const std::optional<T>& value) { return value ? ValueForm<T>::Write(*value) : Json::Node(); }
};

// A record that several owners share; a copy of the pointer shares it too. Content files may also contain the path of
// the record's own file.
template <detail::Described T>
  requires(!std::is_const_v<T>)
struct ValueForm<std::shared_ptr<T>> {
  static void Read(std::shared_ptr<T>& value, const Json::Node& node, Reading& reading) {
    if (node.IsText() && reading.IsStrict()) {
      value = std::static_pointer_cast<T>(detail::ReadRecord(RecordTypeOf<T>(), node, reading));
      return;
    }
    if (!value) value = std::make_shared<T>();
    ReadValue(*value, node, reading);
  }
  static Json::Node Write(const std::shared_ptr<T>& value) {
    return value ? ValueForm<T>::Write(*value) : Json::Node();
  }
};

template <detail::ListLike T>
struct ValueForm<T> {
  using Item = typename T::value_type;

  static void Read(T& list, const Json::Node& node, Reading& reading) {
    if (node.IsList() || node.Has("rows")) list.clear();
    detail::ReadItems(node, reading, [&](const Json::Node& itemNode) {
      Item item{};
      ReadValue(item, itemNode, reading);
      Put(list, std::move(item));
    });
  }
  static Json::Node Write(const T& list) {
    Json::Node node = Json::Node::List();
    for (const auto& item : list) node.Add(ValueForm<Item>::Write(item));
    return node;
  }
  static void Copy(T& to, const T& from, const Counterparts& counterparts) {
    to.clear();
    for (const auto& original : from) {
      Item item{};
      CopyValue<Item>(item, original, counterparts);
      Put(to, std::move(item));
    }
  }

 private:
  static void Put(T& list, Item item) {
    if constexpr (requires { typename T::key_type; }) {
      list.insert(std::move(item));
    } else {
      list.push_back(std::move(item));
    }
  }
};

template <class T, size_t N>
struct ValueForm<std::array<T, N>> {
  static void Read(std::array<T, N>& list, const Json::Node& node, Reading& reading) {
    if (!reading.Expect(node.IsList() && node.Size() <= N, node, "a list of at most " + std::to_string(N))) return;
    for (size_t i = 0; i < node.Size(); ++i) ReadValue(list[i], node[i], reading);
  }
  static Json::Node Write(const std::array<T, N>& list) {
    Json::Node node = Json::Node::List();
    for (const T& item : list) node.Add(ValueForm<T>::Write(item));
    return node;
  }
  static void Copy(std::array<T, N>& to, const std::array<T, N>& from, const Counterparts& counterparts) {
    for (size_t i = 0; i < N; ++i) CopyValue(to[i], from[i], counterparts);
  }
};

template <detail::MapLike T>
struct ValueForm<T> {
  using Key = typename T::key_type;
  using Value = typename T::mapped_type;

  static void Read(T& map, const Json::Node& node, Reading& reading) {
    if (!reading.Expect(node.IsObject(), node, "names with values in braces")) return;
    map.clear();
    for (const Json::Node& member : node) {
      const Reading::Step step(reading, member.Key());
      const size_t problems = reading.Problems().size();
      Key key{};
      ReadValue(key, member.KeyAsValue(), reading);
      if (reading.Problems().size() == problems) ReadValue(map[key], member, reading);
    }
  }
  static Json::Node Write(const T& map) {
    Json::Node node = Json::Node::Object();
    for (const auto& [key, value] : map) node.Append(KeyText(key), ValueForm<Value>::Write(value));
    return node;
  }
  static void Copy(T& to, const T& from, const Counterparts& counterparts) {
    to.clear();
    for (const auto& [key, value] : from) CopyValue(to[key], value, counterparts);
  }

 private:
  static std::string KeyText(const Key& key) {
    if constexpr (NamedEnum<Key>) {
      return EnumName(key);
    } else {
      return ValueForm<Key>::Write(key).AsText().value_or("");
    }
  }
};
