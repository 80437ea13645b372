#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "game/startup/cache/DownloadCacher.h"

struct TextLoadProcessResult {
  bool isLoadSuccessfull = false;
  std::string text;
};
using TextLoadCallback = Callback<const TextLoadProcessResult&>;

enum class LoadTextProcessState { NONE, LOADING, LOADED };

struct LoadTextProcess {
  std::string textURLPath;
  std::string folderName;
  TextLoadCallback callback;
  std::string text;
  LoadTextProcessState loadTextProcessState = LoadTextProcessState::NONE;
};

// Downloads texts from the web and stores them until the cache is cleared. A callback is called once, and for a stored
// text before the function returns. It also gets a text that can't be stored.
class DownloadTextCacher final : public DownloadCacher {
 public:
  // The cache that was created first.
  static inline Ref<DownloadTextCacher> Instance;

  DownloadTextCacher() : DownloadCacher("TextCache") {}

  void OnStartDownloadText(std::string url, TextLoadCallback callback);
  void OnStartDownloadText(std::string url, std::string folderName, TextLoadCallback callback);
  void ClearTextCache() { Clear(); }

  void OnCreated() override;

 private:
  Routine Load(LoadTextProcess process);
};
