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

// Keeps a bundle's files among the content for as long as anybody holds it.
class BundleArchive {
 public:
  BundleArchive() = default;
  BundleArchive(const BundleArchive&) = delete;
  BundleArchive& operator=(const BundleArchive&) = delete;
  ~BundleArchive();

  const std::filesystem::path& Path() const { return path; }
  // Takes a mounted archive in the place of the present one.
  void SwitchTo(std::filesystem::path mounted);

 private:
  std::filesystem::path path;
};

// An open archive of content. Its files are found by Assets like all others, after the built-in ones.
// It stays open until Close, whoever holds a Ref to it.
class Bundle final : public Tracked {
 public:
  // For Bundles.
  Bundle(std::string name, std::shared_ptr<BundleArchive> archive)
      : name(std::move(name)), archive(std::move(archive)) {}

  // In lower case.
  const std::string& Name() const { return name; }
  // The one it was opened with; of a file, the one in its bundle.json.
  int Version() const { return version; }

  // A copy of one of its templates, named by its path or by its file's name alone. None when it has no such one.
  GameObject* Spawn(std::string_view path, GameObject* parent = nullptr) const;
  // The template itself. While it is held the bundle's files are found, also after Close, so copies can be made later.
  std::shared_ptr<const Template> LoadTemplate(std::string_view path) const;
  // With their extensions, in name order.
  std::vector<std::string> Files() const;
  std::optional<std::string> Read(std::string_view file) const;

  // Frees the archive, and every Ref to it reads none. What was taken from it stays.
  void Close();

  // For Bundles.
  const std::filesystem::path& ArchivePath() const { return archive->Path(); }
  void SwitchTo(std::filesystem::path mountedArchive, int archiveVersion);

 private:
  std::string name;
  int version = 0;
  std::shared_ptr<BundleArchive> archive;
};
