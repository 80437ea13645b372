#pragma once

#include <memory>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/startup/delivery/screens/DownloadBar.h"
#include "game/startup/delivery/screens/DownloadReport.h"

// A small bar that downloads one area. It goes on while it is hidden; when it is destroyed, the manager does the rest.
class SmallPopAssetDownload final : public Component, public DownloadBar {
 public:
  static void Describe(Description<SmallPopAssetDownload>& type);

  void OnCreated() override { TieLabelToBar(); }
  void OnDestroyed() override { HandOverToManager(); }
  void OnQuit() override;

  // `onFail` runs for each of the two bundles that fails, unless it destroys the widget.
  void StartDownload(int area, Callback<> onSuccess, Callback<> onFail);
  void StopAllRoutineOfThisBehavior();

 private:
  Routine DownloadArea(int area, Callback<> onSuccess, Callback<> onFail);
  Routine Download(int area, DownloadStringType kind, float plus, Callback<> onFail);
  void OnResult(ResultData result, int area, const Callback<>& onFail);
  void HandOverToManager();

  // Shared with the task popup, which makes its cards anew when an episode has come.
  std::shared_ptr<DownloadReport> report = std::make_shared<DownloadReport>();
  bool isDownFailed = false;
  int areaUnderWay = 0;
};
