/*
 * Ties the JSON keys of each row type to its members. Sheet::Rows relies on these descriptions
 * when it fills a vector of rows. Types that call `Base` also take over the two reward keys of
 * RewardJsonModelWithOutRank, and Sheet::Reward can read their reward directly. Enum values stay
 * plain text here and are converted only when a downloader adds the row to its table.
 */
#include "game/liveops/eventdata/SheetRows.h"

#include "engine/objects/Description.h"

// These two keys apply to every row type that names this one as its base, so a change here affects
// all of those sheets.
void RewardJsonModelWithOutRank::Describe(Description<RewardJsonModelWithOutRank>& type) {
  type.Field("RewardType", &RewardJsonModelWithOutRank::RewardType)
      .Field("RewardAmount", &RewardJsonModelWithOutRank::RewardAmount);
}

void CommonRewardJsonModel::Describe(Description<CommonRewardJsonModel>& type) {
  type.Base<RewardJsonModelWithOutRank>().Field("Rank", &CommonRewardJsonModel::Rank);
}

void CommonRewardJsonModel_WithTarget::Describe(Description<CommonRewardJsonModel_WithTarget>& type) {
  type.Base<RewardJsonModelWithOutRank>()
      .Field("Rank", &CommonRewardJsonModel_WithTarget::Rank)
      .Field("Target", &CommonRewardJsonModel_WithTarget::Target);
}

// SeasonPassState is a string in the row. A wrong name passes this stage and throws later, in
// GetSeasonPassState.
void CookPassRewardDataJsonModel::Describe(Description<CookPassRewardDataJsonModel>& type) {
  type.Base<RewardJsonModelWithOutRank>()
      .Field("Index", &CookPassRewardDataJsonModel::Index)
      .Field("PassRewardTarget", &CookPassRewardDataJsonModel::PassRewardTarget)
      .Field("SeasonPassState", &CookPassRewardDataJsonModel::SeasonPassState);
}

// Rows with the same OfferIndex form one card, and only the first of them has its OfferType and
// BundleName converted.
void EndlessRewardJsonModel::Describe(Description<EndlessRewardJsonModel>& type) {
  type.Base<RewardJsonModelWithOutRank>()
      .Field("OfferIndex", &EndlessRewardJsonModel::OfferIndex)
      .Field("OfferType", &EndlessRewardJsonModel::OfferType)
      .Field("BundleName", &EndlessRewardJsonModel::BundleName);
}

void DishHarvestJsonModel::Describe(Description<DishHarvestJsonModel>& type) {
  type.Base<RewardJsonModelWithOutRank>()
      .Field("Index", &DishHarvestJsonModel::Index)
      .Field("RewardCellTarget", &DishHarvestJsonModel::RewardCellTarget)
      .Field("HarvestType", &DishHarvestJsonModel::HarvestType)
      .Field("collectable", &DishHarvestJsonModel::collectable);
}

// There is no `Base` here, because the reward keys of this sheet begin with a small letter. That
// is why PlayTimeDataDownloader passes the type and the amount to Sheet::Reward separately.
void PlayTimeJsonModel::Describe(Description<PlayTimeJsonModel>& type) {
  type.Field("index", &PlayTimeJsonModel::index)
      .Field("timeInMinutes", &PlayTimeJsonModel::timeInMinutes)
      .Field("showInMinutes", &PlayTimeJsonModel::showInMinutes)
      .Field("rewardAmount", &PlayTimeJsonModel::rewardAmount)
      .Field("rewardType", &PlayTimeJsonModel::rewardType);
}

// The rows are one level deeper than in other sheets: the text has the form [{"list": [row,
// row]}].
void PlayTimeJsonModelType::Describe(Description<PlayTimeJsonModelType>& type) {
  type.Field("list", &PlayTimeJsonModelType::list);
}

// The key "TtargetType" has its double t on purpose of matching the member, so keep both spellings
// the same.
void ChefFortuneRewardJsonModel::Describe(Description<ChefFortuneRewardJsonModel>& type) {
  type.Base<RewardJsonModelWithOutRank>()
      .Field("ChestNo", &ChefFortuneRewardJsonModel::ChestNo)
      .Field("TargetCapCount", &ChefFortuneRewardJsonModel::TargetCapCount)
      .Field("TtargetType", &ChefFortuneRewardJsonModel::TtargetType);
}

// This sheet writes "index" with a small letter, while the pass and harvest sheets use "Index".
void SpinnerEventRewardJsonModel::Describe(Description<SpinnerEventRewardJsonModel>& type) {
  type.Base<RewardJsonModelWithOutRank>()
      .Field("index", &SpinnerEventRewardJsonModel::index)
      .Field("Probability", &SpinnerEventRewardJsonModel::Probability);
}

void TeamQuestChestHolderJsonModel::Describe(Description<TeamQuestChestHolderJsonModel>& type) {
  type.Base<RewardJsonModelWithOutRank>().Field("GoalToReach", &TeamQuestChestHolderJsonModel::GoalToReach);
}

void SingleQuestJsonModel::Describe(Description<SingleQuestJsonModel>& type) {
  type.Base<RewardJsonModelWithOutRank>()
      .Field("QuestInfo", &SingleQuestJsonModel::QuestInfo)
      .Field("Star", &SingleQuestJsonModel::Star)
      .Field("TaskTarget", &SingleQuestJsonModel::TaskTarget)
      .Field("RequiredAmount", &SingleQuestJsonModel::RequiredAmount)
      .Field("totalNumberOfTasks", &SingleQuestJsonModel::totalNumberOfTasks);
}

void TeamQuestTargetName::Describe(Description<TeamQuestTargetName>& type) {
  type.Field("TaskTarget", &TeamQuestTargetName::TaskTarget);
}

// The member VIPType has the same name as the enum that VIPOfferDataDownloader::GetVIPType makes
// from it, but it is a string.
void VIPOfferRewardJsonModel::Describe(Description<VIPOfferRewardJsonModel>& type) {
  type.Base<RewardJsonModelWithOutRank>()
      .Field("offerType", &VIPOfferRewardJsonModel::offerType)
      .Field("offerLastDays", &VIPOfferRewardJsonModel::offerLastDays)
      .Field("VIPType", &VIPOfferRewardJsonModel::VIPType);
}

// The reward type has the key "rewardTypeKey" here, so this row can't use the shared base either.
// Its AddRow builds the reward from the two fields itself.
void HuntJsonModel::Describe(Description<HuntJsonModel>& type) {
  type.Field("dataIndex", &HuntJsonModel::dataIndex)
      .Field("targetAmount", &HuntJsonModel::targetAmount)
      .Field("huntType", &HuntJsonModel::huntType)
      .Field("rewardAmount", &HuntJsonModel::rewardAmount)
      .Field("rewardTypeKey", &HuntJsonModel::rewardTypeKey);
}
