#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/AssetKind.h"
#include "engine/objects/Event.h"

template <class T>
class Promise;

namespace detail {

template <class T>
concept HasAssetKind = requires { T::kAsset; };

// Exactly one of the two is set.
struct AssetType {
  const AssetKind* kind;
  const RecordType* record;
};

extern const AssetKind kTextAsset;

template <class T>
AssetType AssetTypeOf() {
  if constexpr (HasAssetKind<T>) {
    return {&T::kAsset, nullptr};
  } else if constexpr (std::is_same_v<T, std::string>) {
    return {&kTextAsset, nullptr};
  } else {
    return {nullptr, &RecordTypeOf<T>()};
  }
}

std::shared_ptr<void> LoadAsset(AssetType type, std::string_view path);
void LoadAssetLater(AssetType type, std::string_view path, std::function<void(std::shared_ptr<void>)> answer);
bool AssetExists(AssetType type, std::string_view path);
bool IsAssetBeingLoaded(AssetType type, std::string_view path);
std::vector<std::string> AssetPaths(AssetType type, std::string_view folder);
std::shared_ptr<const void> ReadAsset(const AssetKind& kind, const Json::Node& node, Reading& reading);
bool RegisterRecord(std::string_view path, const RecordType& (*type)());

}  // namespace detail

// What the game loads by path: no extension, any letter case, prefixes replaced as settings/paths.json says. T is
//   a kind of asset (see AssetKind), whose path starts below the kind's folder:  Load<Template>("Popups/LivesPopup")
//   std::string, for a .txt, .json, .csv or .xml file as it is:                  Load<std::string>("levels/12")
//   anything else with a ValueForm, a record:                                    Load<Prices>("settings/prices")
//     a collection, written as a list or as a table, is a record too: Load<std::vector<Row>>("collections/x")
// A record is read strictly, then its AfterLoad runs if it has one. It is one shared, changeable object for the whole
// run: who needs his own copies it.
namespace Assets {

template <class T>
using Ptr = std::shared_ptr<std::conditional_t<detail::HasAssetKind<T> || std::is_same_v<T, std::string>, const T, T>>;

// None, without a fault, when it is missing.
template <class T>
Ptr<T> Load(std::string_view path) {
  return std::static_pointer_cast<T>(detail::LoadAsset(detail::AssetTypeOf<T>(), path));
}

// Resolves in a later frame, with none when it is missing. The caller includes engine/time/Promise.h.
template <class T>
Promise<Ptr<T>> LoadLater(std::string_view path) {
  Promise<Ptr<T>> promise;
  detail::LoadAssetLater(detail::AssetTypeOf<T>(), path, [promise](const std::shared_ptr<void>& asset) mutable {
    promise.Resolve(std::static_pointer_cast<T>(asset));
  });
  return promise;
}

template <class T>
bool Exists(std::string_view path) {
  return detail::AssetExists(detail::AssetTypeOf<T>(), path);
}

// The paths in and below a folder, in name order.
template <class T>
std::vector<std::string> Paths(std::string_view folder = {}) {
  return detail::AssetPaths(detail::AssetTypeOf<T>(), folder);
}

template <class T>
std::vector<Ptr<T>> LoadAll(std::string_view folder) {
  std::vector<Ptr<T>> all;
  for (const std::string& path : Paths<T>(folder)) {
    if (Ptr<T> asset = Load<T>(path)) all.push_back(std::move(asset));
  }
  return all;
}

// The name of the kind that has this path ("template", "sprite"; "text" for texts and records), or empty.
std::string_view KindOf(std::string_view path);
// In lower case; empty for what was not loaded here.
std::string PathOf(const void* asset);
// Lets go of the pictures and sounds that nobody holds.
void FreeUnused();

// Looks for changed files: records are filled anew in place, other assets are read again by their next Load.
void ReloadChanged();
// A file that had been read has changed: "theme.json", in lower case.
extern Event<const std::string&> OnFileChanged;
// For App: while Setup::watchContent is on, calls ReloadChanged about once a second.
void Watch();

}  // namespace Assets

// Has the content check read a file, or all files of a folder ("levels/"), as this type. Stands beside the record:
//   CHECK_CONTENT("settings/prices", Prices);
#define CHECK_CONTENT(path, ...)                                      \
  [[maybe_unused]] static const bool REGISTER_VARIABLE(__COUNTER__) = \
      ::detail::RegisterRecord(path, &RecordTypeOf<__VA_ARGS__>)

// A field that names an asset by its path; "" is none. A missing one is complained of.
template <class T>
struct ValueForm<std::shared_ptr<const T>> {
  static void Read(std::shared_ptr<const T>& value, const Json::Node& node, Reading& reading) {
    static_assert(detail::HasAssetKind<T> || std::is_same_v<T, std::string>, "include the header of this asset");
    value = std::static_pointer_cast<const T>(detail::ReadAsset(*detail::AssetTypeOf<T>().kind, node, reading));
  }
  static Json::Node Write(const std::shared_ptr<const T>& value) { return Assets::PathOf(value.get()); }
};
