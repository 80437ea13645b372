#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Description.h"

// How assets of one kind are found and loaded. The functions get paths in lower case, without the kind's folder and
// extension.
template <class T>
struct AssetLoader {
  // The kind's name in messages, such as "clip set".
  std::string_view name;
  std::string_view folder;
  std::string_view extension = ".json";
  // Loads the asset at `path`, which is known to exist. Reports errors as Faults, and may then return null. If `load`
  // is not set, the JSON file is read into a T. Unknown fields are then Faults, and T::AfterLoad runs if there is one.
  std::function<std::shared_ptr<const T>(const std::string& path)> load;
  // These two tell which assets exist. Set them only if an asset is not a file of its own. Example: an atlas file
  // contains many sprites.
  std::function<bool(const std::string& path)> exists;
  std::function<std::vector<std::string>()> paths;
  // Does the slow part of loading on a worker, then calls `ready` on the main thread. Assets::LoadLater calls this
  // before `load`.
  std::function<void(const std::string& path, std::function<void()> ready)> prepare;
  // Returns what a field gets if its asset can't be loaded. By default the field gets null.
  std::function<std::shared_ptr<const T>()> placeholder;
  // True for large assets such as pictures. Assets::FreeUnused frees them last, and the content check doesn't load
  // them. When files change, one that is in use stays, unless its own file has changed.
  bool isLarge = false;
};

// Makes a class an asset, so that Assets can load it, the content check tests its files, and fields of type
// std::shared_ptr<const T> can name it by its path:
//
//   static const AssetKind kAsset;                                                                  // public member
//   const AssetKind ClipSet::kAsset(AssetLoader<ClipSet>{.name = "clip set", .folder = "clips"});   // in the source
class AssetKind : public AssetLoader<void> {
 public:
  template <class T>
  explicit AssetKind(AssetLoader<T> loader)
      : AssetLoader{loader.name, loader.folder, loader.extension, {}, loader.exists, loader.paths, loader.prepare,
                    {},          loader.isLarge} {
    if (loader.load) load = loader.load;
    if (loader.placeholder) placeholder = loader.placeholder;
    if constexpr (std::is_default_constructible_v<T> && std::is_copy_assignable_v<T> &&
                  (detail::HasOwnForm<T> || detail::Described<T>)) {
      record = &RecordTypeOf<T>();
    }
    Register();
  }
  AssetKind(const AssetKind&) = delete;
  AssetKind& operator=(const AssetKind&) = delete;

  static const std::vector<const AssetKind*>& All();

  // Set if T has a Describe or Read function. A JSON field can then contain the asset itself instead of its path.
  const RecordType* record = nullptr;

 private:
  void Register();
};
