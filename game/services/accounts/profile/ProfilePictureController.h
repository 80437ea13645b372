#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

class Image;
class NewProfilePicScript;

// A player's avatar or photo in his frame: the template "community/avatar". With `isMine` it needs no SetData, and
// follows the player by itself.
class ProfilePictureController final : public Component {
 public:
  static void Describe(Description<ProfilePictureController>& type);
  // Either image may be none.
  static void ShowAvatarAndFrame(const LBUserDetail& user, Image* avatar, Image* frame);
  // The address of his photo; empty for one who has chosen an avatar.
  static std::string PhotoOf(const LBUserDetail& user);

  void SetData(const UserPtr& record);
  std::string GetProfilePicLink() const;
  // Opens his profile for a player who is signed in, and a guest's own look.
  void OnButtonClick();

  void OnEnabled() override;

 private:
  void ShowAgain();

  Ref<Image> AvtarImgSprite;
  Ref<Image> FrameImg;
  Ref<NewProfilePicScript> newProfile;
  bool isMine = false;
  // The player's photo, even where he has chosen an avatar.
  bool IsMineFixed = false;
  UserPtr userDetail;
};
