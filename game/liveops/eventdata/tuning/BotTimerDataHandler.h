#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"

struct BotTimerData {
  static void Describe(Description<BotTimerData>& type);

  AllEvents EventName{};
  int minRange = 0;
  int maxRange = 0;
};

struct BotTimerDataContainer {
  static void Describe(Description<BotTimerDataContainer>& type);

  std::vector<BotTimerData> botTimerDatas;
};

// How long the bots of each event take between their steps.
class BotTimerDataHandler final : public Component {
 public:
  // The first one made; a later one destroys its object.
  static inline Ref<BotTimerDataHandler> Instance;
  static void Describe(Description<BotTimerDataHandler>& type);

  void OnCreated() override;

  const BotTimerData* GetTimerData(AllEvents myEvent) const;
  // From minRange to below maxRange; -1 for an event without a range.
  int GetRandomRange(AllEvents myEvent) const;
  void SetDataToJson();
  void _LoadDataFromStrig();

  ::BotTimerDataContainer BotTimerDataContainer;
  std::string JsonData;
};
