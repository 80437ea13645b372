#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/json/Node.h"
#include "engine/objects/Reading.h"
#include "engine/objects/Ref.h"

class GameObject;

// For each object and component of a tree that is being copied, its counterpart in the copy.
using Counterparts = std::unordered_map<const Tracked*, Tracked*>;

// How values of one C++ type are read, written and copied; see ValueForm.
struct ValueType {
  const std::type_info* id;
  void (*read)(void* value, const Json::Node& node, Reading& reading);
  Json::Node (*write)(const void* value);
  void (*copy)(void* to, const void* from, const Counterparts& counterparts);

  // Null keeps the value as it is.
  void Read(void* value, const Json::Node& node, Reading& reading) const {
    if (!node.IsNull()) read(value, node, reading);
  }
};

struct FieldInfo {
  std::string_view name;
  const ValueType* type;
  std::ptrdiff_t offset;

  void* In(void* instance) const { return static_cast<std::byte*>(instance) + offset; }
  const void* In(const void* instance) const { return static_cast<const std::byte*>(instance) + offset; }
};

// What a template or a clip can hand to an operation.
using Argument = std::variant<std::monostate, int, float, bool, std::string, Ref<GameObject>>;

struct OperationInfo {
  enum class Takes { Nothing, Number, Bool, Text, Object };

  std::string_view name;
  Takes takes = Takes::Nothing;
  std::function<void(void* instance, const Argument& argument)> call;
  std::ptrdiff_t offset = 0;

  // An argument that is missing or of another kind arrives as 0, false, the empty text or none.
  void Call(void* instance, const Argument& argument = {}) const;
};

// A member that the container fills: a service (`assign` is set) or a plain value (`value` is set).
struct InjectionInfo {
  const std::type_info* contract;
  std::string_view contractName;
  std::string_view id;
  bool optional;
  std::ptrdiff_t offset;
  void (*assign)(void* member, Tracked* service);
  const ValueType* value;
};

// All that is known of a class at run time; TypeOf<T>() makes it from the class's Describe. Members of the base
// class stand first. `instance` is always the address of the whole object: dynamic_cast<void*> gives it.
class TypeInfo {
 public:
  // Classes that REGISTER has made known, by name as written; null for any other.
  static const TypeInfo* Find(std::string_view name);
  static const TypeInfo* Find(const std::type_info& id);
  static std::vector<std::string> RegisteredNames();
  static bool Register(std::string_view name, const std::type_info& id, const TypeInfo& (*typeOf)());

  const FieldInfo* FindField(std::string_view name) const;
  const OperationInfo* FindOperation(std::string_view name) const;
  // Whether it has that name or a described base class of that name.
  bool IsA(std::string_view className) const;

  // Fills the fields from a JSON object, then calls Changed.
  void Read(void* instance, const Json::Node& node, Reading& reading) const;
  Json::Node Write(const void* instance) const;
  void CopyFields(void* to, const void* from, const Counterparts& counterparts) const;
  // Whoever writes a field through its FieldInfo calls this afterwards.
  void Changed(void* instance) const;

  void Inherit(const TypeInfo& baseType, std::ptrdiff_t offset);

  std::string_view name;
  const std::type_info* id = nullptr;
  const TypeInfo* base = nullptr;
  std::vector<FieldInfo> fields;
  std::vector<OperationInfo> operations;
  std::vector<OperationInfo> afterChange;
  std::vector<InjectionInfo> injections;
  // Null unless the class is a Tracked that can be made without arguments.
  std::unique_ptr<Tracked> (*make)() = nullptr;
  bool isComponent = false;
  bool updates = false;
  bool updatesLate = false;
  bool watchesSight = false;
};
