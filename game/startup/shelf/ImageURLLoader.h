#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/startup/cache/DownloadImageCacher.h"

class Image;

// Shows a web picture in a widget, through the image cache. A blank address starts nothing.
class ImageURLLoader final : public Component {
 public:
  static void Describe(Description<ImageURLLoader>& type);

  // Loads `url` into the target.
  void OnStartLoadImage();
  // With a callback the image is left to it, and the target stays as it is.
  void OnStartLoadImage(std::string address, ImageLoadCallback callback);
  void OnStartLoadImage(std::string address, std::string folderName, ImageLoadCallback callback);
  bool IsLocalCacheAvailable(std::string_view address, std::string_view folderName = {}) const;

  void OnStart() override;

  std::string url;
  Ref<Image> targetImage;
  bool isLoadOnStart = false;
  // Shown from the request until a second after its answer.
  Ref<GameObject> loadingObject;

 private:
  bool HasAddress() const;
  void ShowLoading(bool shown);
  ImageLoadCallback EndingWith(ImageLoadCallback callback);
};
