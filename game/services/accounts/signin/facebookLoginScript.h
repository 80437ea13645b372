#pragma once

#include <memory>
#include <optional>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/services/accounts/signin/FBUserData.h"

struct UserProfilePicture {
  std::string userId;
  SpritePtr profiePicture;
};

// The game's side of the social network. The game has no client for it: outside the editor a sign-in answers with
// nobody, the friend list stays empty, and no screen offers its buttons.
class facebookLoginScript final : public Component {
 public:
  static inline Ref<facebookLoginScript> Instance;

  static void Describe(Description<facebookLoginScript>& type);
  // None without a texture.
  static SpritePtr GetSpriteFromTexture(TexturePtr tex);

  void ModifyFBLogin(const Callback<const std::optional<FBUserData>&>& fbuserdetails);
  void LogOut(const Callback<bool>& action);
  bool IsSignedInWithFB() const { return IsSignInDone; }
  void UpdateProfile();

  // By the game's id of a player who is loaded.
  bool IsFbFriend(const std::string& id) const;
  // Fills fbFriendsDataList, in the editor only.
  void GetFriendsPlayingThisGame();
  void AutoSignInAndTryToGetFBFriends();

  // Sharing, inviting and requests are a client's work.
  void FacebookShare() {}
  void FacebookInvite() {}
  void FacebookGameRequest() {}

  // The first picture of an id stays.
  void AddProfiePicIfNotExist(const std::string& id, SpritePtr picture);
  // A picture's download answers once, with none when there is no picture.
  Routine GetDownloadURL(std::string UserId, Callback<SpritePtr> profilePic);
  Routine DownloadImage(std::string url, Callback<SpritePtr> img);

  void OnCreated() override;

  FBUserData fbUserData;
  FBFriendsDataList fbFriendsDataList;
  std::vector<UserProfilePicture> profliepicturelist;
  // For the editor.
  std::vector<std::string> Test_FBFriendsList;
  std::string TempUserId = "0000000000000";

 private:
  void FetchFBLoginDetails();

  bool IsSignInDone = false;
};
