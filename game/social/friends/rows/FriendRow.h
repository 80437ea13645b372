#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

class ProfilePictureController;
class Text;
class ThemeChanger;

// The base of the rows for playmates and for friends from the social network. It shows the friend's picture, level,
// badges and unread messages, and opens the private chat.
class FriendRow : public Component {
 public:
  static void Describe(Description<FriendRow>& type);

  void SetNewMessagesCountUI();
  void SetVIPObject();
  void SetGender(bool IsMale);
  // Shows or hides the mark of players who are online.
  void IsOnline(bool online);

  void OnEnabled() override;

  UserPtr userDetail;

 protected:
  void ShowPlayer(const UserPtr& record);
  // Opens the private chat. Returns false if the player in this row isn't a friend.
  bool OpenChat() const;

  Ref<GameObject> MsgBtn;

 private:
  // Checks every 20 seconds whether the player is still online. No event reports that somebody has left the game.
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
