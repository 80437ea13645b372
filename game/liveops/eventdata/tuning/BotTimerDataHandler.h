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

// Holds a range for each event, from which the pace of its simulated rivals can be drawn. The events of this game don't
// use it: see BotHandler.
class BotTimerDataHandler final : public Component {
 public:
  // The first one that was created. Any later one destroys its own game object.
  static inline Ref<BotTimerDataHandler> Instance;
  static void Describe(Description<BotTimerDataHandler>& type);

  void OnCreated() override;

  const BotTimerData* GetTimerData(AllEvents myEvent) const;
  // Returns a random number from `minRange` to `maxRange` - 1, or -1 if the event has no range.
  int GetRandomRange(AllEvents myEvent) const;
  void SetDataToJson();
  void _LoadDataFromStrig();

  ::BotTimerDataContainer BotTimerDataContainer;
  std::string JsonData;
};
