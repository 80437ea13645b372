/*
 * Shows a player's photo from a cache that all objects share, and downloads it first if the cache
 * lacks it. LoadImageUsingTask is the way in: it shows what the cache has at once, then starts
 * Load now or when the network is back. A finished download goes into the cache first and is shown
 * from there. The player's own photo is also kept in a file, which fills the cache when there is
 * no network.
 */
#include "game/services/accounts/profile/NewProfilePicScript.h"

#include "engine/files/Crypto.h"
#include "engine/files/Picture.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Ordered.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/signin/PlayersPhotos.h"

REGISTER(NewProfilePicScript);

namespace {

constexpr double kPhotoTimeLimit = 4;
constexpr char kOwnPhotoFolder[] = "OwnPhoto";
constexpr size_t kMaxPhotos = 100;

PerApp<OrderedMap<std::string, SpritePtr>> ProfileCacheDic;

// The name is a hash because an address contains characters such as "/" and ":". A new address
// also gives a new file name, so an old photo is never read for it.
std::string OwnPhotoFile(const std::string& url) { return Concat(kOwnPhotoFolder, "/", Crypto::Hex(Crypto::Md5(url))); }

void KeepOwnPhoto(const std::string& url, const std::string& bytes) {
  // Deletes the whole folder first, so at most one photo is kept.
  NewProfilePicScript::ForgetOwnPhoto();
  UserFiles::Write(OwnPhotoFile(url), bytes);
}

// A missing file is decoded as an empty text. If that or a damaged file gives no picture, the
// cache stays as it was.
void TakeKeptPhoto(const std::string& url) {
  std::optional<Picture> photo = Picture::Decode(UserFiles::Read(OwnPhotoFile(url)).value_or(""));
  if (photo) NewProfilePicScript::StoreCacheSprite(url, Sprite::Of(std::move(*photo)));
}

}  // namespace

void NewProfilePicScript::Describe(Description<NewProfilePicScript>& type) {
  type.Field("imageToUpdate", &NewProfilePicScript::imageToUpdate).Field("Loader", &NewProfilePicScript::Loader);
}

bool NewProfilePicScript::HasInCache(const std::string& url) { return ProfileCacheDic->contains(url); }

SpritePtr NewProfilePicScript::GetCacheSprite(const std::string& url) {
  const SpritePtr* const known = ProfileCacheDic->Find(url);
  return known ? *known : nullptr;
}

void NewProfilePicScript::StoreCacheSprite(const std::string& url, SpritePtr sprite) {
  if (HasInCache(url)) return;
  // At 100 photos, the first entry in the map's order goes before the new one is added.
  if (ProfileCacheDic->size() >= kMaxPhotos) ProfileCacheDic->erase(ProfileCacheDic->begin()->first);
  (*ProfileCacheDic)[url] = std::move(sprite);
}

void NewProfilePicScript::ForgetOwnPhoto() { UserFiles::Delete(kOwnPhotoFolder); }

void NewProfilePicScript::LoadImageUsingTask(const std::string& address, bool isOwn) {
  url = address;
  isOwnPhoto = isOwn;
  // Otherwise a wait that began for an earlier address would still call Load, which reads the
  // current url.
  waiting.Stop();
  if (isOwn && InternetChecker::IsInternetOff() && !HasInCache(url)) TakeKeptPhoto(url);
  // Without a cached photo this hides the image, so the previous player's photo doesn't stay while
  // the new one loads.
  Show(GetCacheSprite(url));
  if (HasInCache(url) || !PlayersPhotos::IsTrusted(url)) return;
  if (InternetChecker::IsInternetOff()) {
    waiting = Run(LoadOnceOnline());
  } else {
    Load();
  }
}

Routine NewProfilePicScript::LoadOnceOnline() {
  co_await Until([] { return !InternetChecker::IsInternetOff(); });
  Load();
}

void NewProfilePicScript::Load() {
  LoaderState(true);
  // Keeps a copy of the address, because url can change during the download. The photo is cached
  // under the address it was loaded from, even if it is no longer shown here.
  DownloadImage(url).Then(Forever(), [self = Ref<NewProfilePicScript>(this), address = url](const SpritePtr& photo) {
    if (photo) StoreCacheSprite(address, photo);
    // This object may show another player's photo by now.
    if (self && self->url == address) self->Show(GetCacheSprite(address));
  });
}

Promise<SpritePtr> NewProfilePicScript::DownloadImage(const std::string& MediaUrl) {
  const Promise<SpritePtr> picture;
  _request = Web::Picture(MediaUrl, PlayersPhotos::kRequest);
  // An empty address tells AwaitDownload not to keep the photo on the device.
  RunAlways(AwaitDownload(_request, picture, isOwnPhoto ? MediaUrl : ""));
  return picture;
}

Routine NewProfilePicScript::AwaitDownload(Request request, Promise<SpritePtr> picture, std::string ownAddress) {
  // Resolves the promise with null if this routine is stopped early, because its object was destroyed.
  const std::shared_ptr<void> answer(nullptr, [picture](void*) { picture.Resolve(nullptr); });
  const double limit = Clock::Now() + kPhotoTimeLimit;
  co_await Until([&] { return request.IsDone() || Clock::Now() >= limit; });
  if (request.IsDone() && !request.Succeeded()) Log::Warning("Error: ", request.Error());
  if (request.Succeeded() && !ownAddress.empty()) KeepOwnPhoto(ownAddress, request.Bytes());
  // The end of the routine resolves the promise with null once more, so this answer has to come
  // first.
  picture.Resolve(request.Succeeded() ? request.Sprite() : nullptr);
  // After the time limit the request may still be running.
  request.Stop();
}

void NewProfilePicScript::LoaderState(bool state) {
  if (Loader) Loader->SetActive(state);
}

void NewProfilePicScript::Show(SpritePtr photo) {
  LoaderState(false);
  imageToUpdate->Object().SetActive(photo != nullptr);
  if (photo) imageToUpdate->SetSprite(std::move(photo));
}
