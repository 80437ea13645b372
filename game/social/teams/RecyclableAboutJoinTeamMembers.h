#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

class List;

// Feeds a team's members to a list of player rows.
class RecyclableAboutJoinTeamMembers final : public Component {
 public:
  static void Describe(Description<RecyclableAboutJoinTeamMembers>& type);

  // Shows the members. Another look at the same team keeps the list's place.
  void InitData(std::vector<UserPtr> users);
  int GetItemCount() const { return int(members.size()); }
  bool IsRewardAvaiable() const { return false; }
  void SetCell(GameObject& cell, int index);

  void OnDisabled() override { InitData({}); }

 private:
  Ref<List> _recyclableScrollView;
  std::vector<UserPtr> members;
  bool isSource = false;
};
