#include "game/liveops/framework/eventdata/ABTestingEventsPriortyManager.h"

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "game/core/store/SPrefs.h"

REGISTER(ABTestingEventsPriortyManager);

void EventPriorityRoot::Describe(Description<EventPriorityRoot>& type) {
  type.Field("Index", &EventPriorityRoot::Index)
      .Field("EventName", &EventPriorityRoot::EventName)
      .Field("Time", &EventPriorityRoot::Time)
      .Field("Priority", &EventPriorityRoot::Priority);
}

const ABTestingEventsPriortyManager::EventTimeAndPriority* ABTestingEventsPriortyManager::Find(
    std::string_view eventName) {
  if (!instance) return nullptr;
  const auto row = instance->AzureDataDict.find(eventName);
  return row == instance->AzureDataDict.end() ? nullptr : &row->second;
}

std::optional<int> ABTestingEventsPriortyManager::GetEventTime(std::string_view eventName) {
  const EventTimeAndPriority* const row = Find(eventName);
  return row ? std::optional(row->Time) : std::nullopt;
}

std::optional<int> ABTestingEventsPriortyManager::GetEventPriority(std::string_view eventName) {
  const EventTimeAndPriority* const row = Find(eventName);
  return row ? std::optional(row->Priority) : std::nullopt;
}

bool ABTestingEventsPriortyManager::HasLocalData() {
  if (!SPrefs::HasKey(kFileName)) return false;
  if (Json::Read<std::vector<EventPriorityRoot>>(SPrefs::GetString(kFileName))) return true;
  Log::Error("HasLocalData Error: ", Json::Error());
  SPrefs::DeleteKey(kFileName);
  return false;
}

void ABTestingEventsPriortyManager::OnCreated() {
  if (instance) return Remove();
  instance = this;
}

void ABTestingEventsPriortyManager::LoadEventData() {
  if (Isloaded) return;
  IsFaulted = false;
  Run(LoadEventDataIE(kFileName, {this, &ABTestingEventsPriortyManager::TakeFile}));
}

void ABTestingEventsPriortyManager::TakeFile(const std::optional<std::string>& text) {
  if (text && !text->empty()) {
    if (Apply(*text)) SPrefs::SetString(kFileName, *text);
    return;
  }
  if (text) Log::Warning(kFileName, " is empty");
  if (HasLocalData()) Apply(SPrefs::GetString(kFileName));
}

bool ABTestingEventsPriortyManager::Apply(std::string_view text) {
  const auto rows = Json::Read<std::vector<EventPriorityRoot>>(text);
  if (!rows) {
    Fail(kFileName, Json::Error());
    return false;
  }
  for (const EventPriorityRoot& row : *rows) {
    // Ignore a negative delay. The event would never appear.
    if (row.Time >= 0) AzureDataDict[row.EventName] = {row.Time, row.Priority};
  }
  Isloaded = true;
  return true;
}
