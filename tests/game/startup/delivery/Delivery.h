#pragma once

#include <gmock/gmock.h>

#include "engine/bundles/Bundles.h"
#include "engine/device/StandIns.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "engine/web/FakeWeb.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/Player.h"

using testing::ElementsAre;
using testing::IsEmpty;

inline constexpr char kAndroid[] = "https://content.test/tandrel/tilvessa/android/";
inline constexpr char kAllPopup[] = "AllBundleDownloadPopup";
inline constexpr char kNoInternet[] = "Please check your internet connection!";

inline MyAssetBundleManager& Manager() { return *MyAssetBundleManager::instance; }
inline CacheAssetBundlesController& Cache() { return *CacheAssetBundlesController::Instance; }
inline bool IsCached(std::string_view bundle) { return MyAssetBundleManager::IsLocallyCached(bundle); }

// Runs `body` on the main screen, once the game has settled there.
inline void AtHome(const PlayOptions& options, const std::function<void(Game&)>& body) {
  Play(options, [&](Game& game) {
    StandIns::AnswerAlways("Permissions.Request", "deny");
    GameSteps::GoHome(game);
    game.Advance(0.5);
    game.Web().ForgetRequested();
    body(game);
  });
}

// Downloads a bundle as a screen would. Returns all results that the screen would have got.
inline std::vector<ResultData> Download(Game& game, int number, DownloadStringType kind) {
  std::vector<ResultData> results;
  const Running download = Manager().Run(Manager().GetAssetBundle(
      number, kind, {Forever(), [] {}}, {Forever(), [&](ResultData result) { results.push_back(result); }}));
  game.Until("the download has ended", [&] { return !download; });
  game.Step(2);
  return results;
}

inline void DownloadArea(Game& game, int area) {
  for (const DownloadStringType kind : kBundlesOfAnArea) Download(game, area, kind);
}

// Asks the cache for the film of an area, and returns one entry for each answer.
inline std::vector<TemplatePtr> FilmsOf(Game& game, int area, double wait) {
  std::vector<TemplatePtr> films;
  const Tracked listener;
  Cache().GetStartingVideoFromAssetBundle(area, {&listener, [&](TemplatePtr film) { films.push_back(film); }});
  if (wait > 0) game.Advance(wait);
  return films;
}

// Returns the names of the files that the game has requested from the content server. Leaves out the ".sum" files,
// which hold the checksums of bundles.
inline std::vector<std::string> Fetched(Game& game) {
  const std::string start = Concat("GET ", kAndroid);
  std::vector<std::string> names;
  for (const std::string& question : game.Web().Requested()) {
    if (question.starts_with(start) && !question.ends_with(".sum")) names.push_back(question.substr(start.size()));
  }
  return names;
}

inline void UntilClosed(Game& game, const std::string& popup = kAllPopup, double limit = 20) {
  game.Until("the popup has closed", [&] { return !game.IsPopupOpen(popup); }, limit);
}

inline void SwitchTo(Game& game, const std::string& scene) {
  LoadingManager::Instance->Load(scene);
  game.Until("the curtain has opened", [] { return !LoadingManager::Instance->IsLoading(); }, 20);
}
