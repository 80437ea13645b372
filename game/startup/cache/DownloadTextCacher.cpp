/*
 * Delivers a text from its stored file, or downloads it and stores it for the next request. Each
 * request runs as its own routine, without a queue or a limit, so two requests for the same
 * address can both download if neither has stored the text yet.
 */
#include "game/startup/cache/DownloadTextCacher.h"

#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/web/Web.h"

REGISTER(DownloadTextCacher);

void DownloadTextCacher::OnCreated() {
  if (!Instance) Instance = this;
}

void DownloadTextCacher::OnStartDownloadText(std::string url, TextLoadCallback callback) {
  OnStartDownloadText(std::move(url), {}, std::move(callback));
}

void DownloadTextCacher::OnStartDownloadText(std::string url, std::string folderName, TextLoadCallback callback) {
  RunAlways(Load({std::move(url), std::move(folderName), std::move(callback)}));
}

Routine DownloadTextCacher::Load(LoadTextProcess process) {
  process.loadTextProcessState = LoadTextProcessState::LOADING;
  const std::string path = PathOf(process.textURLPath, process.folderName);
  process.text = UserFiles::Read(path).value_or("");
  // An empty stored file counts as missing and leads to a new download. An empty text that was
  // just downloaded still counts as loaded.
  bool isLoaded = !process.text.empty();
  if (!isLoaded) {
    const Request request = Web::Get(process.textURLPath);
    co_await request;
    isLoaded = request.Succeeded();
    if (isLoaded) {
      process.text = request.Text();
      UserFiles::Write(path, process.text);
    } else {
      Log::Info(request.Error());
    }
  }
  process.callback({isLoaded, process.text});
  process.loadTextProcessState = LoadTextProcessState::LOADED;
}
