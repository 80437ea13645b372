#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"

// One event's authored rewards as a text that can be edited and pasted back. A text that does not parse throws.
class BaseRewardDataSO : public Component {
 public:
  static void Describe(Description<BaseRewardDataSO>& type);

  virtual void SetDataToJson() = 0;
  virtual void LoadDataFromStrig() = 0;

  AllEvents myEvent{};
  std::string JsonData;
};

// The texts of all events in one.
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
