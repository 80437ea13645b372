#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "engine/web/Request.h"

class Image;

// Downloads a player's photo and shows it. All objects of this class share one cache, which lasts until the game is
// closed. `Loader` may be null.
class NewProfilePicScript final : public Component {
 public:
  static void Describe(Description<NewProfilePicScript>& type);

  static bool HasInCache(const std::string& url);
  static SpritePtr GetCacheSprite(const std::string& url);
  // Does nothing if the cache already has a picture for this address.
  static void StoreCacheSprite(const std::string& url, SpritePtr sprite);

  // Shows the photo at this address, or hides the image if the address is empty. Without a network, the photo appears
  // as soon as there is one. Set `isOwn` for the player's own photo: it is also stored on this device, so it appears
  // without a network.
  void LoadImageUsingTask(const std::string& address, bool isOwn = false);
  static void ForgetOwnPhoto();
  // Returns null after an error, or if the download takes more than four seconds.
  Promise<SpritePtr> DownloadImage(const std::string& MediaUrl);
  void LoaderState(bool state);
  void Dispose() { _request.Stop(); }

 private:
  void Load();
  Routine LoadOnceOnline();
  Routine AwaitDownload(Request request, Promise<SpritePtr> picture, std::string ownAddress);
  void Show(SpritePtr photo);

  Ref<Image> imageToUpdate;
  Ref<GameObject> Loader;
  std::string url;
  bool isOwnPhoto = false;
  Request _request;
  Running waiting;
};
