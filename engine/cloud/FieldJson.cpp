#include "engine/cloud/FieldJson.h"

#include <algorithm>

namespace {

using Kind = FieldValue::Kind;

struct Operation {
  Kind kind;
  std::string_view name;
  FieldValue (*make)(FieldValue items);
};

constexpr Operation kOperations[] = {
    {Kind::Union, "$union", FieldValue::Union},
    {Kind::Remove, "$remove", FieldValue::Remove},
    {Kind::Increment, "$increment",
     [](FieldValue items) { return FieldValue::Increment(items.Items().empty() ? 0 : items.Items().front()); }},
    {Kind::ServerTime, "$now", [](FieldValue) { return FieldValue::ServerTime(); }},
    {Kind::Delete, "$delete", [](FieldValue) { return FieldValue::DeleteField(); }},
};

FieldValue ReadObject(const Json::Node& node, DateTime now) {
  if (node.Size() == 1 && node.begin()->Key().starts_with('$')) {
    const auto* const operation = std::ranges::find(kOperations, node.begin()->Key(), &Operation::name);
    if (operation != std::end(kOperations)) return operation->make(FieldJson::Read(*node.begin(), now));
    if (const auto time = node.Has("$time") ? DateTime::Parse(node["$time"].Text()) : std::nullopt) return *time;
    if (const auto seconds = node["$ago"].AsReal()) return now.AddSeconds(-*seconds);
  }
  Fields members;
  for (const Json::Node& member : node) {
    members[member.Key().substr(member.Key().starts_with("$$") ? 1 : 0)] = FieldJson::Read(member, now);
  }
  return members;
}

Json::Node WriteMap(const Fields& members) {
  Json::Node node = Json::Node::Object();
  for (const auto& [name, value] : members) {
    node.Append(name.starts_with('$') ? "$" + name : name, FieldJson::Write(value));
  }
  return node;
}

}  // namespace

FieldValue FieldJson::Read(const Json::Node& node, DateTime now) {
  switch (node.GetKind()) {
    case Json::Node::Kind::Null: return {};
    case Json::Node::Kind::Bool: return node.Bool();
    case Json::Node::Kind::Integer: return *node.AsInteger();
    case Json::Node::Kind::Real: return *node.AsReal();
    case Json::Node::Kind::Text: return node.Text();
    case Json::Node::Kind::Object: return ReadObject(node, now);
    case Json::Node::Kind::List: break;
  }
  std::vector<FieldValue> items;
  for (const Json::Node& item : node) items.push_back(Read(item, now));
  return FieldValue::List(std::move(items));
}

Json::Node FieldJson::Write(const FieldValue& value) {
  Json::Node node;
  switch (value.GetKind()) {
    case Kind::Bool: return value.Bool();
    case Kind::Integer: return *value.AsInteger();
    case Kind::Real: return *value.AsReal();
    case Kind::Text: return value.Text();
    case Kind::Map: return WriteMap(value.Members());
    case Kind::Time: node.Set("$time", value.AsTime()->Write()); return node;
    case Kind::List:
      node = Json::Node::List();
      for (const FieldValue& item : value.Items()) node.Add(Write(item));
      return node;
    case Kind::Null: return node;
    default: break;
  }
  node.Set(std::ranges::find(kOperations, value.GetKind(), &Operation::kind)->name,
           Write(FieldValue::List(value.Items())));
  return node;
}
