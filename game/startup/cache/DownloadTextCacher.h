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

// Texts from the web, downloaded once in a clearing period. A callback hears its result once, for a stored text inside
// the call. A text that cannot be stored is delivered all the same.
class DownloadTextCacher final : public DownloadCacher {
 public:
  // The first one made.
  static inline Ref<DownloadTextCacher> Instance;

  DownloadTextCacher() : DownloadCacher("TextCache") {}

  void OnStartDownloadText(std::string url, TextLoadCallback callback);
  void OnStartDownloadText(std::string url, std::string folderName, TextLoadCallback callback);
  void ClearTextCache() { Clear(); }

  void OnCreated() override;

 private:
  Routine Load(LoadTextProcess process);
};
