/*
 * Keeps a registry of described classes and uses their descriptions to read, write and copy
 * objects field by field. Register stores only a function for each class; Find calls it and so
 * gets the description. Inherit copies a base class's entries into the derived class with shifted
 * offsets, so field and operation lookups search one flat list and only IsA follows the base
 * chain. Read ends by running the afterChange hooks, while CopyFields doesn't run them.
 */
#include "engine/objects/TypeInfo.h"

#include <algorithm>
#include <map>
#include <typeindex>

#include "engine/objects/Fault.h"
#include "engine/objects/NameHint.h"
#include "engine/objects/Strings.h"

namespace {

// The functions that return each class's TypeInfo. They describe the class only on first use, so that registering takes
// almost no time when the program starts.
struct Registry {
  // The keys don't own their characters, so the text passed to Register must live as long as the
  // registry.
  std::map<std::string_view, const TypeInfo& (*)()> byName;
  std::unordered_map<std::type_index, const TypeInfo& (*)()> byId;
};

Registry& Registered() {
  // Created on the first call, so classes can register during static initialisation in whatever
  // order their source files run.
  static Registry registry;
  return registry;
}

template <class Member>
void AppendMoved(std::vector<Member>& to, const std::vector<Member>& from, std::ptrdiff_t offset) {
  // emplace_back returns the new copy, so the base class's own entry keeps its offset. An entry at
  // offset 8 of a base that lies at 16 in the derived class gets 24.
  for (const Member& member : from) to.emplace_back(member).offset += offset;
}

// Returns the last entry with this name. A derived class may describe a name that its base class has too, and its own
// entry comes later.
template <class Member>
const Member* FindLast(const std::vector<Member>& members, std::string_view name) {
  for (size_t i = members.size(); i-- > 0;) {
    if (members[i].name == name) return &members[i];
  }
  return nullptr;
}

}  // namespace

void OperationInfo::Call(void* instance, const Argument& argument) const {
  call(static_cast<std::byte*>(instance) + offset, argument);
}

const TypeInfo* TypeInfo::Find(std::string_view name) {
  const auto found = Registered().byName.find(name);
  return found == Registered().byName.end() ? nullptr : &found->second();
}

const TypeInfo* TypeInfo::Find(const std::type_info& id) {
  const auto found = Registered().byId.find(id);
  return found == Registered().byId.end() ? nullptr : &found->second();
}

std::vector<std::string> TypeInfo::RegisteredNames() {
  std::vector<std::string> names;
  for (const auto& [name, typeOf] : Registered().byName) names.emplace_back(name);
  return names;
}

bool TypeInfo::Register(std::string_view name, const std::type_info& id, const TypeInfo& (*typeOf)()) {
  // The type decides whether a class is new. Registering the same type again changes neither map
  // and returns false.
  const bool isNew = Registered().byId.emplace(id, typeOf).second;
  // If two types share a name, the first keeps it. The second can still be found by its type, and
  // the result is still true.
  if (isNew && !Registered().byName.emplace(name, typeOf).second) {
    Fault::Report(Concat("two classes are registered as ", name));
  }
  return isNew;
}

const FieldInfo* TypeInfo::FindField(std::string_view name) const { return FindLast(fields, name); }

const OperationInfo* TypeInfo::FindOperation(std::string_view name) const { return FindLast(operations, name); }

bool TypeInfo::IsA(std::string_view className) const { return name == className || (base && base->IsA(className)); }

void TypeInfo::Read(void* instance, const Json::Node& node, Reading& reading) const {
  if (!node.IsObject()) return reading.Complain(node, Concat("expected the fields of a ", name, " in braces"));
  for (const Json::Node& member : node) {
    const Reading::Step step(reading, member.Key());
    if (const FieldInfo* const field = FindField(member.Key())) {
      // A null member leaves its field unchanged, because ValueType::Read skips it.
      field->type->Read(field->In(instance), member, reading);
    } else if (reading.IsStrict()) {
      std::vector<std::string> known;
      for (const FieldInfo& other : fields) known.emplace_back(other.name);
      reading.Complain(member, "no such field" + NameHint(member.Key(), known));
    }
  }
  // Runs once after all members, so a hook sees every field that was read, not a half-filled
  // object.
  Changed(instance);
}

Json::Node TypeInfo::Write(const void* instance) const {
  Json::Node node = Json::Node::Object();
  for (const FieldInfo& field : fields) node.Append(std::string(field.name), field.type->write(field.In(instance)));
  return node;
}

void TypeInfo::CopyFields(void* to, const void* from, const Counterparts& counterparts) const {
  for (const FieldInfo& field : fields) field.type->copy(field.In(to), field.In(from), counterparts);
}

void TypeInfo::Changed(void* instance) const {
  for (const OperationInfo& hook : afterChange) hook.Call(instance);
}

void TypeInfo::Inherit(const TypeInfo& baseType, std::ptrdiff_t offset) {
  // Only the first base class goes into the chain that IsA follows. Further ones still contribute
  // their entries below.
  if (!base) base = &baseType;
  AppendMoved(fields, baseType.fields, offset);
  AppendMoved(operations, baseType.operations, offset);
  AppendMoved(afterChange, baseType.afterChange, offset);
  AppendMoved(injections, baseType.injections, offset);
}
