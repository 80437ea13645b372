#pragma once

#include "game/social/teams/TeamRows.h"

// Lists all loaded teams, even those that the player can't join. But while the list is open, changes to teams that
// require a higher level than the player's are ignored.
class JoinTeamScroller final : public TeamRows {
 public:
  static inline Ref<JoinTeamScroller> THIS;

  static void Describe(Description<JoinTeamScroller>& type);

  void InitData();
  void AddTeam(const TeamPtr& team);
  void ModifiedTeam(const TeamPtr& team);
  void RemoveTeam(const TeamPtr& team);
  bool IsRewardAvaiable() const { return false; }

  void OnCreated() override;
  void OnEnabled() override { InitData(); }

 private:
  bool Takes(const TeamDetail& team) const;
  bool Replace(const TeamPtr& team);
  void ShowChange(bool shorter);
};
