#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"

// The built-in rewards of one event, which authors can edit as a text. SetDataToJson writes the rewards to `JsonData`,
// and LoadDataFromStrig reads them back. It throws an exception if the text is not valid.
class BaseRewardDataSO : public Component {
 public:
  static void Describe(Description<BaseRewardDataSO>& type);

  virtual void SetDataToJson() = 0;
  virtual void LoadDataFromStrig() = 0;

  AllEvents myEvent{};
  std::string JsonData;
};
