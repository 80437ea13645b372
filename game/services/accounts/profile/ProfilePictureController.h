#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

class Image;
class NewProfilePicScript;

// Shows a player's avatar or photo in a frame, in the template "community/avatar". With `isMine` it shows the player of
// this device and updates itself. Otherwise call SetData.
class ProfilePictureController final : public Component {
 public:
  static void Describe(Description<ProfilePictureController>& type);
  // Either image may be null.
  static void ShowAvatarAndFrame(const LBUserDetail& user, Image* avatar, Image* frame);
  // Returns the address of the player's photo, or an empty text if the player has chosen an avatar.
  static std::string PhotoOf(const LBUserDetail& user);

  void SetData(const UserPtr& record);
  std::string GetProfilePicLink() const;
  // Opens the profile of the shown player. If nobody is signed in, opens the choice of avatars and frames instead, but
  // only with `isMine`.
  void OnButtonClick();

  void OnEnabled() override;

 private:
  void ShowAgain();

  Ref<Image> AvtarImgSprite;
  Ref<Image> FrameImg;
  Ref<NewProfilePicScript> newProfile;
  bool isMine = false;
  // Shows the photo of this device's player, even if they have chosen an avatar.
  bool IsMineFixed = false;
  UserPtr userDetail;
};
