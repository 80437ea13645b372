#include "game/services/accounts/signin/facebookLoginScript.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/time/Random.h"
#include "engine/time/Routine.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/PlayerRecordSteps.h"
#include "game/services/accounts/signin/PlayersPhotos.h"
#include "game/services/accounts/signin/SignInSettings.h"

REGISTER(facebookLoginScript);

void facebookLoginScript::Describe(Description<facebookLoginScript>& type) {
  type.Field("Test_FBFriendsList", &facebookLoginScript::Test_FBFriendsList)
      .Field("TempUserId", &facebookLoginScript::TempUserId);
}

void facebookLoginScript::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
}

void facebookLoginScript::ModifyFBLogin(const Callback<const std::optional<FBUserData>&>& fbuserdetails) {
  IsSignInDone = MyLoginManager::IsCurentPlatformEditor();
  if (!IsSignInDone) return fbuserdetails(std::nullopt);
  FetchFBLoginDetails();
  fbuserdetails(fbUserData);
  GetFriendsPlayingThisGame();
}

void facebookLoginScript::FetchFBLoginDetails() {
  constexpr int kMinNumber = 100;
  constexpr int kEndOfNumbers = 999;
  fbUserData = {.UserID = TempUserId.empty() ? "123456789" : TempUserId,
                .UserName = Concat("PUser", Random::Range(kMinNumber, kEndOfNumbers)),
                .UserEmail = "null"};
  DebugClass::DebugNormalMessage("login with editor ", fbUserData.UserID);
}

void facebookLoginScript::LogOut(const Callback<bool>& action) {
  IsSignInDone = false;
  SPrefs::DeleteKey(DBKeys::ProfilePicURL);
  SPrefs::SetBool(DBKeys::IsSelectFBPhoto, false);
  if (!MyLoginManager::IsCurentPlatformEditor()) UpdateProfile();
  action(true);
}

void facebookLoginScript::UpdateProfile() { PlayerRecordSteps::TakePhotoChoice(); }

bool facebookLoginScript::IsFbFriend(const std::string& id) const {
  const std::optional<std::string> socialId = PlayerRecordSteps::SocialIdOf(id);
  return socialId && std::ranges::count(fbFriendsDataList.data, *socialId, &FBFriendData::id) > 0;
}

void facebookLoginScript::GetFriendsPlayingThisGame() {
  if (!MyLoginManager::IsCurentPlatformEditor()) return;
  fbFriendsDataList.data.clear();
  for (const std::string& id : Test_FBFriendsList) fbFriendsDataList.data.push_back({.id = id});
}

void facebookLoginScript::AutoSignInAndTryToGetFBFriends() {
  if (Device::Current().platform == Platform::Android) return;
  if (MyLoginManager::IsInternetAvailable() && SPrefs::HasKey(DBKeys::Login_UserID)) GetFriendsPlayingThisGame();
}

SpritePtr facebookLoginScript::GetSpriteFromTexture(TexturePtr tex) {
  return tex ? Sprite::Of(std::move(tex)) : nullptr;
}

void facebookLoginScript::AddProfiePicIfNotExist(const std::string& id, SpritePtr picture) {
  const auto known = std::ranges::find(profliepicturelist, id, &UserProfilePicture::userId);
  if (known != profliepicturelist.end()) {
    if (!known->profiePicture) known->profiePicture = std::move(picture);
  } else if (!id.empty()) {
    profliepicturelist.push_back({id, std::move(picture)});
  }
}

Routine facebookLoginScript::GetDownloadURL(std::string UserId, Callback<SpritePtr> profilePic) {
  co_await NextFrame();
  // The id comes from another player's record and becomes part of the address, so accept only digits.
  const auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
  if (UserId.empty() || !std::ranges::all_of(UserId, isDigit)) co_return profilePic(nullptr);
  co_await DownloadImage(Concat("https://", SignInSettings::Get().graphHost, "/", UserId, "/picture?type=large"),
                         profilePic);
}

Routine facebookLoginScript::DownloadImage(std::string url, Callback<SpritePtr> img) {
  const Request request = Web::Picture(url, PlayersPhotos::kRequest);
  co_await request;
  const bool hasArrived = request.Result() == WebResult::Success;
  if (!hasArrived) DebugClass::DebugErrorMessage("DownloadImage error: ", request.Error());
  img(hasArrived ? request.Sprite() : nullptr);
}
