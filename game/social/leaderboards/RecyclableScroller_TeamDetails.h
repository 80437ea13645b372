#pragma once

#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/leaderboards/LeaderBoardList.h"

class PopupManager;

// The best teams of the world or of the country; with IsJoinedTeam those that the player may join, as join rows.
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
  // Offers this list's own teams for narrowing down by name.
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
