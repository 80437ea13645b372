#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

struct PlatformEntry {
  static void Describe(Description<PlatformEntry>& type);

  // The provider's field in the document of a unique id, for example "Apple". For a list of devices, it is "Device".
  std::string PlatformKey;
  std::vector<std::string> PlatformValues;
};

// The list of accounts that are linked to the stored unique id, as far as this device knows. Create a new object
// whenever you need the list, because only the constructor reads the local store.
class PlatformEntriesInLocal {
 public:
  PlatformEntriesInLocal() { LoadPlatformEntries(); }

  void LoadPlatformEntries();
  void SavePlatformEntries() const;
  // True if the account is not in this list, and must still be linked in the cloud.
  bool IsNeedToDoEntryInServer(const std::string& EmailID) const;
  bool HasAccounts() const;
  // True if one provider has two accounts here. Then two people share the manor.
  bool HasSeveralPeople() const;
  void RegisterPlatformInLocal(const std::string& Platform, const std::string& EmailID);

  std::vector<PlatformEntry> AllPlatforms;
};
