/*
 * Requests the image at `url` and puts it on the sprite view when the result arrives, either from
 * OnStart or when another class calls OnStartLoadImage.
 */
#include "game/startup/shelf/SpriteURLLoader.h"

#include "engine/draw/SpriteView.h"
#include "game/startup/cache/DownloadImageCacher.h"

REGISTER(SpriteURLLoader);

void SpriteURLLoader::Describe(Description<SpriteURLLoader>& type) {
  type.Field("url", &SpriteURLLoader::url)
      .Field("spriteRenderer", &SpriteURLLoader::spriteRenderer)
      .Field("isLoadOnStart", &SpriteURLLoader::isLoadOnStart);
}

void SpriteURLLoader::OnStart() {
  if (isLoadOnStart) OnStartLoadImage();
}

void SpriteURLLoader::OnStartLoadImage() {
  if (url.empty()) return;
  const auto show = [this](const ImageLoadProcessResult& result) {
    // `url` may have changed since the request. A result for the earlier address is dropped, so it
    // can't replace the newer picture.
    if (!result.isLoadSuccessfull || !spriteRenderer || result.loadURL != url) return;
    spriteRenderer->SetSprite(TextureUtility::GetSprite(result.loadedImage));
  };
  DownloadImageCacher::Instance->OnStartDownloadImage(url, {this, show});
}
