/*
 * Keeps a number range for each event and draws random numbers from it. GetRandomRange depends on
 * GetTimerData, which logs an error and returns null for an event that has no entry. The ranges
 * can be written to `JsonData` and read back from it.
 */
#include "game/liveops/eventdata/tuning/BotTimerDataHandler.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Random.h"
#include "game/liveops/eventdata/SheetReading.h"

REGISTER(BotTimerDataHandler);

void BotTimerData::Describe(Description<BotTimerData>& type) {
  using Self = BotTimerData;
  type.Field("EventName", &Self::EventName).Field("minRange", &Self::minRange).Field("maxRange", &Self::maxRange);
}

void BotTimerDataContainer::Describe(Description<BotTimerDataContainer>& type) {
  type.Field("botTimerDatas", &BotTimerDataContainer::botTimerDatas);
}

void BotTimerDataHandler::Describe(Description<BotTimerDataHandler>& type) {
  using Self = BotTimerDataHandler;
  type.Field("BotTimerDataContainer", &Self::BotTimerDataContainer)
      .Field("JsonData", &Self::JsonData)
      .Call("SetDataToJson", &Self::SetDataToJson)
      .Call("_LoadDataFromStrig", &Self::_LoadDataFromStrig);
}

void BotTimerDataHandler::OnCreated() {
  // The return leaves `Instance` on the first handler, so a duplicate does not take its place.
  if (Instance) return Object().Destroy();
  Instance = this;
}

const BotTimerData* BotTimerDataHandler::GetTimerData(AllEvents myEvent) const {
  const auto& ranges = BotTimerDataContainer.botTimerDatas;
  const auto found = std::ranges::find(ranges, myEvent, &BotTimerData::EventName);
  // This points into the vector, so don't keep it across a change of the list. If an event is
  // listed twice, the first entry counts.
  if (found != ranges.end()) return &*found;
  Log::Error("EventName \"", EnumName(myEvent), "\" is Not Avalible in BotTimerDataContainer");
  return nullptr;
}

int BotTimerDataHandler::GetRandomRange(AllEvents myEvent) const {
  const BotTimerData* const range = GetTimerData(myEvent);
  return range ? Random::Range(range->minRange, range->maxRange) : -1;
}

void BotTimerDataHandler::SetDataToJson() { JsonData = Json::Write(BotTimerDataContainer); }

void BotTimerDataHandler::_LoadDataFromStrig() { Sheet::ReadInto(BotTimerDataContainer, JsonData); }
