#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/startup/cache/DownloadImageCacher.h"

class Image;

// Shows a picture from the web in an Image of the user interface. The picture comes through DownloadImageCacher.
// Without an address nothing happens.
class ImageURLLoader final : public Component {
 public:
  static void Describe(Description<ImageURLLoader>& type);

  // Loads the picture at `url` and shows it in `targetImage`.
  void OnStartLoadImage();
  // These two only pass the picture to the callback, and leave `targetImage` as it is.
  void OnStartLoadImage(std::string address, ImageLoadCallback callback);
  void OnStartLoadImage(std::string address, std::string folderName, ImageLoadCallback callback);
  bool IsLocalCacheAvailable(std::string_view address, std::string_view folderName = {}) const;

  void OnStart() override;

  std::string url;
  Ref<Image> targetImage;
  bool isLoadOnStart = false;
  // Shown from the start of a download until a second after its end.
  Ref<GameObject> loadingObject;

 private:
  bool HasAddress() const;
  void ShowLoading(bool shown);
  ImageLoadCallback EndingWith(ImageLoadCallback callback);
};
