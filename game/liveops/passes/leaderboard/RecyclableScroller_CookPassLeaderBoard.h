#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

class List;

// Fills the list of the ranking with loaded players. Makes no request to the server.
class RecyclableScroller_CookPassLeaderBoard final : public Component {
 public:
  static void Describe(Description<RecyclableScroller_CookPassLeaderBoard>& type);
  // Returns the ids of other players, beginning with those whose level is nearest. Leaves out players without keys,
  // unless there are too few with keys.
  static std::vector<std::string> GetNearerUsers(int reachLevel, int MaxUsers);
  // True for a date in this month or in the two months before.
  static bool IsLastOrCurrentMonth(const std::string& date);
  static bool IsNearer(int CurrentLevel, int OpponentLevel, int Range);

  // False removes all rows, and true fills the list again. Without a network or loaded players, true changes nothing.
  void IsActive(bool active);
  void InitData();
  void LoadingOff();
  int GetItemCount() const { return int(_contactList.size()); }

  // The popup fills the list the first time, when the players are loaded.
  void OnEnabled() override {
    if (isInitilized) IsActive(true);
  }
  void OnDisabled() override { IsActive(false); }

  std::vector<UserPtr> _contactList;

 private:
  void Add(const UserPtr& user);
  void OnActive();
  void OnDeActive();
  void ShowRows(int most);
  void BuildRows(int most);
  void SortList();
  void SetCell(GameObject& cell, int index) const;

  Ref<List> _recyclableScrollRect;
  Ref<GameObject> Loading;
  // The text that is shown if the list has no rows.
  Ref<GameObject> empty;
  int MaxCount = 49;
  bool isInitilized = false;
};
