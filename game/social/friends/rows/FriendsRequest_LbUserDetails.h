#pragma once

#include "engine/cloud/Deed.h"
#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/records/LBUserDetail.h"

class ProfilePictureController;
class Text;
class ThemeChanger;

// What a row offers or shows. Templates use these numbers for the buttons, as in `BtnClick(1)` for Accept.
enum class FriendRequestType {
  Add = 0,
  Accept = 1,
  Reject = 2,
  AskToAdd = 3,
  RequestSent = 4,
  InviteFBFriend = 5,
  Invited = 6
};

// A row for another player, with buttons that send or answer a friend request, or invite the player into the team. The
// toast comes once the change is stored.
class FriendsRequest_LbUserDetails final : public Component {
 public:
  static void Describe(Description<FriendsRequest_LbUserDetails>& type);

  void SetData(const UserPtr& record, int index, FriendRequestType type);
  void SetGender(std::string_view gender);
  // Shows the buttons for this type. Accept and Reject mean that the request has been answered, so they hide the row.
  void SetRequestBtns(FriendRequestType type);
  void SetRank(int index) { Index = index; }
  // Shows or hides the mark of players who are online.
  void IsOnline(bool online);
  std::string GetUserID() const { return userDetail ? userDetail->ID : ""; }
  std::string GetUserName() const { return userDetail ? userDetail->DisplayName : ""; }

  void BtnClick(int index);
  void OnButtonClick_Invite();
  void AboutClick();

  int Index = -1;
  FriendRequestType requestType = FriendRequestType::Add;

 private:
  using Change = std::function<Promise<DeedAnswer>(const std::string& userId)>;

  void SendRequest();
  void Act(FriendRequestType outcome, std::string toast, const Change& change);

  Ref<ProfilePictureController> profilePicture;
  Ref<Text> UserName;
  Ref<Text> SloganText;
  Ref<ThemeChanger> GenderObject;
  Ref<GameObject> Online;
  Ref<Text> Level;
  Ref<GameObject> RequestBtn;
  Ref<GameObject> AcceptBtn;
  Ref<GameObject> RejectBtn;
  Ref<GameObject> RequestSentBtn;
  Ref<GameObject> InviteBtn;
  Ref<GameObject> InvitedBtn;
  UserPtr userDetail;
  bool isInviting = false;
};
