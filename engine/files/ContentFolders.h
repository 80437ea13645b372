#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Folders of the disk as one tree whose names are found in any letter case. A folder is listed when it is first
// looked into. All names that are handed in are in lower case. For ContentFiles, which guards it against threads.
class ContentFolders {
 public:
  struct Entry {
    // From the top of the tree, spelt as on the disk.
    std::string name;
    bool isFolder = false;
    // A folder may stand in several roots; of a file the first one holds.
    std::vector<std::filesystem::path> places;

    bool operator==(const Entry&) const = default;
  };

  explicit ContentFolders(std::vector<std::filesystem::path> roots = {});

  const Entry* FindFile(std::string_view file);
  // Adds the files in and below the folder, by their names in lower case.
  void Collect(std::string_view folder, std::map<std::string, std::string>& files);
  // Lists anew; true when a name has come or gone.
  bool Refresh();

  // The pairs of names that differ in letter case only, as sentences; each is told once.
  std::vector<std::string> TakeProblems();

 private:
  using Listing = std::map<std::string, Entry, std::less<>>;

  const Entry* Find(std::string_view name);
  const Listing& List(std::string_view folder);
  void AddPlace(const Entry& folder, const std::filesystem::path& place, Listing& listing);

  Entry top;
  std::map<std::string, Listing, std::less<>> listings;
  std::vector<std::string> problems;
};
