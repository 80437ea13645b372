/*
 * Gathers rewards in one list: AddRewards appends to what is there, duplicates included, until
 * GiveRewards empties it.
 */
#include "game/meta/mansion/episodes/MansionAfterCutsceneRewardGiver.h"

REGISTER(MansionAfterCutsceneRewardGiver);

void MansionAfterCutsceneRewardGiver::Describe(Description<MansionAfterCutsceneRewardGiver>& type) {
  type.Call("GiveRewards", &MansionAfterCutsceneRewardGiver::GiveRewards);
}

void MansionAfterCutsceneRewardGiver::AddRewards(const std::vector<ExchangeDataBase>& rewards) {
  _rewards.insert(_rewards.end(), rewards.begin(), rewards.end());
}

void MansionAfterCutsceneRewardGiver::DebugAddRewards() {
  // Does nothing until a component has been created.
  if (Instance) Instance->AddRewards({ExchangeDataBase(ExchangeTypeEnum::Score, 1, 500)});
}
