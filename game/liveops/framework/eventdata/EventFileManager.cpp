#include "game/liveops/framework/eventdata/EventFileManager.h"

#include "engine/json/Format.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/web/Web.h"
#include "game/board/core/source/UserFirebaseGroupHandler.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/remote/FirebaseRemoteConfigManager.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

std::string EventFileManager::ServerUrl() { return MyAssetBundleManager::GetAndroidBundleLink() + "{0}/{1}.json"; }

Routine EventFileManager::LoadEventDataIE(std::string FileName, Callback<const std::optional<std::string>&> callback) {
  if (Strings::Trim(FileName).empty() || InternetChecker::IsInternetOff()) co_return callback(std::nullopt);
  while (FileName.ends_with('\n')) FileName.pop_back();
  co_await Until([] { return FirebaseRemoteConfigManager::IsInitlized; });

  const std::string link = Format(ServerUrl(), Strings::Lower(UserFirebaseGroupHandler::MyLevelUserGroup()), FileName);
  Log::Info("link: ", link);
  const Request request = Web::Get(link);
  co_await request;
  if (!request.Succeeded()) {
    // Without a network, a failed download is no error.
    const LogKind kind = InternetChecker::IsInternetOff() ? LogKind::Warning : LogKind::Error;
    Log::Write(kind, Concat("LoadEventData Error[", FileName, "]: ", request.Error()));
    co_return callback(std::nullopt);
  }
  callback(Strings::Replace(Strings::Replace(request.Text(), "\t", ","), "\r\n", "\n"));
}

void EventFileManager::Fail(std::string_view FileName, std::string_view why) {
  IsFaulted = true;
  Log::Error("LoadEventData Error[", FileName, "]: ", why);
}
