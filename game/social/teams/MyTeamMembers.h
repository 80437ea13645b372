#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/social/teams/TeamViews.h"

class PopupManager;
class RecyclableAboutJoinTeamMembers;

// The "my team" tab of the community popup.
class MyTeamMembers final : public Component {
 public:
  static void Describe(Description<MyTeamMembers>& type);

  void LoadMyTeamMembers();
  void LoadMembers(const TeamPtr& team);
  void SetTeamCapacityCount(const TeamDetail& teamDetails);
  // These two open a popup about the team. The first one lists the members, the second one doesn't.
  void OpenMyTeamInfoPopup();
  void OpenSummary();

  void OnEnabled() override { LoadMyTeamMembers(); }

  // The sum of the members' levels.
  int TeamScore = 0;

 private:
  void ShowRepaired(const TeamPtr& team, const std::vector<UserPtr>& repaired);

  std::vector<UserPtr> members;
  Ref<RecyclableAboutJoinTeamMembers> RecyclableScrollView;
  TeamPtr teamDetail;
  Ref<Text> TeamCapacityTeamMembersCount;
  AboutTeam aboutTeam;
  Ref<PopupManager> popups;
};
