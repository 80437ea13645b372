#include "game/liveops/teamevents/TeamMemberRow.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/common/RankingList.h"
#include "game/liveops/common/RankingRow.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/TeamEventGroup.h"
#include "game/services/accounts/teams/CurrentTeam.h"

void TeamMemberRow::Describe(Description<TeamMemberRow>& type) {
  type.Field("RewardObject", &TeamMemberRow::RewardObject).Field("RewardCountText", &TeamMemberRow::RewardCountText);
}

void TeamMemberRow::ShowMembers(RankingList& list, const std::vector<TeamEventUser>& sorted, int least) {
  int firstWithoutReward = -1;
  for (int index = 0; index < int(sorted.size()); ++index) {
    const TeamEventUser& member = sorted[index];
    GameObject& row = list.Row(index);
    row.Get<RankingRow>()->Show(member.Record(), index, member.Gain(), member.UserID == TeamEventEntry::OwnId());
    row.Get<TeamMemberRow>()->SetReward(index, member.Gain());
    row.Get<TeamMemberRow>()->ShowTeam(TeamEventEntry::OwnTeamId());
    if (firstWithoutReward < 0 && member.Gain() < least) firstWithoutReward = index;
  }
  list.KeepRows(int(sorted.size()));
  list.SetNotGetingRewardStrip(firstWithoutReward);
}

void TeamMemberRow::SetNotGetingRewardStripAtIndex(RankingList& list, int index) {
  list.SetNotGetingRewardStrip(index == CurrentTeam::Team()->Member ? -1 : index);
}

void TeamMemberRow::SetReward(int index, int score) {
  const std::optional<ItemAmountPair> reward = RewardOf(index, score);
  RewardObject->Object().SetActive(reward.has_value());
  if (!reward) return;
  RewardObject->SetSprite(RewardableItemCollection::Standard()->GetItemImage(reward->itemType));
  RewardCountText->SetText(reward->AmountDisplayString());
}
