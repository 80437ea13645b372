#pragma once

#include <memory>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/startup/delivery/screens/DownloadBar.h"
#include "game/startup/delivery/screens/DownloadReport.h"

// A small progress bar that downloads one area, even while it is hidden. If the bar is deleted, MyAssetBundleManager
// downloads the rest.
class SmallPopAssetDownload final : public Component, public DownloadBar {
 public:
  static void Describe(Description<SmallPopAssetDownload>& type);

  void OnCreated() override { TieLabelToBar(); }
  void OnDestroyed() override { HandOverToManager(); }
  void OnQuit() override;

  // `onFail` is called for each of the area's two bundles that fails, unless the first call deletes this object.
  void StartDownload(int area, Callback<> onSuccess, Callback<> onFail);
  void StopAllRoutineOfThisBehavior();

 private:
  Routine DownloadArea(int area, Callback<> onSuccess, Callback<> onFail);
  Routine Download(int area, DownloadStringType kind, float plus, Callback<> onFail);
  void OnResult(ResultData result, int area, const Callback<>& onFail);
  void HandOverToManager();

  // How the download went. The task popup reports this when it closes, and may have deleted the bar by then. So both
  // hold the report.
  std::shared_ptr<DownloadReport> report = std::make_shared<DownloadReport>();
  bool isDownFailed = false;
  int areaUnderWay = 0;
};
