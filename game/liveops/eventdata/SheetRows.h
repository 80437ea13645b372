#pragma once

#include <string>
#include <vector>

#include "game/liveops/eventdata/EventKinds.h"

template <class T>
class Description;

// The rows of the sheets, as the server sends them and the device caches them. The fields have the names of the JSON
// keys, so don't rename them.

// One reward. The structs of most rows are derived from this one.
struct RewardJsonModelWithOutRank {
  static void Describe(Description<RewardJsonModelWithOutRank>& type);

  std::string RewardType;
  int RewardAmount = 0;
};

struct CommonRewardJsonModel : RewardJsonModelWithOutRank {
  static void Describe(Description<CommonRewardJsonModel>& type);

  int Rank = 0;
};

struct CommonRewardJsonModel_WithTarget : RewardJsonModelWithOutRank {
  static void Describe(Description<CommonRewardJsonModel_WithTarget>& type);

  int Rank = 0;
  int Target = 0;
};

// One reward of a pass. `Index` is the step, from 0. The sheet must have the steps in their order and leave none out.
struct CookPassRewardDataJsonModel : RewardJsonModelWithOutRank {
  static void Describe(Description<CookPassRewardDataJsonModel>& type);

  int Index = 0;
  int PassRewardTarget = 0;
  std::string SeasonPassState;
};

struct EndlessRewardJsonModel : RewardJsonModelWithOutRank {
  static void Describe(Description<EndlessRewardJsonModel>& type);

  int OfferIndex = 0;
  std::string OfferType;
  std::string BundleName;
};

struct DishHarvestJsonModel : RewardJsonModelWithOutRank {
  static void Describe(Description<DishHarvestJsonModel>& type);

  int Index = 0;
  int RewardCellTarget = 0;
  std::string HarvestType;
  bool collectable = false;
};

struct PlayTimeJsonModel {
  static void Describe(Description<PlayTimeJsonModel>& type);

  int index = 0;
  int timeInMinutes = 0;
  int showInMinutes = 0;
  int rewardAmount = 0;
  std::string rewardType;
};

// The sheet for play time is a list of these objects, and each of them contains rows.
struct PlayTimeJsonModelType {
  static void Describe(Description<PlayTimeJsonModelType>& type);

  std::vector<PlayTimeJsonModel> list;
};

struct ChefFortuneRewardJsonModel : RewardJsonModelWithOutRank {
  static void Describe(Description<ChefFortuneRewardJsonModel>& type);

  int ChestNo = 0;
  int TargetCapCount = 0;
  std::string TtargetType;
};

struct SpinnerEventRewardJsonModel : RewardJsonModelWithOutRank {
  static void Describe(Description<SpinnerEventRewardJsonModel>& type);

  int index = 0;
  int Probability = 0;
};

struct TeamQuestChestHolderJsonModel : RewardJsonModelWithOutRank {
  static void Describe(Description<TeamQuestChestHolderJsonModel>& type);

  int GoalToReach = 0;
};

struct SingleQuestJsonModel : RewardJsonModelWithOutRank {
  static void Describe(Description<SingleQuestJsonModel>& type);

  std::string QuestInfo;
  int Star = 0;
  std::string TaskTarget;
  int RequiredAmount = 0;
  int totalNumberOfTasks = 0;
};

struct TeamQuestTargetName {
  static void Describe(Description<TeamQuestTargetName>& type);

  std::string TaskTarget;
};

struct VIPOfferRewardJsonModel : RewardJsonModelWithOutRank {
  static void Describe(Description<VIPOfferRewardJsonModel>& type);

  std::string offerType;
  int offerLastDays = 0;
  std::string VIPType;
};

struct HuntJsonModel {
  static void Describe(Description<HuntJsonModel>& type);

  int dataIndex = 0;
  int targetAmount = 0;
  std::string huntType;
  int rewardAmount = 0;
  std::string rewardTypeKey;
};

using FirstRankJsonModel = RewardJsonModelWithOutRank;

// The structs below hold all rows of one sheet, and the kind that the sheet's name says. Example: "CookPass_Coin" is of
// the kind Coin.

struct CookPassTypeJsonModel {
  SidePanels type{};
  std::vector<CookPassRewardDataJsonModel> TargetList;
};

struct EndlessTypeJsonModel {
  SidePanels EndlessType{};
  std::vector<EndlessRewardJsonModel> list;
};

struct DishHarvestTypeJsonModel {
  SidePanels type{};
  std::vector<DishHarvestJsonModel> list;
};

struct ChefForturneJsonModel {
  std::string type;
  // Never set. The kind is read from `type` each time.
  SidePanels panelType{};
  std::vector<ChefFortuneRewardJsonModel> rewardList;
};

struct SpinnerEventJsonModelType {
  ZUR_Spinner SpinnerType{};
  std::vector<SpinnerEventRewardJsonModel> list;
};

struct HuntJsonModelType {
  int weekIndex = 0;
  std::vector<HuntJsonModel> dataList;
};

struct TeamQuestJsonModelRoot {
  std::vector<TeamQuestChestHolderJsonModel> ChestDataList;
  std::vector<FirstRankJsonModel> FirstRankRewardsList;
  std::vector<SingleQuestJsonModel> TeamQuestSignleQuestDataList;
  std::vector<TeamQuestTargetName> QuestGoalList;
};
