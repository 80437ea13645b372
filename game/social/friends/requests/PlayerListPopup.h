#pragma once

#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"
#include "game/social/friends/rows/FriendsRequest_LbUserDetails.h"

class InputField;
class Scroll;

// The base of popups with a list of players and a search field. It remembers the list, and shows it again after a
// search.
class PlayerListPopup : public GamePopup {
 public:
  struct RequestUser {
    std::string ID;
    FriendRequestType requestType;
  };

  static void Describe(Description<PlayerListPopup>& type);

  void OpenPopup();
  void ClosePopup() { Close(); }
  // Clears the search field and shows the list again.
  void Clear();
  // Shows a magnifier in an empty search field, and otherwise a cross that clears it.
  void OnTyped(const std::string& text);
  virtual void UpdateUsers() = 0;
  virtual void ResetUsers() = 0;

  void OnPopupOpen() override { OpenPopup(); }
  void OnClose() override;

 protected:
  // Remembers the list and shows it.
  void Fill(std::vector<RequestUser> entries);
  // Shows a player in the row with the index `place`. Creates the row if it is the first one that doesn't exist yet.
  // Hides the row if `record` is null.
  void ShowRow(size_t place, const UserPtr& record, FriendRequestType type);
  // Whether the game can search for the text in the field. If not, tells the player why and shows the list again.
  bool AcceptsSearch();

  Ref<InputField> inputField;
  std::vector<Ref<FriendsRequest_LbUserDetails>> UserList;
  Ref<GameObject> NoRecordFound;
  std::vector<RequestUser> RequestAllusersIds;
  Running search;

 private:
  Routine SetUsers();

  void EmptyField();

  TemplatePtr userTemplate;
  Ref<Scroll> scrollView;
  Ref<GameObject> Loader;
  Ref<GameObject> SearchIcon;
  Ref<GameObject> ClearIcon;
  Running routine;
};
