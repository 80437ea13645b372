#pragma once

#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/leaderboards/LeaderBoardList.h"

class PopupManager;

// The ranking of the best teams, in the world or in the player's country. If IsJoinedTeam is true, a list of the teams
// that the player can join.
class RecyclableScroller_TeamDetails final : public LeaderBoardList {
 public:
  static void Describe(Description<RecyclableScroller_TeamDetails>& type);

  int GetItemCount() const override { return int(_contactList.size()); }
  void SetCell(GameObject& cell, int index) override;
  void InitData() override;
  void OnActive(bool isInnerCall) override;
  void OnDeActive(bool isInnerCall) override;
  void SortList();
  void RegisterEvents() override;
  void UnregisterEvents() override;

  void AddTeam(const TeamPtr& team);
  void ModifiedTeam(const TeamPtr& team);
  void RemoveTeam(const TeamPtr& team);

  void OnSearchTeamClick();
  void OnRandomButtonClick();
  // Opens a popup in which the player can search the teams of this list by name.
  void OnFilterClick();
  void JoinClick(const TeamPtr& team);

  bool IsJoinedTeam = false;
  std::vector<TeamPtr> _contactList;
  bool IsRegistered = false;
  int MaxCount = 100;

 private:
  std::optional<int> SetOwnCell(GameObject& cell) override;
  void FillFromLoaded(int playerLevel);
  void TakeJoinable(int playerLevel);
  bool Replace(const TeamPtr& team);

  Ref<PopupManager> _PopupManager;
};
