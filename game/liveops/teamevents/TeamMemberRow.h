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

// The base class for a member's row in a team event's ranking (template teamevents/member-row). It shows the prize for
// the member's place. The RankingRow beside it shows all the rest.
class TeamMemberRow : public Component {
 public:
  static void Describe(Description<TeamMemberRow>& type);
  // Fills `list` with the members. A strip says how many points a prize needs. It comes above the first member with
  // fewer than `least` points.
  static void ShowMembers(RankingList& list, const std::vector<TeamEventUser>& sorted, int least);
  // Moves the strip of ShowMembers above the row `index`. Hides it if `index` is the number of the team's members.
  static void SetNotGetingRewardStripAtIndex(RankingList& list, int index);

 protected:
  // Returns the prize for a member's place, or nothing. `index` is the place, counted from 0.
  virtual std::optional<ItemAmountPair> RewardOf(int index, int score) const = 0;
  virtual void ShowTeam(const std::string& /*teamId*/) {}

 private:
  void SetReward(int index, int score);

  Ref<Image> RewardObject;
  Ref<Text> RewardCountText;
};
