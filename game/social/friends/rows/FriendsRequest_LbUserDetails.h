#pragma once

#include "engine/cloud/Deed.h"
#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/records/LBUserDetail.h"

class ProfilePictureController;
class Text;
class ThemeChanger;

// Templates bind the row's buttons by these numbers.
enum class FriendRequestType {
  Add = 0,
  Accept = 1,
  Reject = 2,
  AskToAdd = 3,
  RequestSent = 4,
  InviteFBFriend = 5,
  Invited = 6
};

// Another player, with the buttons that fit how the player stands with him. Success is told once it is written.
class FriendsRequest_LbUserDetails final : public Component {
 public:
  static void Describe(Description<FriendsRequest_LbUserDetails>& type);

  void SetData(const UserPtr& record, int index, FriendRequestType type);
  void SetGender(std::string_view gender);
  // Accept and Reject hide the row.
  void SetRequestBtns(FriendRequestType type);
  void SetRank(int index) { Index = index; }
  // Shows the mark for it.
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
