#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

class ProfilePictureController;
class Text;
class ThemeChanger;

// What the rows of a playmate and of a friend from the social network share: his marks, and the way to his chat.
class FriendRow : public Component {
 public:
  static void Describe(Description<FriendRow>& type);

  void SetNewMessagesCountUI();
  void SetVIPObject();
  void SetGender(bool IsMale);
  // Shows the mark for it.
  void IsOnline(bool online);

  void OnEnabled() override;

  UserPtr userDetail;

 protected:
  void ShowPlayer(const UserPtr& record);
  // False without a friendship.
  bool OpenChat() const;

  Ref<GameObject> MsgBtn;

 private:
  // Who goes says nothing.
  void FollowOnline();

  Ref<ProfilePictureController> profilePictureController;
  Ref<ThemeChanger> GenderThemeChanger;
  Ref<GameObject> Online;
  Tween lookingAgain;
  Ref<Text> sloganText;
  Ref<Text> Level;
  Ref<GameObject> Notification;
  Ref<Text> MsgCount;
  Ref<GameObject> vipTag;
};
