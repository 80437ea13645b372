#pragma once

#include <string>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/liveops/eventdata/EventKinds.h"
#include "game/liveops/framework/bridge/MyHuntDatas.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/shell/helpers/ItemAmountPair.h"

// What GetEventData hands to the events. Entries stand in the order of their first rows. The VIP passes' table is the
// shop's: VIPOfferData.h.

// Rewards by rank; for the daily reward, by day.

struct EventRewardClass {
  int Rank = 0;
  std::vector<ItemAmountPair> rewardList{};
};

struct CommonEventReward_GoogleSheet {
  std::vector<EventRewardClass> list;
};

// Steps with a target.

struct EventRewardClass_WithTarget {
  int Rank = 0;
  int Target = 0;
  std::vector<ItemAmountPair> rewardList{};
};

struct CommonEventReward_WithTarget_GoogleSheet {
  std::vector<EventRewardClass_WithTarget> list;
};

// One gift.

struct EventRewardClassWithOutRank {
  std::vector<ItemAmountPair> rewardList;
};

// Passes.

struct CookPassRewardData {
  SeasonPassState seasonPassState{};
  SeasonPassRewardType seasonPassRewardType{};
  std::vector<ItemAmountPair> reward{};
};

struct CookPassRewardTargetData {
  int PassRewardId = 0;
  int PassRewardTarget = 0;
  // One for each track.
  std::vector<CookPassRewardData> SeasonPassRewardDatas{};
};

struct CookPassType {
  SidePanels type{};
  std::vector<CookPassRewardTargetData> TargetList;
};

struct CookPass_GoogleSheet {
  std::vector<CookPassType> _PassList;
};

// The endless treasure, whose table is a plain list of chains.

struct SaleOfferDataByIndexClass {
  int offerIndex = 0;
  SaleOfferCardType offerType = SaleOfferCardType::free;
  SaleOfferInAppBundleName bundleName = SaleOfferInAppBundleName::NoBundle;
  std::vector<ItemAmountPair> giveRewards{};
};

struct EndlessABTestingTypeClass {
  SidePanels EndlessType{};
  std::vector<SaleOfferDataByIndexClass> list;
};

// Harvests.

struct DishHarvestSheetData {
  int Index = 0;
  int RewardCellTarget = 0;
  MyHarvestType HarvestType{};
  std::vector<ItemAmountPair> rewardList{};
};

struct DishHarvestType {
  SidePanels type{};
  std::vector<DishHarvestSheetData> TargetList;
};

struct DishHarvestGoogleSheet {
  std::vector<DishHarvestType> list;
};

// Play time.

struct PlayTimeSheetData {
  // Not taken from the sheet.
  int index = 0;
  int timeInMinutes = 0;
  int showInMinutes = 0;
  std::vector<ItemAmountPair> rewardData{};
};

struct PlayTimeGoogleSheet {
  std::vector<PlayTimeSheetData> list;
};

// The fortune.

struct ChestHolder {
  int ChestNo = 0;
  int TargetCapCount = 0;
  // Not taken from the sheet.
  DropItemType targetType = DropItemType::None;
  std::vector<ItemAmountPair> list{};
};

struct ChefFortuneType {
  SidePanels type{};
  std::vector<ChestHolder> list;
};

struct ChefFortuneEvent_GoogleSheet {
  std::vector<ChefFortuneType> list;
};

// Wheels.

struct RewardPercentagePair {
  static void Describe(Description<RewardPercentagePair>& type);

  ItemAmountPair reward;
  int rewardPercentage = 0;
};

struct SpinWeelTypeClass {
  ZUR_Spinner SpinnerType{};
  std::vector<RewardPercentagePair> list;
};

struct SpinnerEvent_GoogleSheet {
  std::vector<SpinWeelTypeClass> list;
};

// The team quest.

struct TeamQuestChestHolder {
  int GoalToReach = 0;
  std::vector<ItemAmountPair> RewardOfChest{};
};

struct TaskSingleQuestGoalData {
  static void Describe(Description<TaskSingleQuestGoalData>& type);

  EventGoalTarget taskTarget{};
  int requiredAmount = 0;
};

struct TeamQuestSignleQuestData {
  std::string QuestInfo;
  int Star = 0;
  ItemAmountPair reward;
  TaskSingleQuestGoalData goal;
  int totalNumberOfTasks = 0;
};

struct TeamQuestGoogleSheet {
  std::vector<TeamQuestChestHolder> ChestDataList;
  std::vector<ItemAmountPair> FirstRankRewardsList;
  std::vector<TeamQuestSignleQuestData> TeamQuestSignleQuestDataList;
  std::vector<EventGoalTarget> QuestGoalList;
};

// The weekly hunt.

struct HuntSheetData {
  DailyHuntEnum huntType{};
  int dataIndex = 0;
  // Not taken from the sheet; the week is that of the list that holds this hunt.
  int weekIndex = 0;
  int targetAmount = 0;
  std::vector<HuntRewardData> RewardData{};
};

struct HuntDataListType {
  int weekIndex = 0;
  std::vector<HuntSheetData> dataList;
};

struct HuntGoogleSheet {
  std::vector<HuntDataListType> list;
};
