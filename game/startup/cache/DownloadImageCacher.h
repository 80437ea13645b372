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

// Returns the whole picture as a sprite, with its pivot in the centre and 100 pixels per unit.
inline SpritePtr GetSprite(TexturePtr texture) { return Sprite::Of(std::move(texture)); }

}  // namespace TextureUtility

// Downloads pictures from the web and stores them until the cache is cleared. A callback is called once. If the picture
// is stored, this can happen before the function returns.
class DownloadImageCacher final : public DownloadCacher {
 public:
  // The cache that was created first.
  static inline Ref<DownloadImageCacher> Instance;
  static void Describe(Description<DownloadImageCacher>& type);

  DownloadImageCacher() : DownloadCacher("ImageCache") {}

  // Loads a picture when its turn comes. At most `maxDownloadProcessCount` pictures load at the same time.
  void OnStartDownloadImage(std::string url, ImageLoadCallback callback);
  // Like the function above, but a stored picture doesn't wait for its turn.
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
  // The pictures that wait for their turn.
  std::vector<Process> AllLoadImageProcesses;
  bool isStartingLoads = false;
};
