#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

class List;

// Fills a list with the members of a team.
class RecyclableAboutJoinTeamMembers final : public Component {
 public:
  static void Describe(Description<RecyclableAboutJoinTeamMembers>& type);

  // Shows these members. If they are of the same team as before, the list keeps its scroll position.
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
