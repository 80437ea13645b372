#pragma once

#include <string>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/liveops/eventdata/EventKinds.h"
#include "game/liveops/framework/bridge/MyHuntDatas.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/shell/helpers/ItemAmountPair.h"

// The tables that GetEventData returns. Several rows of a sheet can make one entry, for example a rank with two
// rewards. The entries are in the order of their first rows. The table of the VIP passes is in VIPOfferData.h.

// For the contests: rewards by rank. The daily rewards use this table too, with one entry for each day.

struct EventRewardClass {
  int Rank = 0;
  std::vector<ItemAmountPair> rewardList{};
};

struct CommonEventReward_GoogleSheet {
  std::vector<EventRewardClass> list;
};

// For the team treasure: rewards for reaching a target.

struct EventRewardClass_WithTarget {
  int Rank = 0;
  int Target = 0;
  std::vector<ItemAmountPair> rewardList{};
};

struct CommonEventReward_WithTarget_GoogleSheet {
  std::vector<EventRewardClass_WithTarget> list;
};

// For the gift that players get after an update of the game.

struct EventRewardClassWithOutRank {
  std::vector<ItemAmountPair> rewardList;
};

// For the season passes.

struct CookPassRewardData {
  SeasonPassState seasonPassState{};
  SeasonPassRewardType seasonPassRewardType{};
  std::vector<ItemAmountPair> reward{};
};

struct CookPassRewardTargetData {
  int PassRewardId = 0;
  int PassRewardTarget = 0;
  // One for the free track and one for the bought track.
  std::vector<CookPassRewardData> SeasonPassRewardDatas{};
};

struct CookPassType {
  SidePanels type{};
  std::vector<CookPassRewardTargetData> TargetList;
};

struct CookPass_GoogleSheet {
  std::vector<CookPassType> _PassList;
};

// For the endless treasure. Its table is a std::vector<EndlessABTestingTypeClass>.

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

// For the harvests.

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

// For the rewards for play time.

struct PlayTimeSheetData {
  // Always 0. The sheet's index is not read.
  int index = 0;
  int timeInMinutes = 0;
  int showInMinutes = 0;
  std::vector<ItemAmountPair> rewardData{};
};

struct PlayTimeGoogleSheet {
  std::vector<PlayTimeSheetData> list;
};

// For Henry's fortune.

struct ChestHolder {
  int ChestNo = 0;
  int TargetCapCount = 0;
  // Always None. The sheet's target is not read.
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

// For the wheels.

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

// For the team quest.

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

// For the weekly hunt.

struct HuntSheetData {
  DailyHuntEnum huntType{};
  int dataIndex = 0;
  // Always 0. The week is in the HuntDataListType that contains this hunt.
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
