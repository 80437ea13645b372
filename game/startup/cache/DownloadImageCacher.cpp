/*
 * Serves pictures from stored files or from the web, with a queue that limits how many load at
 * once. Requests go through AddImageLoadProcess, which either runs Load directly or queues the
 * process for StartWaitingLoads. When Load ends, it frees its place and calls StartWaitingLoads
 * again, which keeps the queue moving.
 */
#include "game/startup/cache/DownloadImageCacher.h"

#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/web/Web.h"

REGISTER(DownloadImageCacher);

namespace {

TexturePtr ReadStored(const std::string& path) {
  std::optional<Picture> picture = Picture::Decode(UserFiles::Read(path).value_or(""));
  return picture ? Texture::Of(std::move(*picture)) : nullptr;
}

}  // namespace

void DownloadImageCacher::Describe(Description<DownloadImageCacher>& type) {
  type.Base<DownloadCacher>().Field("maxDownloadProcessCount", &DownloadImageCacher::maxDownloadProcessCount);
}

void DownloadImageCacher::OnCreated() {
  if (!Instance) Instance = this;
}

void DownloadImageCacher::OnStartDownloadImage(std::string url, ImageLoadCallback callback) {
  AddImageLoadProcess(std::make_shared<LoadImageProcess>(LoadImageProcess{url, {}, std::move(callback)}), false);
}

void DownloadImageCacher::OnStartDownloadImage(std::string url, std::string folderName, ImageLoadCallback callback) {
  // Only the callback is moved. The last argument still needs url and folderName, and C++ doesn't
  // fix the order in which arguments are evaluated.
  AddImageLoadProcess(std::make_shared<LoadImageProcess>(LoadImageProcess{url, folderName, std::move(callback)}),
                      IsImageCacheAvailableLocally(url, folderName));
}

bool DownloadImageCacher::IsImageCacheAvailableLocally(std::string_view url, std::string_view folderName) const {
  return UserFiles::Exists(PathOf(url, folderName));
}

void DownloadImageCacher::AddImageLoadProcess(const Process& process, bool startAtOnce) {
  if (startAtOnce) {
    // This load is in neither list, so it doesn't count towards the limit, even if the stored file
    // can't be decoded and Load has to download it.
    RunAlways(Load(process));
    return;
  }
  process->loadImageProcessState = LoadImageProcessState::WAITING_TO_START_PROCESS;
  AllLoadImageProcesses.push_back(process);
  StartWaitingLoads();
}

void DownloadImageCacher::StartWaitingLoads() {
  // A stored picture is loaded inside this loop, and then calls this function again. Without the check, a long queue of
  // them would nest too deeply.
  if (std::exchange(isStartingLoads, true)) return;
  // The condition is checked anew after each start. With a limit of 1, a stored picture finishes
  // inside RunAlways and removes itself from the active list, so the loop goes straight on to the
  // next one.
  while (!AllLoadImageProcesses.empty() && std::ssize(CurrentActiveLoadImageProcesses) < maxDownloadProcessCount) {
    CurrentActiveLoadImageProcesses.push_back(AllLoadImageProcesses.front());
    AllLoadImageProcesses.erase(AllLoadImageProcesses.begin());
    RunAlways(Load(CurrentActiveLoadImageProcesses.back()));
  }
  isStartingLoads = false;
}

// The process is taken by value, so the routine shares its ownership and can still use it after it
// has left the lists.
Routine DownloadImageCacher::Load(Process process) {
  process->loadImageProcessState = LoadImageProcessState::LOADING;
  const std::string path = PathOf(process->imageURLPath, process->folderName);
  process->imageTexture = ReadStored(path);
  if (!process->imageTexture) {
    const Request request = Web::Picture(process->imageURLPath);
    co_await request;
    if (request.Succeeded()) {
      process->imageTexture = request.Sprite()->texture;
      UserFiles::Write(path, request.Bytes());
    } else {
      Log::Info(request.Error());
    }
  }
  // The callback runs while this load still holds its place. With a limit of 1, a picture
  // requested from the callback is therefore queued, and starts only after the erase below.
  process->callback({process->imageURLPath, process->imageTexture != nullptr, process->imageTexture});
  process->loadImageProcessState = LoadImageProcessState::LOADED;
  std::erase(CurrentActiveLoadImageProcesses, process);
  StartWaitingLoads();
}
