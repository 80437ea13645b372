#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "engine/web/Request.h"

class Image;

// Shows a player's photo by its address. All of them share one cache, which lasts for the run.
// Fields: imageToUpdate, Loader (optional).
class NewProfilePicScript final : public Component {
 public:
  static void Describe(Description<NewProfilePicScript>& type);

  static bool HasInCache(const std::string& url);
  static SpritePtr GetCacheSprite(const std::string& url);
  // The first picture of an address stays.
  static void StoreCacheSprite(const std::string& url, SpritePtr sprite);

  // The image is hidden while there is no photo; an empty address stands for none. Without a network it comes later,
  // but for the player's own one: that is kept on the device.
  void LoadImageUsingTask(const std::string& address, bool isOwn = false);
  static void ForgetOwnPhoto();
  // None after an error or four seconds.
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
