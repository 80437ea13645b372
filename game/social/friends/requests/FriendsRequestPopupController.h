#pragma once

#include <set>

#include "game/social/friends/requests/PlayerListPopup.h"

// The popup for finding friends. It lists players who have sent a request, then suggestions, and can search all
// players.
class FriendsRequestPopupController final : public PlayerListPopup {
 public:
  static inline Ref<FriendsRequestPopupController> instance;

  static void Describe(Description<FriendsRequestPopupController>& type);
  static void ShowOn(::PopupManager& popups);
  // Returns the ids of the players whose friend requests wait for the player's answer, oldest first. Leaves out players
  // whose record isn't loaded yet.
  static std::vector<std::string> GetCurrentExistedAskToAddUsers();
  static FriendRequestType GetFriendRequestType(const std::string& id);
  // Whether a name contains the text. Always false if `fullName` is a number, because ids are only found as a whole, by
  // the server.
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
  // Shows the first 20 search results, or more if the list already has more than 20 rows.
  void ShowFound();

  // The results of the last search. While there are any, the popup shows them instead of its usual list.
  std::vector<UserPtr> found;
  // The players in `found` who were already friends at the time of the search. Their rows stay. If somebody becomes a
  // friend after the search, their row is hidden.
  std::set<std::string> foundFriends;
};
