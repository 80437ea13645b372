#include "game/liveops/framework/bridge/MyHuntDatas.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

CHECK_CONTENT("collections/hunts/", MyHuntDatas);

void HuntData::Describe(Description<HuntData>& type) {
  type.Field("huntType", &HuntData::huntType).Field("targetAmount", &HuntData::targetAmount);
}

void MyHuntDatas::Describe(Description<MyHuntDatas>& type) {
  type.Field("weekIndex", &MyHuntDatas::weekIndex).Field("MyHuntData", &MyHuntDatas::MyHuntData);
}

int MyHuntDatas::TargetValue(DailyHuntEnum huntType) const {
  const auto hunt = std::ranges::find(MyHuntData, huntType, &HuntData::huntType);
  return hunt == MyHuntData.end() ? 0 : hunt->targetAmount;
}
