/*
 * Merges several root folders into one tree that is read from the disk only as far as it is asked
 * for. Find looks a name up in the listing of its parent folder, and List first needs Find for
 * that folder, so the two climb to the top and back. Finished listings stay cached until Refresh
 * reads them anew.
 */
#include "engine/files/ContentFolders.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Strings.h"

namespace {

// Folders at the top of content/ that the game skips, because only tools read them.
constexpr std::string_view kAuthoringFolders[] = {"art", "sound", "bundles", "server"};

std::string Joined(std::string_view folder, std::string_view name) {
  return Concat(folder, folder.empty() ? "" : "/", name);
}

}  // namespace

ContentFolders::ContentFolders(std::vector<std::filesystem::path> roots, std::unique_ptr<FolderWatch> watch)
    : top{"", true, std::move(roots)}, watch(std::move(watch)) {}

const ContentFolders::Entry* ContentFolders::FindFile(std::string_view file) {
  const Entry* const entry = Find(file);
  return entry && !entry->isFolder ? entry : nullptr;
}

const ContentFolders::Entry* ContentFolders::Find(std::string_view name) {
  if (name.empty()) return &top;
  const size_t slash = name.rfind('/');
  const Listing& listing = List(slash == name.npos ? "" : name.substr(0, slash));
  // Without a slash, npos + 1 wraps to 0, so the whole name is looked up in the top folder.
  const auto found = listing.find(name.substr(slash + 1));
  return found == listing.end() ? nullptr : &found->second;
}

const ContentFolders::Listing& ContentFolders::List(std::string_view folder) {
  if (const auto known = listings.find(folder); known != listings.end()) return known->second;
  Listing listing;
  if (const Entry* const entry = Find(folder); entry && entry->isFolder) {
    for (const std::filesystem::path& place : entry->places) AddPlace(*entry, place, listing);
  }
  // A missing folder is cached too, as an empty listing. Map nodes don't move when others are
  // added, so references and entry pointers last until Refresh.
  return listings.emplace(folder, std::move(listing)).first->second;
}

void ContentFolders::AddPlace(const Entry& folder, const std::filesystem::path& place, Listing& listing) {
  if (watch) watch->Add(place);
  std::error_code error;
  // If a place is missing or can't be read, the iterator becomes the end and the place adds
  // nothing more.
  for (std::filesystem::directory_iterator item(place, error), end; item != end; item.increment(error)) {
    const std::string name = item->path().filename();
    const bool isFolder = item->is_directory(error);
    if (name.starts_with('.')) continue;
    if (&folder == &top && isFolder && std::ranges::count(kAuthoringFolders, name) > 0) continue;
    // An entry from an earlier place keeps its spelling; later places are only appended to it.
    Entry& entry = listing.try_emplace(Strings::Lower(name), Entry{Joined(folder.name, name), isFolder}).first->second;
    // Two files from the same directory clash. A file of the same name under another root is just
    // hidden by the first.
    if (!isFolder && !entry.places.empty() && entry.places.back().parent_path() == place) {
      problems.push_back(Concat(item->path().string(), ": another file has this name in other letter case"));
    }
    entry.places.push_back(item->path());
  }
}

void ContentFolders::Collect(std::string_view folder, std::map<std::string, std::string>& files) {
  for (const auto& [name, entry] : List(folder)) {
    if (entry.isFolder) {
      Collect(Joined(folder, name), files);
    } else {
      files.emplace(Joined(folder, name), entry.name);
    }
  }
}

bool ContentFolders::Refresh() {
  bool differs = false;
  // The cache is emptied first, or List would return the old listings. `|=` doesn't stop at the
  // first difference, so each folder is listed and watched again.
  for (const auto& [folder, listing] : std::exchange(listings, {})) differs |= List(folder) != listing;
  return differs;
}

std::vector<std::string> ContentFolders::TakeProblems() { return std::exchange(problems, {}); }
