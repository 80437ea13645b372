#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/FolderWatch.h"

// Shows several folders on the disk as one tree, and finds names in any letter case. Callers pass all names in lower
// case. A folder is listed when something in it is first looked up. Only ContentFiles uses this class, and locks it,
// because it is not safe on several threads.
class ContentFolders {
 public:
  struct Entry {
    // The path from the top of the tree, spelled as on the disk.
    std::string name;
    bool isFolder = false;
    // All places of this entry on the disk. The folders are merged; of several files, only the first one is used.
    std::vector<std::filesystem::path> places;

    bool operator==(const Entry&) const = default;
  };

  // Without `watch`, MayHaveChanged always returns false.
  explicit ContentFolders(std::vector<std::filesystem::path> roots = {}, std::unique_ptr<FolderWatch> watch = nullptr);

  const Entry* FindFile(std::string_view file);
  // Adds the files in a folder and its subfolders to `files`. Each name in lower case is mapped to the name as on the
  // disk.
  void Collect(std::string_view folder, std::map<std::string, std::string>& files);
  // Lists all folders again that have been listed so far. Returns true if a name has been added or removed.
  bool Refresh();
  // Returns true if something may have changed on the disk since the last call. Call Refresh then.
  bool MayHaveChanged() { return watch && watch->TakeChange(); }

  // Returns a message for each file whose name differs from another one only in letter case. Each message is returned
  // only once.
  std::vector<std::string> TakeProblems();

 private:
  using Listing = std::map<std::string, Entry, std::less<>>;

  const Entry* Find(std::string_view name);
  const Listing& List(std::string_view folder);
  void AddPlace(const Entry& folder, const std::filesystem::path& place, Listing& listing);

  Entry top;
  std::map<std::string, Listing, std::less<>> listings;
  std::unique_ptr<FolderWatch> watch;
  std::vector<std::string> problems;
};
