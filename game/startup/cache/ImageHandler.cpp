/*
 * Keeps one picture in a fixed file and offers it as a sprite. A download doesn't show its picture
 * directly: it writes the file and then goes through LoadStored, as a stored picture does.
 * OnIconLoaded is raised only after that has succeeded.
 */
#include "game/startup/cache/ImageHandler.h"

#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/web/Web.h"

REGISTER(ImageHandler);

namespace {

std::string FileOnDisk() { return UserFiles::PathOf(ImageHandler::localFilePath).string(); }

}  // namespace

void ImageHandler::OnCreated() {
  if (!instance) instance = this;
}

void ImageHandler::OnStart() { Log::Info("Local file path: ", FileOnDisk()); }

void ImageHandler::OfflineAdImageCache(std::string url) {
  // The address isn't compared, so a stored picture is used even if it came from another one.
  // ForcellyDownload replaces it.
  if (UserFiles::Exists(localFilePath)) return LoadStored();
  ForcellyDownload(std::move(url));
}

void ImageHandler::ForcellyDownload(std::string url) { Run(Download(std::move(url))); }

Routine ImageHandler::Download(std::string url) {
  const Request request = Web::Picture(url);
  co_await request;
  // Decoding before the write keeps a reply that isn't a picture from replacing the stored file.
  const std::optional<Picture> picture = request.Succeeded() ? Picture::Decode(request.Bytes()) : std::nullopt;
  if (!picture) co_return Log::Error("Failed to download image: ", request.Error());
  if (!UserFiles::Write(localFilePath, picture->ToPng())) co_return Log::Error("Failed to save image: ", FileOnDisk());
  Log::Info("Image saved successfully at: ", FileOnDisk());
  LoadStored();
}

void ImageHandler::LoadStored() {
  std::optional<Picture> picture = Picture::Decode(UserFiles::Read(localFilePath).value_or(""));
  if (!picture) return Log::Error("File not found at: ", FileOnDisk());
  // The icon is set before the event, so that listeners already find the new one.
  icon = Sprite::Of(std::move(*picture));
  Log::Info("Image loaded and displayed successfully.");
  OnIconLoaded.Raise(icon);
}
