#include "engine/bundles/Bundle.h"

#include "engine/bundles/Bundles.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"

Bundle::~Bundle() { ContentFiles::Unmount(archive); }

void Bundle::Use(std::filesystem::path mountedArchive, int archiveVersion) {
  if (archive != mountedArchive) ContentFiles::Unmount(archive);
  archive = std::move(mountedArchive);
  version = archiveVersion;
}

GameObject* Bundle::Spawn(std::string_view path, GameObject* parent) const {
  constexpr std::string_view kFolder = "templates/";
  constexpr std::string_view kExtension = ".json";
  const std::string ending = Strings::Lower(Concat("/", path, kExtension));
  std::string nearest;
  for (const std::string& file : Files()) {
    const std::string lower = Strings::Lower(file);
    if (lower.starts_with(kFolder) && lower.ends_with(ending) && (nearest.empty() || file.size() < nearest.size())) {
      nearest = file;
    }
  }
  if (nearest.empty()) return nullptr;
  return GameObject::Spawn(nearest.substr(kFolder.size(), nearest.size() - kFolder.size() - kExtension.size()), parent);
}

std::vector<std::string> Bundle::Files() const { return ContentFiles::ListIn(archive); }

std::optional<std::string> Bundle::Read(std::string_view file) const { return ContentFiles::ReadIn(archive, file); }

void Bundle::Close() { Bundles::Close(name); }
