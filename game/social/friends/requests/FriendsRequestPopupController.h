#pragma once

#include <set>

#include "game/social/friends/requests/PlayerListPopup.h"

// Finding friends: those who have asked, then suggestions, and a search among all players. It is kept for reuse.
class FriendsRequestPopupController final : public PlayerListPopup {
 public:
  static inline Ref<FriendsRequestPopupController> instance;

  static void Describe(Description<FriendsRequestPopupController>& type);
  static void ShowOn(::PopupManager& popups);
  // The known players whose requests wait for an answer, oldest first.
  static std::vector<std::string> GetCurrentExistedAskToAddUsers();
  static FriendRequestType GetFriendRequestType(const std::string& id);
  // A number never matches: ids are asked of the server, whole.
  static bool IsSubStringExist(std::string_view fullName, std::string_view substr);

  void OnButtonClick_Search();
  void FindClick(const std::string& findname);
  void SetRequestType(const std::string& userId, FriendRequestType requestType);
  void UpdateUsers() override;
  void ResetUsers() override;

  void OnCreated() override { instance = this; }
  void OnStart() override;
  void OnClose() override;

 private:
  void Reload();
  void ClearDataIfLogOutFB();
  Routine Find(std::string findname);
  void PutFirst(std::string_view wanted);
  // Into the rows that there are.
  void ShowFound();

  // What the search has brought. It stays until the field is emptied, whatever happens to the friends meanwhile.
  std::vector<UserPtr> found;
  // Those of them who were friends before: who becomes one in the list leaves it.
  std::set<std::string> foundFriends;
};
