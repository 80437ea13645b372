#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Assets.h"

// For formats that are read by hand instead of by a description: clip sets, skeletons, bursts.
namespace Authored {

// Complains unless the node is an object, which is the answer, and of each member that is not among `known`.
bool ExpectMembers(const Json::Node& node, Reading& reading, std::initializer_list<std::string_view> known);

// `no such bone "tial"; did you mean "tail"?`
void ComplainOfName(const Json::Node& at, Reading& reading, std::string_view kind, std::string_view name,
                    const std::vector<std::string>& known);

// A member that is missing leaves the value as it is.
template <class T>
void ReadMember(const Json::Node& node, std::string_view name, T& value, Reading& reading) {
  const Reading::Step step(reading, name);
  ReadValue(value, node[name], reading);
}

// Walks a member that holds names with values, if it is there.
void ForEachIn(const Json::Node& node, std::string_view name, Reading& reading,
               const std::function<void(const Json::Node&)>& each);
// Walks a member that holds a list, if it is there.
void ForEachItem(const Json::Node& node, std::string_view name, Reading& reading,
                 const std::function<void(const Json::Node&)>& each);

std::shared_ptr<const void> LoadOther(const AssetKind& kind, const Json::Node& path, Reading& reading);

// The asset that a file names, as in "from". One that is missing or leads back to itself is complained of and none.
template <class T>
std::shared_ptr<const T> LoadOther(const Json::Node& path, Reading& reading) {
  return std::static_pointer_cast<const T>(LoadOther(T::kAsset, path, reading));
}

// The asset that code names; a missing one is a fault and gives the kind's placeholder. The empty path is none.
template <class T>
std::shared_ptr<const T> Require(std::string_view path) {
  std::shared_ptr<const T> asset;
  Reading reading(Reading::Strict);
  ReadValue(asset, Json::Node(path), reading);
  reading.ReportFaults();
  return asset;
}

}  // namespace Authored
