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
  // By the month's number alone.
  static bool IsLastOrCurrentMonth(std::string_view date);
  // Others, the nearest in level first. Those without keys count only while too few have any.
  static std::vector<std::string> GetNearerUsers(int reachLevel, int MaxUsers);

  // Without a network or the loaded players the list stays as it is.
  void InitData();
  void LoadingOff();
  int GetItemCount() const { return int(_contactList.size()); }

  std::vector<UserPtr> _contactList;

 private:
  void Add(const UserPtr& user);
  void BuildRows();
  void SetCell(GameObject& cell, int index) const;

  Ref<List> _recyclableScrollRect;
  Ref<GameObject> Loading;
  // Says that nobody is listed.
  Ref<GameObject> empty;
  int MaxCount = 49;
};
