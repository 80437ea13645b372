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
  // Returns the players whose requests wait for an answer, oldest first. Leaves out players whose record isn't loaded
  // yet.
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
  // Shows as many search results as the list has rows, but up to 20 in any case.
  void ShowFound();

  // The results of the last search. They stay until the player clears the search field, even if some become friends.
  std::vector<UserPtr> found;
  // The players in `found` who already were friends. They keep their row, but somebody who becomes a friend in this
  // list disappears from it.
  std::set<std::string> foundFriends;
};
