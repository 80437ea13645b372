#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Tracked.h"

class GameObject;
class Template;

// Keeps a bundle's files mounted among the game's content for as long as anybody holds this object.
class BundleArchive {
 public:
  BundleArchive() = default;
  BundleArchive(const BundleArchive&) = delete;
  BundleArchive& operator=(const BundleArchive&) = delete;
  ~BundleArchive();

  const std::filesystem::path& Path() const { return path; }
  // Replaces the present archive by another one, which must be mounted already.
  void SwitchTo(std::filesystem::path mounted);

 private:
  std::filesystem::path path;
};

// An open archive with downloaded content. Assets finds its files like all others; if a built-in file has the same
// name, that one counts. The bundle stays open until Close is called, even if nobody holds a Ref to it.
class Bundle final : public Tracked {
 public:
  // Only Bundles creates these.
  Bundle(std::string name, std::shared_ptr<BundleArchive> archive)
      : name(std::move(name)), archive(std::move(archive)) {}

  // The name in lower case.
  const std::string& Name() const { return name; }
  // The version that was passed to Bundles::Open. After Bundles::OpenFile, the version in the archive's bundle.json.
  int Version() const { return version; }

  // Creates an object from a template in the bundle. `path` is the template's path, or just its file name. Returns null
  // if there is no such template.
  GameObject* Spawn(std::string_view path, GameObject* parent = nullptr) const;
  // Returns a template. While somebody holds it, the bundle's files can still be found, even after Close. So you can
  // create objects from it later.
  std::shared_ptr<const Template> LoadTemplate(std::string_view path) const;
  // Returns the names of all files, with their extensions and in alphabetical order.
  std::vector<std::string> Files() const;
  std::optional<std::string> Read(std::string_view file) const;

  // Closes the bundle, and every Ref to it becomes null. Templates that somebody still holds go on working.
  void Close();

  // These two are only for Bundles.
  const std::filesystem::path& ArchivePath() const { return archive->Path(); }
  void SwitchTo(std::filesystem::path mountedArchive, int archiveVersion);

 private:
  std::string name;
  int version = 0;
  std::shared_ptr<BundleArchive> archive;
};
