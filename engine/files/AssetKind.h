#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Description.h"

// How assets of one kind are found and made. Paths arrive in lower case, without folder and extension.
template <class T>
struct AssetLoader {
  // For messages: "clip set".
  std::string_view name;
  std::string_view folder;
  std::string_view extension = ".json";
  // Called only for what exists. It reports what is wrong as faults and may give none. Without it the JSON file is
  // read strictly into a T through its ValueForm, and AfterLoad runs if T has one.
  std::function<std::shared_ptr<const T>(const std::string& path)> load;
  // `exists` and `paths` are only for a kind that is not one file for each asset.
  std::function<bool(const std::string& path)> exists;
  std::function<std::vector<std::string>()> paths;
  // For LoadLater: does the slow part on workers, then calls `ready` on the main thread, after which `load` is quick.
  std::function<void(const std::string& path, std::function<void()> ready)> prepare;
  // What a field gets that names a missing asset.
  std::function<std::shared_ptr<const T>()> placeholder;
  // Whether Assets::FreeUnused lets go of those that nobody holds.
  bool freedWhenUnused = false;
};

// Makes a class an asset, for Assets, for fields of type std::shared_ptr<const T> and for the content check:
//
//   static const AssetKind kAsset;                                                                  // public member
//   const AssetKind ClipSet::kAsset(AssetLoader<ClipSet>{.name = "clip set", .folder = "clips"});   // in the source
class AssetKind : public AssetLoader<void> {
 public:
  template <class T>
  explicit AssetKind(AssetLoader<T> loader)
      : AssetLoader{loader.name,           loader.folder, loader.extension, {},
                    loader.exists,         loader.paths,  loader.prepare,   {},
                    loader.freedWhenUnused} {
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

  // Set when T is described or has a Read of its own; a field may then also hold the asset itself in place of a path.
  const RecordType* record = nullptr;

 private:
  void Register();
};
