#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Tracked.h"

class GameObject;

// An open archive of content. Its files are found by Assets like all others, after the built-in ones.
// It stays open until Close, whoever holds a Ref to it.
class Bundle final : public Tracked {
 public:
  // For Bundles, which has mounted the archive.
  explicit Bundle(std::string name) : name(std::move(name)) {}
  ~Bundle() override;

  // In lower case.
  const std::string& Name() const { return name; }
  // The one it was opened with; of a file, the one in its bundle.json.
  int Version() const { return version; }

  // A copy of one of its templates, named by its path or by its file's name alone. None when it has no such one.
  GameObject* Spawn(std::string_view path, GameObject* parent = nullptr) const;
  // With their extensions, in name order.
  std::vector<std::string> Files() const;
  std::optional<std::string> Read(std::string_view file) const;

  // Frees the archive, and every Ref to it reads none. What was taken from it stays.
  void Close();

  // For Bundles.
  const std::filesystem::path& ArchivePath() const { return archive; }
  void Use(std::filesystem::path mountedArchive, int archiveVersion);

 private:
  std::string name;
  int version = 0;
  std::filesystem::path archive;
};
