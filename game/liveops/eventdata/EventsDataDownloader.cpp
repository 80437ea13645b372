/*
 * Brings an event's sheets from the downloaded file, or else from the local cache, to the derived
 * class that parses them. OnStart subscribes the parser and starts one routine for each sheet.
 * Each routine waits for the file, saves the sheet's text and raises `onFetchComplete`, which
 * leads to FetchData. An exception there makes the whole table unusable.
 */
#include "game/liveops/eventdata/EventsDataDownloader.h"

#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/eventdata/SheetReading.h"
#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"

void OtherEventsClass::Describe(Description<OtherEventsClass>& type) {
  type.Field("UnlockedAt", &OtherEventsClass::UnlockedAt)
      .Field("EventName", &OtherEventsClass::EventName)
      .Field("SheetList", &OtherEventsClass::SheetList);
}

void EventsDataDownloader::Describe(Description<EventsDataDownloader>& type) {
  type.Field("_EventSO", &EventsDataDownloader::_EventSO)
      .Field("WantOtherEvent", &EventsDataDownloader::WantOtherEvent)
      .Field("_OtherEventSO", &EventsDataDownloader::_OtherEventSO);
}

// The sheet "CookPass_Coin" is stored under "AzureUploadEventPrefix_CookPass_Coin".
std::string EventsDataDownloader::GetLocalFileName(std::string_view fileName) { return Concat(SavePrefix, fileName); }

void EventsDataDownloader::SaveData(std::string_view fileName, std::string_view data) {
  SPrefs::SetString(GetLocalFileName(fileName), data);
}

bool EventsDataDownloader::HasLocalData(std::string_view fileName) {
  return SPrefs::HasKey(GetLocalFileName(fileName));
}

std::string EventsDataDownloader::GetLocalData(std::string_view fileName) {
  return SPrefs::GetString(GetLocalFileName(fileName));
}

RewardableItemEnum EventsDataDownloader::GetRewardType(std::string_view text) {
  return Sheet::Named<RewardableItemEnum>(text);
}

SidePanels EventsDataDownloader::GetSidePanels(std::string_view text) { return Sheet::Named<SidePanels>(text); }

void EventsDataDownloader::OnStart() {
  // Subscribe before loading, or a sheet that arrives at once would find no listener.
  onFetchComplete.Add(this, &EventsDataDownloader::TryFetchData);
  FetchedDataList.clear();
  if (IsWanted()) LoadData();
}

// `WantOtherEvent` decides which of the two descriptions counts. Without that description, nothing
// is loaded.
bool EventsDataDownloader::IsWanted() const {
  if (WantOtherEvent) return _OtherEventSO && SPrefs::GetInt(DBKeys::Level) >= _OtherEventSO->UnlockedAt;
  return _EventSO && _EventSO->IsUnlockedAndActive();
}

void EventsDataDownloader::LoadData() {
  // Without internet, the cached sheets aren't read either, so the table stays empty and the event
  // uses its built-in one.
  if (InternetChecker::IsInternetOff() || (!_EventSO && !_OtherEventSO)) return;
  for (const SheetDataSo& sheet : _EventSO ? _EventSO->FileName : _OtherEventSO->SheetList) {
    // The name must match the key in the file exactly, so line breaks at its end are cut off:
    // "CookPass_Coin\n" becomes "CookPass_Coin".
    std::string name = sheet.associatedWorksheet;
    while (name.ends_with('\n')) name.pop_back();
    // The record must exist before the routine runs, because MarkParsed looks it up by this name.
    FetchedDataList.push_back({.FileName = name});
    Run(LoadEventData(name));
  }
}

// Takes the name by value, because the routine outlives the loop in LoadData that made the string.
// If neither the file nor the cache has the sheet, no event is raised.
Routine EventsDataDownloader::LoadEventData(std::string fileName) {
  co_await Until([] { return ABTestingEventsManager::instance && ABTestingEventsManager::instance->Isloaded; });
  const Json::Node* const sheet = ABTestingEventsManager::instance->GetSheetJsonData(fileName);
  if (sheet && !sheet->IsNull()) {
    Raise_OnFetchComplete(fileName, sheet->ToText());
  } else if (HasLocalData(fileName)) {
    Raise_OnFetchComplete(fileName, GetLocalData(fileName));
  }
}

void EventsDataDownloader::Raise_OnFetchComplete(const std::string& fileName, const std::string& jsonData) {
  // A sheet that came from the cache is written back unchanged.
  SaveData(fileName, jsonData);
  onFetchComplete.Raise(fileName, jsonData);
}

// Catches the exception that a broken sheet causes. Otherwise `onFetchComplete` would report a fault in the game,
// although the mistake is in the server's file.
void EventsDataDownloader::TryFetchData(const std::string& fileName, const std::string& jsonData) {
  try {
    FetchData(fileName, jsonData);
  } catch (const std::exception& error) {
    // One broken sheet is enough: the flag stays set, even if other sheets are read well
    // afterwards.
    hasBrokenSheet = true;
    Log::Error("Fetch EventData Error[", fileName, "]: ", error.what());
  }
}

// Ignores a name that was never asked for.
void EventsDataDownloader::MarkParsed(std::string_view fileName) {
  const auto record = std::ranges::find(FetchedDataList, fileName, &ABTestingData::FileName);
  if (record != FetchedDataList.end()) record->IsParseCompleted = true;
}
