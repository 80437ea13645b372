/*
 * Holds the steps that the download popups share. ShowDownloadSection comes first: it checks the
 * network and swaps the explanation for the progress bar. The popup's own routine then calls Fetch
 * for each bundle and FillBarAndLinger at the end. A failed bundle can be sent to OnFailCallBack,
 * which stops the routine kept in `downloadRoutine` and closes the popup.
 */
#include "game/startup/delivery/screens/BundleDownloadPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/globals/RuntimeStrings.h"
#include "game/core/services/InternetChecker.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

namespace {

constexpr float kLingerSeconds = 0.2f;

}  // namespace

void BundleDownloadPopup::Describe(Description<BundleDownloadPopup>& type) {
  type.Base<GamePopup>()
      .Field("MySlider", &BundleDownloadPopup::MySlider)
      .Field("FillerPercentage", &BundleDownloadPopup::FillerPercentage)
      .Field("HeaderText", &BundleDownloadPopup::HeaderText)
      .Field("InfoSection", &BundleDownloadPopup::InfoSection)
      .Field("DownloadSection", &BundleDownloadPopup::DownloadSection)
      .Field("CloseButton", &BundleDownloadPopup::CloseButton);
}

void BundleDownloadPopup::NoInternetToast() { ToastMessageController::Show(RuntimeStrings::NoInternet); }

void BundleDownloadPopup::FailureToast() {
  constexpr int64_t kMegabyte = 1'000'000;
  const int64_t bytes = MyAssetBundleManager::instance->DiskBytesNeeded();
  // Zero means that disk space wasn't the problem, so the failure is put down to the network.
  if (bytes == 0) return NoInternetToast();
  // Rounds up to whole megabytes, so that the player never frees too little: 1,500,000 bytes
  // become 2, and exactly 2,000,000 stay 2.
  ToastMessageController::Show(Terms::Get("Download.NoRoom", {(bytes + kMegabyte - 1) / kMegabyte}), false);
}

void BundleDownloadPopup::OnCreated() { TieLabelToBar(); }

void BundleDownloadPopup::OnEscapePressed() {
  // ShowDownloadSection makes the button non-interactable, so this check also blocks Escape during
  // a download.
  if (CloseButton && CloseButton->Object().IsActiveInTree() && CloseButton->IsInteractable())
    GamePopup::OnEscapePressed();
}

void BundleDownloadPopup::TurnOffCloseButtonInterection() { CloseButton->SetInteractable(false); }

void BundleDownloadPopup::OnFailCallBack() {
  FailureToast();
  // Stop the routine before closing. Otherwise it would go on after the failed bundle and ask for
  // the next one.
  downloadRoutine.Stop();
  CloseThisPopup(false);
}

bool BundleDownloadPopup::ShowDownloadSection() {
  // Check this before changing anything. If it returns false, the explanation is still visible and
  // the close button still works.
  if (InternetChecker::IsInternetOff()) {
    NoInternetToast();
    return false;
  }
  TurnOffCloseButtonInterection();
  InfoSection->SetActive(false);
  DownloadSection->SetActive(true);
  return true;
}

void BundleDownloadPopup::ShowCaption(Text& line, int begun, int all) const {
  // Set `FinalCaption` before the first call. In its text, {0} is `begun` and {1} is `all`.
  line.SetPlain(Terms::Get(FinalCaption, {begun, all}));
}

Routine BundleDownloadPopup::Fetch(int number, DownloadStringType kind, float plus, int divide, Callback<> fail,
                                   Callback<Ref<Bundle>> bundle) {
  const auto onProgress = [this, plus, divide](float share) { ShowProgress(share, plus, divide); };
  const auto onResult = [number, fail](ResultData result) {
    if (result == ResultData::Failed) fail();
    LogResult(result, number);
  };
  return MyAssetBundleManager::instance->GetAssetBundle(number, kind, {this, onProgress}, {this, onResult},
                                                        std::move(bundle));
}

Routine BundleDownloadPopup::FillBarAndLinger() {
  FillBar();
  // FillBar only starts the slide. Without this wait the caller would go on at once and could
  // close the popup before the bar is seen to move.
  co_await Seconds(kLingerSeconds);
}
