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

// Signs in with the social network, and lists the player's friends there. The game has no client for the network. So
// outside development builds every sign-in fails, the list stays empty, and no screen offers its buttons.
class facebookLoginScript final : public Component {
 public:
  static inline Ref<facebookLoginScript> Instance;

  static void Describe(Description<facebookLoginScript>& type);
  // Returns null if the texture is null.
  static SpritePtr GetSpriteFromTexture(TexturePtr tex);

  void ModifyFBLogin(const Callback<const std::optional<FBUserData>&>& fbuserdetails);
  void LogOut(const Callback<bool>& action);
  bool IsSignedInWithFB() const { return IsSignInDone; }
  void UpdateProfile();

  // `id` is the player's id in this game. Returns false if that player is not loaded.
  bool IsFbFriend(const std::string& id) const;
  // Fills fbFriendsDataList with test data. Does nothing outside development builds.
  void GetFriendsPlayingThisGame();
  void AutoSignInAndTryToGetFBFriends();

  // These three do nothing, because the game has no client for the network.
  void FacebookShare() {}
  void FacebookInvite() {}
  void FacebookGameRequest() {}

  // Stores a picture for this id, unless it has one already.
  void AddProfiePicIfNotExist(const std::string& id, SpritePtr picture);
  // These two download a picture and call back once, with null if that fails.
  Routine GetDownloadURL(std::string UserId, Callback<SpritePtr> profilePic);
  Routine DownloadImage(std::string url, Callback<SpritePtr> img);

  void OnCreated() override;

  FBUserData fbUserData;
  FBFriendsDataList fbFriendsDataList;
  std::vector<UserProfilePicture> profliepicturelist;
  // These two are test data for development builds.
  std::vector<std::string> Test_FBFriendsList;
  std::string TempUserId = "0000000000000";

 private:
  void FetchFBLoginDetails();

  bool IsSignInDone = false;
};
