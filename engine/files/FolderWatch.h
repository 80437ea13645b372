#pragma once

#include <filesystem>

// Tells whether something has changed in some folders. The kernel reports changes by itself, so asking costs next to
// nothing as long as there are none.
class FolderWatch {
 public:
  FolderWatch();
  FolderWatch(const FolderWatch&) = delete;
  FolderWatch& operator=(const FolderWatch&) = delete;
  ~FolderWatch();

  // Watches the files and folders directly in `folder`. Call this before you list the folder. Otherwise a change in
  // between could be missed. Adding a folder again changes nothing.
  void Add(const std::filesystem::path& folder);
  // Returns true if something may have changed since the last call. List the folders again then, and call Add for each
  // of them: a new folder may have taken the place of an old one. Also returns true if the kernel couldn't watch one of
  // the folders, for example because it is missing.
  bool TakeChange();

 private:
  const int notices;
  bool isIncomplete = false;
};
