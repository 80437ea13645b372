#include "game/startup/delivery/screens/SmallPopAssetDownload.h"

#include "engine/time/Routine.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/AnalyticsPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/BundleDownloadPopup.h"

REGISTER(SmallPopAssetDownload);

namespace {

constexpr char kTaskPopup[] = "TasksPopup";
constexpr float kPauseAfterBundle = 0.2f;

}  // namespace

void SmallPopAssetDownload::Describe(Description<SmallPopAssetDownload>& type) {
  type.Field("MySlider", &SmallPopAssetDownload::MySlider)
      .Field("FillerPercentage", &SmallPopAssetDownload::FillerPercentage);
}

void SmallPopAssetDownload::OnQuit() {
  // Each episode's card has such a bar. Report only the one that has downloaded something.
  if (report->currentDownloadTime == 0) return;
  AnalyticsPort::Get().DownloadEvent({{"DownloadMin", report->GetDownloadMin()}, {"Download", report->QuitStatus()}});
}

void SmallPopAssetDownload::StartDownload(int area, Callback<> onSuccess, Callback<> onFail) {
  GamePopup* const popup = PopupManager::Instance ? PopupManager::Instance->GetActivePopup() : nullptr;
  if (popup && popup->Data.Name == kTaskPopup) popup->Data.Callback = {popup, [on = report] { on->ReportClose(); }};
  isDownFailed = false;
  if (!InternetChecker::IsConnectedtoInternet()) {
    BundleDownloadPopup::NoInternetToast();
    StopAllRoutineOfThisBehavior();
    return onFail();
  }
  RunFor(this, DownloadArea(area, std::move(onSuccess), std::move(onFail)));
}

void SmallPopAssetDownload::StopAllRoutineOfThisBehavior() {
  StopAllOf(this);
  HandOverToManager();
}

void SmallPopAssetDownload::HandOverToManager() {
  const Ref<MyAssetBundleManager> manager = MyAssetBundleManager::instance;
  if (!report->isDownloadRunning || !manager) return;
  // When the last file has arrived, the task popup creates its cards again. This deletes the bar before DownloadArea
  // can report the success.
  const bool hasCome = !manager->NeedsDownload(areaUnderWay);
  report->EndDownload(hasCome ? DownloadStatus::Complete : report->CurrentDownloadStatus);
  manager->FinishAreaDownload(areaUnderWay);
}

Routine SmallPopAssetDownload::DownloadArea(int area, Callback<> onSuccess, Callback<> onFail) {
  report->BeginDownload();
  areaUnderWay = area;
  // An earlier attempt may have failed in the middle. Nothing of that bundle was kept.
  MySlider->SetValue(0);
  // Each bundle fills its own part of the bar. Otherwise the bar would be full before the room has arrived.
  float plus = 0;
  for (const DownloadStringType kind : kBundlesOfAnArea) {
    Routine step = Download(area, kind, plus, onFail);
    co_await step;
    plus += kFull / std::size(kBundlesOfAnArea);
  }
  report->EndDownload(isDownFailed ? DownloadStatus::Fail : DownloadStatus::Complete);
  if (isDownFailed) co_return;
  onSuccess();
}

Routine SmallPopAssetDownload::Download(int area, DownloadStringType kind, float plus, Callback<> onFail) {
  const Ref<MyAssetBundleManager> manager = MyAssetBundleManager::instance;
  if (manager->NeedsDownload(area)) {
    const auto onProgress = [this, plus](float share) { ShowProgress(share, plus, std::size(kBundlesOfAnArea)); };
    const auto onResult = [this, area, onFail](ResultData result) { OnResult(result, area, onFail); };
    Routine bundle = manager->GetAssetBundle(area, kind, {this, onProgress}, {this, onResult});
    co_await bundle;
  }
  co_await Seconds(kPauseAfterBundle);
}

void SmallPopAssetDownload::OnResult(ResultData result, int area, const Callback<>& onFail) {
  LogResult(result, area);
  if (result == ResultData::Success) return;
  isDownFailed = true;
  onFail();
  BundleDownloadPopup::FailureToast();
}
