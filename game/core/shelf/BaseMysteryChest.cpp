/*
 * Describes the fields of chests and rewards by name, and answers questions about a loaded chest.
 * The reward lists are copies: GetAllRewards takes out the big reward, and the required and
 * unrequired lists are filtered from that result, so together they make up the whole of it.
 * IsActive goes by the enter time but GetRemainingTime by the server time, so the two needn't
 * agree.
 */
#include "game/core/shelf/BaseMysteryChest.h"

#include "engine/objects/Description.h"
#include "game/core/time/Timestamp.h"

namespace {

// Takes the list by value, so erasing here leaves the chest's own rewards alone.
BaseMysteryChest::Rewards OnlyRequired(BaseMysteryChest::Rewards rewards, bool required) {
  std::erase_if(rewards, [=](const auto& reward) { return reward.RequiredForBigReward != required; });
  return rewards;
}

}  // namespace

// The leading `::` is needed because this struct has a member called Description, which hides the
// template of that name.
void MysteryChestRewardData::Describe(::Description<MysteryChestRewardData>& type) {
  type.Field("RewardId", &MysteryChestRewardData::RewardId)
      .Field("RewardData", &MysteryChestRewardData::RewardData)
      .Field("Order", &MysteryChestRewardData::Order)
      .Field("Probability", &MysteryChestRewardData::Probability)
      .Field("Tag", &MysteryChestRewardData::Tag)
      .Field("Description", &MysteryChestRewardData::Description)
      .Field("RequiredForBigReward", &MysteryChestRewardData::RequiredForBigReward)
      .Field("UniqueReward", &MysteryChestRewardData::UniqueReward);
}

void BaseMysteryChest::Describe(Description<BaseMysteryChest>& type) {
  // MysteryChestCollectionSO finds XML elements and attributes by these names, so a renamed field
  // no longer matches existing data.
  type.Field("Id", &BaseMysteryChest::Id)
      .Field("Type", &BaseMysteryChest::Type)
      .Field("ChestName", &BaseMysteryChest::ChestName)
      .Field("FeaturedSprite", &BaseMysteryChest::FeaturedSprite)
      .Field("FeaturedDescription", &BaseMysteryChest::FeaturedDescription)
      .Field("BigRewardId", &BaseMysteryChest::BigRewardId)
      .Field("MysteryChestRewards", &BaseMysteryChest::MysteryChestRewards)
      .Field("InitialChestCount", &BaseMysteryChest::InitialChestCount)
      .Field("FreeChestInterval", &BaseMysteryChest::FreeChestInterval)
      .Field("OpenWithCashAmount", &BaseMysteryChest::OpenWithCashAmount)
      .Field("OpenWithKeyType", &BaseMysteryChest::OpenWithKeyType)
      .Field("OpenWithKeySubType", &BaseMysteryChest::OpenWithKeySubType)
      .Field("OpenWithKeyAmount", &BaseMysteryChest::OpenWithKeyAmount)
      .Field("KeyDropRate", &BaseMysteryChest::KeyDropRate)
      .Field("PoolMultiplier", &BaseMysteryChest::PoolMultiplier)
      .Field("StartDate", &BaseMysteryChest::StartDate)
      .Field("EndDate", &BaseMysteryChest::EndDate);
}

// The pointer leads into MysteryChestRewards, so it is valid only until that list changes or the
// chest is gone.
const MysteryChestRewardData* BaseMysteryChest::GetReward(int id) const {
  const auto found = std::ranges::find(MysteryChestRewards, id, &MysteryChestRewardData::RewardId);
  return found == MysteryChestRewards.end() ? nullptr : &*found;
}

BaseMysteryChest::Rewards BaseMysteryChest::GetAllRewards() const {
  Rewards rewards = MysteryChestRewards;
  // Erases every reward with this id, though GetBigReward returns just the first. With BigRewardId
  // 7 and the ids 3, 7 and 7, only 3 is left.
  std::erase_if(rewards, [this](const auto& reward) { return reward.RewardId == BigRewardId; });
  return rewards;
}

BaseMysteryChest::Rewards BaseMysteryChest::GetRequiredRewards() const { return OnlyRequired(GetAllRewards(), true); }
BaseMysteryChest::Rewards BaseMysteryChest::GetUnrequiredRewards() const {
  return OnlyRequired(GetAllRewards(), false);
}

bool BaseMysteryChest::IsActive() const {
  const int64_t reference = Timestamp::GetEnterTimeInSeconds();
  // With the dates 100 and 200, the times 100 to 199 pass and 200 doesn't. If both dates keep
  // their default of 0, no time passes.
  return reference >= StartDate && reference < EndDate;
}

int64_t BaseMysteryChest::GetRemainingTime() const { return EndDate - Timestamp::GetServerTimeInSeconds(); }
