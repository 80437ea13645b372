/*
 * Finds files and templates in one mounted archive. The bundle and the templates it hands out
 * share a BundleArchive, whose destructor unmounts the files, so these stay mounted until the last
 * holder has let go.
 */
#include "engine/bundles/Bundle.h"

#include "engine/bundles/Bundles.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"

BundleArchive::~BundleArchive() { ContentFiles::Unmount(path); }

void BundleArchive::SwitchTo(std::filesystem::path mounted) {
  // If the path is the same, unmounting would take away the archive that the caller has just
  // mounted.
  if (path != mounted) ContentFiles::Unmount(path);
  path = std::move(mounted);
}

void Bundle::SwitchTo(std::filesystem::path mountedArchive, int archiveVersion) {
  archive->SwitchTo(std::move(mountedArchive));
  version = archiveVersion;
}

GameObject* Bundle::Spawn(std::string_view path, GameObject* parent) const {
  const TemplatePtr found = LoadTemplate(path);
  return found ? &found->Spawn(parent) : nullptr;
}

TemplatePtr Bundle::LoadTemplate(std::string_view path) const {
  constexpr std::string_view kFolder = "templates/";
  constexpr std::string_view kExtension = ".json";
  const std::string ending = Strings::Lower(Concat("/", path, kExtension));
  std::string nearest;
  for (const std::string& file : Files()) {
    const std::string lower = Strings::Lower(file);
    // The shortest path wins: "hero" finds templates/hero.json rather than
    // templates/old/hero.json.
    if (lower.starts_with(kFolder) && lower.ends_with(ending) && (nearest.empty() || file.size() < nearest.size())) {
      nearest = file;
    }
  }
  if (nearest.empty()) return nullptr;
  const TemplatePtr found =
      Assets::Load<Template>(nearest.substr(kFolder.size(), nearest.size() - kFolder.size() - kExtension.size()));
  if (!found) return nullptr;
  // This deleter destroys no template itself. It holds the loaded template and the archive, and
  // releases the archive when the last copy of the returned pointer is gone.
  return {found.get(), [found, files = archive](const Template*) mutable { files.reset(); }};
}

std::vector<std::string> Bundle::Files() const { return ContentFiles::ListIn(archive->Path()); }

std::optional<std::string> Bundle::Read(std::string_view file) const {
  return ContentFiles::ReadIn(archive->Path(), file);
}

void Bundle::Close() { Bundles::Close(name); }
