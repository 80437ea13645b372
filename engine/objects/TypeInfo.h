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

// While a tree is copied: maps each of its objects and components to its copy.
using Counterparts = std::unordered_map<const Tracked*, Tracked*>;

// The functions that read, write and copy values of one C++ type; see ValueForm.
struct ValueType {
  const std::type_info* id;
  void (*read)(void* value, const Json::Node& node, Reading& reading);
  Json::Node (*write)(const void* value);
  void (*copy)(void* to, const void* from, const Counterparts& counterparts);

  // If `node` is null, the value stays as it is.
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

// An argument that a template or clip can pass to an operation, that is, to a method that was registered with
// Description::Call.
using Argument = std::variant<std::monostate, int, float, bool, std::string, Ref<GameObject>>;

struct OperationInfo {
  enum class Takes { Nothing, Number, Bool, Text, Object };

  std::string_view name;
  Takes takes = Takes::Nothing;
  std::function<void(void* instance, const Argument& argument)> call;
  std::ptrdiff_t offset = 0;

  // If the argument is missing or of another kind, the method gets 0, false, an empty text or null.
  void Call(void* instance, const Argument& argument = {}) const;
};

// A member that the container sets. For a service `assign` is set, for a plain value `value`.
struct InjectionInfo {
  const std::type_info* contract;
  std::string_view contractName;
  std::string_view id;
  bool optional;
  std::ptrdiff_t offset;
  void (*assign)(void* member, Tracked* service);
  const ValueType* value;
};

// Everything that the engine knows about a class at run time. TypeOf<T>() creates it from the class's Describe. In each
// list, the base class's entries come first. `instance` is always the address of the whole object, which
// dynamic_cast<void*> returns.
class TypeInfo {
 public:
  // These two find a class that was registered with REGISTER, by its name in the source or by its type. They return
  // null for any other class.
  static const TypeInfo* Find(std::string_view name);
  static const TypeInfo* Find(const std::type_info& id);
  static std::vector<std::string> RegisteredNames();
  static bool Register(std::string_view name, const std::type_info& id, const TypeInfo& (*typeOf)());

  const FieldInfo* FindField(std::string_view name) const;
  const OperationInfo* FindOperation(std::string_view name) const;
  // True if the class, or a base class that it has described, has this name.
  bool IsA(std::string_view className) const;

  // Fills the fields from a JSON object, then calls Changed.
  void Read(void* instance, const Json::Node& node, Reading& reading) const;
  Json::Node Write(const void* instance) const;
  void CopyFields(void* to, const void* from, const Counterparts& counterparts) const;
  // Calls the methods that were registered with AfterChange. Call this when you have written a field through its
  // FieldInfo.
  void Changed(void* instance) const;

  void Inherit(const TypeInfo& baseType, std::ptrdiff_t offset);

  std::string_view name;
  const std::type_info* id = nullptr;
  const TypeInfo* base = nullptr;
  std::vector<FieldInfo> fields;
  std::vector<OperationInfo> operations;
  std::vector<OperationInfo> afterChange;
  std::vector<InjectionInfo> injections;
  // Creates an object of this class. Null if the class isn't derived from Tracked or has no default constructor.
  std::unique_ptr<Tracked> (*make)() = nullptr;
  bool isComponent = false;
  bool updates = false;
  bool updatesLate = false;
  bool watchesSight = false;
};
