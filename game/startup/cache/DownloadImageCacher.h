#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Callback.h"
#include "game/startup/cache/DownloadCacher.h"

struct ImageLoadProcessResult {
  std::string loadURL;
  bool isLoadSuccessfull = false;
  TexturePtr loadedImage;
};
using ImageLoadCallback = Callback<const ImageLoadProcessResult&>;

enum class LoadImageProcessState { NONE, WAITING_TO_START_PROCESS, LOADING, LOADED };

struct LoadImageProcess {
  std::string imageURLPath;
  std::string folderName;
  ImageLoadCallback callback;
  TexturePtr imageTexture;
  LoadImageProcessState loadImageProcessState = LoadImageProcessState::NONE;
};

namespace TextureUtility {

// The whole picture around its centre, with 100 pixels in a unit.
inline SpritePtr GetSprite(TexturePtr texture) { return Sprite::Of(std::move(texture)); }

}  // namespace TextureUtility

// Pictures from the web, downloaded once in a clearing period. A callback hears its result once, for a stored picture
// possibly inside the call.
class DownloadImageCacher final : public DownloadCacher {
 public:
  // The first one made.
  static inline Ref<DownloadImageCacher> Instance;
  static void Describe(Description<DownloadImageCacher>& type);

  DownloadImageCacher() : DownloadCacher("ImageCache") {}

  // Waits for a free place.
  void OnStartDownloadImage(std::string url, ImageLoadCallback callback);
  // Waits only when the picture is not on the device.
  void OnStartDownloadImage(std::string url, std::string folderName, ImageLoadCallback callback);
  bool IsImageCacheAvailableLocally(std::string_view url, std::string_view folderName = {}) const;
  void ClearImageCache() { Clear(); }

  void OnCreated() override;

  int maxDownloadProcessCount = 1;

 private:
  using Process = std::shared_ptr<LoadImageProcess>;

  void AddImageLoadProcess(const Process& process, bool startAtOnce);
  void StartWaitingLoads();
  Routine Load(Process process);

  std::vector<Process> CurrentActiveLoadImageProcesses;
  // The loads that wait.
  std::vector<Process> AllLoadImageProcesses;
  bool isStartingLoads = false;
};
