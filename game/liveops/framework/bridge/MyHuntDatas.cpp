/*
 * Answers what a hunt's target and rewards are, taking them from the served sheet where it has the
 * hunt and from the built-in data otherwise. The Describe methods tie the built-in data to its
 * field names. Both lookups search the built-in hunts first and ask the sheet only after a match,
 * so a hunt that only the sheet has is never used.
 */
#include "game/liveops/framework/bridge/MyHuntDatas.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"

CHECK_CONTENT("collections/hunts/", MyHuntDatas);

namespace {

// Gives nullptr if there is no sheet, no entry for the week or no hunt of this kind in it, and
// callers take each case as "use the built-in value". The result points into the sheet's own list,
// so it must not be kept.
const HuntSheetData* ServedHunt(int weekIndex, DailyHuntEnum huntType) {
  const auto* const sheet = ABTestingEventsHelper::GetEventData<HuntGoogleSheet>(EventCalenderName::WeeklyHunt);
  if (!sheet) return nullptr;
  const auto week = std::ranges::find(sheet->list, weekIndex, &HuntDataListType::weekIndex);
  if (week == sheet->list.end()) return nullptr;
  const auto hunt = std::ranges::find(week->dataList, huntType, &HuntSheetData::huntType);
  return hunt == week->dataList.end() ? nullptr : &*hunt;
}

}  // namespace

void HuntRewardData::Describe(Description<HuntRewardData>& type) {
  type.Field("RewardKey", &HuntRewardData::RewardKey).Field("RewardAmount", &HuntRewardData::RewardAmount);
}

void HuntData::Describe(Description<HuntData>& type) {
  type.Field("huntType", &HuntData::huntType)
      .Field("targetAmount", &HuntData::targetAmount)
      .Field("RewardData", &HuntData::RewardData)
      .Field("HuntName", &HuntData::HuntName)
      .Field("HuntHintText", &HuntData::HuntHintText)
      .Field("iconSprite", &HuntData::iconSprite)
      .Field("PanelHuntSprite", &HuntData::PanelHuntSprite)
      .Field("TargetHuntSprite", &HuntData::TargetHuntSprite)
      .Field("hintObject", &HuntData::hintObject);
}

void MyHuntDatas::Describe(Description<MyHuntDatas>& type) {
  type.Field("weekIndex", &MyHuntDatas::weekIndex).Field("MyHuntData", &MyHuntDatas::MyHuntData);
}

int MyHuntDatas::TargetValue(DailyHuntEnum huntType) const {
  const auto hunt = std::ranges::find(MyHuntData, huntType, &HuntData::huntType);
  // The array always has seven entries, so front() exists even if no hunt was filled in. This way
  // out skips the sheet.
  if (hunt == MyHuntData.end()) return MyHuntData.front().targetAmount;
  const HuntSheetData* const served = ServedHunt(weekIndex, huntType);
  // With a built-in target of 20 and a served one of 30, this returns 30.
  return served ? served->targetAmount : hunt->targetAmount;
}

const std::vector<HuntRewardData>& MyHuntDatas::_RewardData(DailyHuntEnum huntType) const {
  const auto hunt = std::ranges::find(MyHuntData, huntType, &HuntData::huntType);
  if (hunt == MyHuntData.end()) return MyHuntData.front().RewardData;
  const HuntSheetData* const served = ServedHunt(weekIndex, huntType);
  // The caller gets a reference, not a copy. Built-in rewards live inside this object, so the
  // reference must not outlast it.
  return served ? served->RewardData : hunt->RewardData;
}
