/*
 * Converts the car race prizes to a text and back. An edited text is first parsed into
 * `newCarRaceRewardData`, and then the reward lists are copied from there into the shared
 * `CarRaceRewardData`.
 */
#include "game/liveops/eventdata/tuning/CarRaceEventRewardDataSO.h"

#include "engine/files/Assets.h"
#include "engine/objects/Strings.h"
#include "game/liveops/eventdata/SheetReading.h"

REGISTER(CarRaceEventRewardDataSO);

void CarRaceRankData::Describe(Description<CarRaceRankData>& type) {
  using Self = CarRaceRankData;
  type.Field("Rank", &Self::Rank)
      .Field("RankSprite", &Self::RankSprite)
      .Field("TrophySprite", &Self::TrophySprite)
      .Field("RewardsList", &Self::RewardsList);
}

void CarRaceRewardData::Describe(Description<CarRaceRewardData>& type) {
  type.Field("CarRaceRankDataList", &CarRaceRewardData::CarRaceRankDataList);
}

void CarRaceEventRewardDataSO::Describe(Description<CarRaceEventRewardDataSO>& type) {
  type.Base<BaseRewardDataSO>().Field("CarRaceRewardData", &CarRaceEventRewardDataSO::CarRaceRewardData);
}

void CarRaceEventRewardDataSO::SetDataToJson() { JsonData = Json::Write(*CarRaceRewardData); }

void CarRaceEventRewardDataSO::LoadDataFromStrig() {
  newCarRaceRewardData = {};
  const std::string_view text = Strings::Trim(JsonData);
  // An empty text or "null" changes no prizes.
  if (text.empty() || text == "null") return;
  Sheet::ReadInto(newCarRaceRewardData, text);
  const auto& edited = newCarRaceRewardData.CarRaceRankDataList;
  auto& places = CarRaceRewardData->CarRaceRankDataList;
  // Places are matched by position and not by `Rank`. With three edited places and five known
  // ones, the first three change and the last two keep their rewards.
  for (size_t i = 0; i < std::min(edited.size(), places.size()); ++i) places[i].RewardsList = edited[i].RewardsList;
}
