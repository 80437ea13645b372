/*
 * Connects an episode's card to the bar that downloads its area. The card supplies the area number
 * at each call, SmallPopAssetDownload does the download, and this class chooses between the
 * progress bar, the caption and neither.
 */
#include "game/startup/delivery/screens/EpsiodeDownloadInsideTaskPopup.h"

#include "engine/objects/GameObject.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/SmallPopAssetDownload.h"

REGISTER(EpsiodeDownloadInsideTaskPopup);

void EpsiodeDownloadInsideTaskPopup::Describe(Description<EpsiodeDownloadInsideTaskPopup>& type) {
  type.Field("DownloadProgress", &EpsiodeDownloadInsideTaskPopup::DownloadProgress)
      .Field("DownloadCaption", &EpsiodeDownloadInsideTaskPopup::DownloadCaption)
      .Field("DowonloadNow", &EpsiodeDownloadInsideTaskPopup::DowonloadNow);
}

void EpsiodeDownloadInsideTaskPopup::OnCreated() {
  // A card that was set beforehand is kept.
  if (!AboutRef) AboutRef = Object().GetAbove<I_EpisodeCard>();
}

void EpsiodeDownloadInsideTaskPopup::StartDownload(Callback<bool> finished) {
  if (!DowonloadNow) return finished(false);
  // Both callbacks below share one `finished` through the pointer. It is taken out before it is
  // called, because a download can report a failure for each of its two bundles, but the caller
  // must get a single answer.
  const auto finish = [this, waiting = std::make_shared<Callback<bool>>(std::move(finished))](bool arrived) {
    TurnOffDownloadView();
    std::exchange(*waiting, nullptr)(arrived);
  };
  DowonloadNow->StartDownload(AboutRef->GetEpisodeID(), {this, [finish] { finish(true); }},
                              {this, [finish] { finish(false); }});
}

void EpsiodeDownloadInsideTaskPopup::TurnOnDownloadView() {
  const bool isUnderWay = MyAssetBundleManager::instance->IsEpisodeDownloadRunning(AboutRef->GetEpisodeID());
  // Exactly one of the two is visible.
  Show(!isUnderWay, isUnderWay);
}

void EpsiodeDownloadInsideTaskPopup::CheckStatus() {
  // This only hides the view, once the area needs no download. TurnOnDownloadView shows it.
  if (!MyAssetBundleManager::instance->NeedsDownload(AboutRef->GetEpisodeID())) TurnOffDownloadView();
}

void EpsiodeDownloadInsideTaskPopup::Show(bool progress, bool caption) {
  DownloadProgress->SetActive(progress);
  DownloadCaption->SetActive(caption);
}
