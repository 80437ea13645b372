#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class RankingList;
class Text;
struct TeamEventUser;

// The base of a member's row in a team event (teamevents/member-row): beside its RankingRow, the prize of his place.
// Fields: RewardObject, RewardCountText.
class TeamMemberRow : public Component {
 public:
  static void Describe(Description<TeamMemberRow>& type);
  // A row for each member of his team, and the strip above the first who has fewer points than `least`.
  static void ShowMembers(RankingList& list, const std::vector<TeamEventUser>& sorted, int least);
  // Above that row; hidden when the index is the size of the player's team.
  static void SetNotGetingRewardStripAtIndex(RankingList& list, int index);

 protected:
  // `index` counts from 0.
  virtual std::optional<ItemAmountPair> RewardOf(int index, int score) const = 0;
  virtual void ShowTeam(const std::string& /*teamId*/) {}

 private:
  void SetReward(int index, int score);

  Ref<Image> RewardObject;
  Ref<Text> RewardCountText;
};
