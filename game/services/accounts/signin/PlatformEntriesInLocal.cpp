/*
 * Keeps the linked accounts as one entry per provider key, each with its list of ids, and stores
 * them as one JSON string in the preferences. Changes and questions work on the copy in memory, so
 * a newly registered account is lost unless SavePlatformEntries follows. Device entries share the
 * list but do not count as accounts of people.
 */
#include "game/services/accounts/signin/PlatformEntriesInLocal.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"

void PlatformEntry::Describe(Description<PlatformEntry>& type) {
  type.Field("PlatformKey", &PlatformEntry::PlatformKey).Field("PlatformValues", &PlatformEntry::PlatformValues);
}

void PlatformEntriesInLocal::LoadPlatformEntries() {
  AllPlatforms.clear();
  const std::string stored = SPrefs::GetString(DBKeys::EmailEntrysForDBDocument);
  if (stored.empty() || Json::ReadInto(AllPlatforms, stored)) return;
  // A failed read may have filled part of the list, so the result is empty, never partial.
  AllPlatforms.clear();
  Log::Warning("The list of linked accounts cannot be read.");
}

void PlatformEntriesInLocal::SavePlatformEntries() const {
  SPrefs::SetString(DBKeys::EmailEntrysForDBDocument, Json::Write(AllPlatforms));
}

bool PlatformEntriesInLocal::IsNeedToDoEntryInServer(const std::string& EmailID) const {
  // The provider is not compared: an id found under whichever key, devices included, counts as
  // linked.
  return std::ranges::none_of(
      AllPlatforms, [&](const PlatformEntry& entry) { return std::ranges::count(entry.PlatformValues, EmailID) > 0; });
}

bool PlatformEntriesInLocal::HasAccounts() const {
  return std::ranges::any_of(AllPlatforms, [](const PlatformEntry& entry) {
    return entry.PlatformKey != FirebaseUniqueIDManager::DeviceKey && !entry.PlatformValues.empty();
  });
}

bool PlatformEntriesInLocal::HasSeveralPeople() const {
  return std::ranges::any_of(AllPlatforms, [](const PlatformEntry& entry) {
    return entry.PlatformKey != FirebaseUniqueIDManager::DeviceKey && entry.PlatformValues.size() > 1;
  });
}

void PlatformEntriesInLocal::RegisterPlatformInLocal(const std::string& Platform, const std::string& EmailID) {
  const auto entry = std::ranges::find(AllPlatforms, Platform, &PlatformEntry::PlatformKey);
  // Returning here also keeps the end iterator from being dereferenced below.
  if (entry == AllPlatforms.end()) return AllPlatforms.push_back({Platform, {EmailID}});
  // Registering "Apple" with a, a, b gives one entry holding a and b, and HasSeveralPeople then
  // returns true.
  if (std::ranges::count(entry->PlatformValues, EmailID) == 0) entry->PlatformValues.push_back(EmailID);
}
