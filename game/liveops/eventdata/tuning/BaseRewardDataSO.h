#pragma once

#include <string>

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
