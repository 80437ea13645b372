#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Assets.h"

// Helpers for classes that read their JSON file by hand, instead of by a description: clip sets, skeletons, bursts.
// Problems are reported to `reading`.
namespace Authored {

// Returns whether `node` is an object, and reports a problem if it isn't. Also reports each member that is not in
// `known`.
bool ExpectMembers(const Json::Node& node, Reading& reading, std::initializer_list<std::string_view> known);

// Reports an unknown name and suggests a similar one: `no such bone "tial"; did you mean "tail"?`
void ComplainOfName(const Json::Node& at, Reading& reading, std::string_view kind, std::string_view name,
                    const std::vector<std::string>& known);

// Reads the member `name` into `value`. If the member is missing, `value` stays as it is.
template <class T>
void ReadMember(const Json::Node& node, std::string_view name, T& value, Reading& reading) {
  const Reading::Step step(reading, name);
  ReadValue(value, node[name], reading);
}

// Calls `each` for all members of the object `node[name]`. Does nothing if that object is missing.
void ForEachIn(const Json::Node& node, std::string_view name, Reading& reading,
               const std::function<void(const Json::Node&)>& each);
// Calls `each` for all items of the list `node[name]`. Does nothing if that list is missing.
void ForEachItem(const Json::Node& node, std::string_view name, Reading& reading,
                 const std::function<void(const Json::Node&)>& each);

std::shared_ptr<const void> LoadOther(const AssetKind& kind, const Json::Node& path, Reading& reading);

// Loads another asset that a file refers to, for example in "from". If the asset is missing or refers back to this
// file, that is reported, and null is returned.
template <class T>
std::shared_ptr<const T> LoadOther(const Json::Node& path, Reading& reading) {
  return std::static_pointer_cast<const T>(LoadOther(T::kAsset, path, reading));
}

// Loads an asset whose path is written in the code. If the asset is missing, this reports a Fault and returns the
// kind's placeholder. Returns null for an empty path.
template <class T>
std::shared_ptr<const T> Require(std::string_view path) {
  std::shared_ptr<const T> asset;
  Reading reading(Reading::Strict);
  ReadValue(asset, Json::Node(path), reading);
  reading.ReportFaults();
  return asset;
}

}  // namespace Authored
