#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

struct PlatformEntry {
  static void Describe(Description<PlatformEntry>& type);

  // A provider's key, or "Device".
  std::string PlatformKey;
  std::vector<std::string> PlatformValues;
};

// The accounts that this device knows to be linked in the cloud. Make one where it is needed: it reads the store.
class PlatformEntriesInLocal {
 public:
  PlatformEntriesInLocal() { LoadPlatformEntries(); }

  void LoadPlatformEntries();
  void SavePlatformEntries() const;
  // Whether the address stands under no key.
  bool IsNeedToDoEntryInServer(const std::string& EmailID) const;
  bool HasAccounts() const;
  // Two accounts of one provider.
  bool HasSeveralPeople() const;
  void RegisterPlatformInLocal(const std::string& Platform, const std::string& EmailID);

  std::vector<PlatformEntry> AllPlatforms;
};
