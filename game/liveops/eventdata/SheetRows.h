#pragma once

#include <string>
#include <vector>

#include "game/liveops/eventdata/EventKinds.h"

template <class T>
class Description;

// The rows of the sheets as they are served and cached. The fields are the JSON keys, so none may be renamed.

// A reward line, with which most rows end.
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

// Steps count from 0, without gaps.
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

// The play-time sheet is a list of these, not of rows.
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

// The rows of one sheet, with the kind that its name gives.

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
  // Not set: `type` is read anew at each parse.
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
