#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"

REGISTER(ABTestingEventsManager);

void AzureEventClass::Describe(Description<AzureEventClass>& type) {
  type.Field("SheetName", &AzureEventClass::SheetName).Field("Data", &AzureEventClass::Data);
}

void ABTestingEventsManager::OnCreated() {
  if (instance) return Remove();
  instance = this;
}

void ABTestingEventsManager::OnStart() {
  EventDataLookup::OnStart();
  LoadEventData();
}

void ABTestingEventsManager::LoadEventData() {
  azureEvents.clear();
  Isloaded = IsFaulted = false;
  Run(LoadEventDataIE(kFileName, {this, &ABTestingEventsManager::TakeFile}));
}

void ABTestingEventsManager::TakeFile(const std::optional<std::string>& text) {
  IsFaulted = !text;
  if (!text) return;
  if (Strings::Trim(*text).empty()) {
    Log::Warning(kFileName, " is empty");
  } else if (!Json::ReadInto(azureEvents, *text)) {
    azureEvents.clear();
    return Fail(kFileName, Json::Error());
  }
  Isloaded = true;
}

const Json::Raw* ABTestingEventsManager::GetSheetJsonData(std::string_view sheetName) const {
  const auto sheet = std::ranges::find(azureEvents, sheetName, &AzureEventClass::SheetName);
  return sheet == azureEvents.end() ? nullptr : &sheet->Data;
}
