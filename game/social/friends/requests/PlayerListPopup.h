#pragma once

#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"
#include "game/social/friends/rows/FriendsRequest_LbUserDetails.h"

class InputField;
class Scroll;

// A popup of player rows under a search field. It remembers its list, to bring it back after a search.
class PlayerListPopup : public GamePopup {
 public:
  struct RequestUser {
    std::string ID;
    FriendRequestType requestType;
  };

  static void Describe(Description<PlayerListPopup>& type);

  void OpenPopup();
  void ClosePopup() { Close(); }
  // Empties the search field and brings the list back.
  void Clear();
  // The cross stands in the field's magnifier's place while there is a text to take out.
  void OnTyped(const std::string& text);
  virtual void UpdateUsers() = 0;
  virtual void ResetUsers() = 0;

  void OnPopupOpen() override { OpenPopup(); }
  void OnClose() override;

 protected:
  // Remembers the list and shows it.
  void Fill(std::vector<RequestUser> entries);
  // The place after the last row makes a new one.
  void ShowRow(size_t place, const UserPtr& record, FriendRequestType type);
  // Brings the list back when the field's text is refused.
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
