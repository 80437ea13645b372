#pragma once

#include "game/services/accounts/records/LBUserDetail.h"
#include "game/social/leaderboards/LeaderBoardList.h"

// The ranking of the 100 players with the highest levels, in the world or in the player's country.
class RecyclableScroller_LBUserDetails final : public LeaderBoardList {
 public:
  static void Describe(Description<RecyclableScroller_LBUserDetails>& type);

  int GetItemCount() const override { return int(_contactList.size()); }
  void SetCell(GameObject& cell, int index) override;
  void InitData() override;
  void OnActive(bool isInnerCall) override;
  void OnDeActive(bool isInnerCall) override;
  void SortList();

  void AddUser(const UserPtr& user);
  void ModifiedUser(const UserPtr& user);
  void RemoveUser(const UserPtr& user);

  void LoadingOff() override;
  void BlockerOn();
  void BlockerOff();

  std::vector<UserPtr> _contactList;
  // While the list is open, new players are added to it only if it has no more rows than this.
  int MaxCount = 49;

 private:
  void RegisterEvents() override;
  void UnregisterEvents() override;
  std::optional<int> SetOwnCell(GameObject& cell) override;
  void FillFromLoaded();
  bool Replace(const UserPtr& user);
  void LoadingOffSoon();

  Ref<GameObject> Loading;
  Ref<GameObject> Blocker;
};
