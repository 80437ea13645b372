/*
 * Brings the missing level packs onto the device. StartDownload runs one routine that goes through
 * the packs in order, skips those already cached and waits for each download before the next. The
 * popup closes after the last pack or at the first failure.
 */
#include "game/startup/delivery/screens/LevelBundleDownloadPopup.h"

#include "engine/bundles/Bundle.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(LevelBundleDownloadPopup);

void LevelBundleDownloadPopup::Describe(Description<LevelBundleDownloadPopup>& type) {
  type.Base<BundleDownloadPopup>()
      .Field("LevelDownloadTextInfo", &LevelBundleDownloadPopup::LevelDownloadTextInfo)
      .Field("currentLevelText", &LevelBundleDownloadPopup::currentLevelText)
      .Call("StartDownload", &LevelBundleDownloadPopup::StartDownload);
}

void LevelBundleDownloadPopup::StartDownload() {
  // The section is shown first, and a second call doesn't start another routine while one is
  // running.
  if (ShowDownloadSection() && !downloadRoutine) downloadRoutine = Run(DownloadAllPacks());
}

void LevelBundleDownloadPopup::ShowUpdatePopup() {
  // This also turns off Escape, which needs a visible close button.
  CloseButton->Object().SetActive(false);
  HeaderText->SetTerm("Update Level");
  currentLevelText->SetTerm("Update");
}

Routine LevelBundleDownloadPopup::DownloadAllPacks() {
  const Ref<MyAssetBundleManager> manager = MyAssetBundleManager::instance;
  // Counted once, before the loop, because each finished pack lowers the number still pending. The
  // caption and the shares of the bar need the total from the start.
  TotalLevelBundleToDownload = manager->GetTotalPendingDownloadsLevelCount();
  // UpdateDownloadText reads this key, so set it first.
  FinalCaption = "downloading Game levels...";
  UpdateDownloadText();
  float plus = 0;
  for (const LevelBundleBinder& pack : manager->GetAllLevelbundleBinder()) {
    if (manager->isLevelLocallyCached(pack.StartIndex)) continue;
    // Raised before the download, so the caption counts the pack under way: the first of four
    // shows 1 and 4.
    ++TotalLevelBundleDownloaded;
    UpdateDownloadText();
    co_await Download(pack.StartIndex, plus, TotalLevelBundleToDownload);
    // With four missing packs each one gets 25 points, so the third begins at 50.
    plus += kFull / float(TotalLevelBundleToDownload);
  }
  co_await FillBarAndLinger();
  CloseThisPopup(true);
}

Routine LevelBundleDownloadPopup::Download(int level, float PlusFactor, int DivideFactor) {
  const auto onBundle = [level](Ref<Bundle> bundle) {
    DebugClass::DebugErrorMessage("Download ", level);
    // The pack was fetched only to have it on the device, so it is closed at once and not used
    // here.
    if (bundle) bundle->Close();
  };
  return Fetch(level, DownloadStringType::MansionLevelsString, PlusFactor, DivideFactor,
               {this, &LevelBundleDownloadPopup::OnFailCallBack}, {this, onBundle});
}

void LevelBundleDownloadPopup::UpdateDownloadText() {
  ShowCaption(*LevelDownloadTextInfo, TotalLevelBundleDownloaded, TotalLevelBundleToDownload);
}
