#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/liveops/eventdata/tuning/BaseRewardDataSO.h"

// Joins the editable reward tables of several events in one JSON text, and reads them back from it.
class EventRewardHandler final : public Component {
 public:
  static void Describe(Description<EventRewardHandler>& type);

  void FillData();
  void SetDataToJson();
  void LoadDataFromStrig();

  // At most one for each event.
  std::vector<Ref<BaseRewardDataSO>> RewardDataSOs;
  std::map<AllEvents, std::string> EventDataPair;
  std::string JsonData;
};
