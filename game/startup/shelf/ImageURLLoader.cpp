/*
 * Requests a picture from the shared DownloadImageCacher and shows a loading object meanwhile. The
 * version of OnStartLoadImage without parameters supplies a callback that fills the image, and
 * calls the version with an address and a callback. Both versions with an address store it in
 * `url` and wrap the callback with EndingWith, which also arranges the end of the loading object.
 */
#include "game/startup/shelf/ImageURLLoader.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"

REGISTER(ImageURLLoader);

namespace {

constexpr float kLoadingLingers = 1;

}  // namespace

void ImageURLLoader::Describe(Description<ImageURLLoader>& type) {
  type.Field("url", &ImageURLLoader::url)
      .Field("targetImage", &ImageURLLoader::targetImage)
      .Field("isLoadOnStart", &ImageURLLoader::isLoadOnStart)
      .Field("loadingObject", &ImageURLLoader::loadingObject);
}

void ImageURLLoader::OnStart() {
  if (isLoadOnStart) OnStartLoadImage();
}

void ImageURLLoader::OnStartLoadImage() {
  const auto show = [this](const ImageLoadProcessResult& result) {
    // `url` can change while a download runs, so a late result is dropped. If B is requested after
    // A, the picture of A is not shown when it arrives.
    if (!result.isLoadSuccessfull || !targetImage || result.loadURL != url) return;
    targetImage->SetSprite(TextureUtility::GetSprite(result.loadedImage));
  };
  OnStartLoadImage(url, {this, show});
}

void ImageURLLoader::OnStartLoadImage(std::string address, ImageLoadCallback callback) {
  // The parameter is a copy, so a caller can pass `url` itself, as the version above does.
  url = std::move(address);
  // A blank address ends the call here, and the callback is not called.
  if (!HasAddress()) return;
  ShowLoading(true);
  DownloadImageCacher::Instance->OnStartDownloadImage(url, EndingWith(std::move(callback)));
}

void ImageURLLoader::OnStartLoadImage(std::string address, std::string folderName, ImageLoadCallback callback) {
  url = std::move(address);
  if (!HasAddress()) return;
  // A picture that is already in the local cache needs no loading object.
  if (!IsLocalCacheAvailable(url, folderName)) ShowLoading(true);
  DownloadImageCacher::Instance->OnStartDownloadImage(url, std::move(folderName), EndingWith(std::move(callback)));
}

bool ImageURLLoader::IsLocalCacheAvailable(std::string_view address, std::string_view folderName) const {
  return HasAddress() && DownloadImageCacher::Instance->IsImageCacheAvailableLocally(address, folderName);
}

// Spaces alone do not count as an address.
bool ImageURLLoader::HasAddress() const { return !Strings::Trim(url).empty(); }

void ImageURLLoader::ShowLoading(bool shown) {
  if (loadingObject) loadingObject->SetActive(shown);
}

ImageLoadCallback ImageURLLoader::EndingWith(ImageLoadCallback callback) {
  // Calls the callback even if this loader has been deleted meanwhile.
  return {Forever(), [loader = Ref<ImageURLLoader>(this), callback](const ImageLoadProcessResult& result) {
            // Only the hiding is delayed, and the callback gets its result at once. The result is
            // not tested here, so the loading object also goes away after a failed load.
            if (loader) Tween::After(loader, kLoadingLingers, [loader] { loader->ShowLoading(false); });
            callback(result);
          }};
}
