#pragma once

#include "game/services/accounts/records/LBUserDetail.h"
#include "game/social/leaderboards/LeaderBoardList.h"

// The hundred players of the world, or of the country, who have come furthest.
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
  // A longer list takes no live additions.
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
