#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

class List;

// Picks the ranking's rows from the players that are loaded; nothing is asked of the server for it.
class RecyclableScroller_CookPassLeaderBoard final : public Component {
 public:
  static void Describe(Description<RecyclableScroller_CookPassLeaderBoard>& type);
  // Others, the nearest in level first. Those without keys count only while too few have any.
  static std::vector<std::string> GetNearerUsers(int reachLevel, int MaxUsers);
  // Or in the month before that one.
  static bool IsLastOrCurrentMonth(const std::string& date);
  static bool IsNearer(int CurrentLevel, int OpponentLevel, int Range);

  // Out of sight it holds no rows; back in sight it picks them anew. Without a network or the loaded players the list
  // stays as it is.
  void IsActive(bool active);
  void InitData();
  void LoadingOff();
  int GetItemCount() const { return int(_contactList.size()); }

  // The first rows are the popup's to ask for.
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
  // Says that nobody is listed.
  Ref<GameObject> empty;
  int MaxCount = 49;
  bool isInitilized = false;
};
