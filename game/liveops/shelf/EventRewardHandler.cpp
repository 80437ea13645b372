#include "game/liveops/shelf/EventRewardHandler.h"

#include "game/liveops/eventdata/SheetReading.h"

REGISTER(EventRewardHandler);

void EventRewardHandler::Describe(Description<EventRewardHandler>& type) {
  using Self = EventRewardHandler;
  type.Field("RewardDataSOs", &Self::RewardDataSOs)
      .Field("JsonData", &Self::JsonData)
      .Call("SetDataToJson", &Self::SetDataToJson)
      .Call("LoadDataFromStrig", &Self::LoadDataFromStrig);
}

void EventRewardHandler::FillData() {
  EventDataPair.clear();
  for (const Ref<BaseRewardDataSO>& holder : RewardDataSOs) {
    holder->SetDataToJson();
    EventDataPair.emplace(holder->myEvent, holder->JsonData);
  }
}

void EventRewardHandler::SetDataToJson() {
  FillData();
  JsonData = Json::Write(EventDataPair);
}

void EventRewardHandler::LoadDataFromStrig() {
  Sheet::ReadInto(EventDataPair, JsonData);
  for (const Ref<BaseRewardDataSO>& holder : RewardDataSOs) {
    const auto text = EventDataPair.find(holder->myEvent);
    if (text == EventDataPair.end()) continue;
    holder->JsonData = text->second;
    holder->LoadDataFromStrig();
  }
}
