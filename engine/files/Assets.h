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

// What to load: either a kind of asset or a type of record. The other pointer is null.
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

// Loads the game's content by path, without an extension and in any letter case. settings/paths.json can replace the
// beginning of a path. T is one of these:
//   a kind of asset (see AssetKind); its path starts below the kind's folder:   Load<Template>("Popups/LivesPopup")
//   std::string, for the text of a .txt, .json, .csv or .xml file:              Load<std::string>("levels/12")
//   a record, which is any other type with a ValueForm:                         Load<Prices>("settings/prices")
//   a collection of records, which the file has as a list or a table:           Load<std::vector<Row>>("collections/x")
// Unknown fields in a record's file are reported as Faults. Then the record's AfterLoad runs if it has one. All callers
// share one record object, which they could change. Copy it if you need your own.
namespace Assets {

template <class T>
using Ptr = std::shared_ptr<std::conditional_t<detail::HasAssetKind<T> || std::is_same_v<T, std::string>, const T, T>>;

// Returns null if the asset is missing. That is not reported as a Fault.
template <class T>
Ptr<T> Load(std::string_view path) {
  return std::static_pointer_cast<T>(detail::LoadAsset(detail::AssetTypeOf<T>(), path));
}

// Loads an asset in a later frame. Its kind may do the slow part on a worker (AssetLoader::prepare). The promise
// resolves with null if the asset is missing. Include engine/time/Promise.h to call this.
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

// Returns the paths in a folder and its subfolders, sorted by name.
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

// Returns the kind of the asset at this path, such as "template" or "sprite", or "text" for texts and records. Empty if
// there is no such asset.
std::string_view KindOf(std::string_view path);
// Returns the path of a loaded asset in lower case. Empty if Assets hasn't loaded this object.
std::string PathOf(const void* asset);
// Frees all assets that nobody holds. Records stay in memory.
void FreeUnused();

// Looks for changed files. A changed record is read again into the same object; other assets are read again by their
// next Load.
void ReloadChanged();
// Raised when a file has changed or disappeared since it was read. The argument is the file's name in lower case, such
// as "theme.json".
extern Event<const std::string&> OnFileChanged;
// For App, in each frame. If Setup::watchContent is on, calls ReloadChanged within a second after files have changed.
void Watch();

}  // namespace Assets

// Makes the content check read a file as this type, or all files of a folder such as "levels/". Put it beside the
// record's code:
//   CHECK_CONTENT("settings/prices", Prices);
#define CHECK_CONTENT(path, ...)                                      \
  [[maybe_unused]] static const bool REGISTER_VARIABLE(__COUNTER__) = \
      ::detail::RegisterRecord(path, &RecordTypeOf<__VA_ARGS__>)

// Lets a field hold an asset, which the JSON file names by its path. An empty path means null; a missing asset is
// reported.
template <class T>
struct ValueForm<std::shared_ptr<const T>> {
  static void Read(std::shared_ptr<const T>& value, const Json::Node& node, Reading& reading) {
    static_assert(detail::HasAssetKind<T> || std::is_same_v<T, std::string>, "include the header of this asset");
    value = std::static_pointer_cast<const T>(detail::ReadAsset(*detail::AssetTypeOf<T>().kind, node, reading));
  }
  static Json::Node Write(const std::shared_ptr<const T>& value) { return Assets::PathOf(value.get()); }
};
