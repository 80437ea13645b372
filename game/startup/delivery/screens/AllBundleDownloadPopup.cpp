/*
 * Downloads the bundles of one area or of all pending areas while the popup shows the progress.
 * Both buttons pass through Begin, which admits one download at a time; then DownloadArea fetches
 * an area's bundles one after another, and Complete fills the bar and closes the popup. If the
 * area that the story has reached was replaced by a newer version, the game restarts instead of
 * just closing the popup. areaUnderWay remembers the unfinished area, so that the manager can go
 * on with it when the popup is disabled.
 */
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"

#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/HudPort.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/DownloadCanvasScript.h"
#include "game/startup/loading/QuitHelper.h"

REGISTER(AllBundleDownloadPopup);

namespace {

constexpr int kBundlesPerArea = 2;
constexpr int kPasses = 2;
constexpr float kSingleAreaSetupDelay = 0.1f;
constexpr float kSingleAreaStartDelay = 1;
constexpr float kRestartDelay = 1.5f;

}  // namespace

void AllBundleDownloadPopup::Describe(Description<AllBundleDownloadPopup>& type) {
  type.Base<BundleDownloadPopup>()
      .Field("AreaDownloadTextInfo", &AllBundleDownloadPopup::AreaDownloadTextInfo)
      .Field("currentAreaText", &AllBundleDownloadPopup::currentAreaText)
      .Field("currentAreaButton", &AllBundleDownloadPopup::currentAreaButton)
      .Field("AllAreaButton", &AllBundleDownloadPopup::AllAreaButton)
      .Call("StartDownload", &AllBundleDownloadPopup::StartDownload)
      .Call("StartCurrentAreaDownload", &AllBundleDownloadPopup::StartCurrentAreaDownload);
}

void AllBundleDownloadPopup::OnEnabled() {
  const bool isOnline = !InternetChecker::IsInternetOff();
  AnalyticsPort::Get().DownloadEvent({{"Pop-up", "Open"}, {"Internet", isOnline ? "True" : "False"}});
  // An area that is already usable can only need a newer version, so it gets the update header;
  // otherwise both ways are the same.
  if (IsAutoDownload && isOnline) IsUpdate() ? ShowUpdatePopup() : AutoDownloadEpisode();
}

void AllBundleDownloadPopup::OnDisabled() {
  // The flag holds for one opening and must be set again before the next.
  IsAutoDownload = false;
  ReportClose();
  const Ref<MyAssetBundleManager> manager = MyAssetBundleManager::instance;
  // The exchange empties areaUnderWay, so the area is handed over only once. After a completed or
  // failed area it is already empty and nothing is handed over.
  if (manager && areaUnderWay) manager->FinishAreaDownload(*std::exchange(areaUnderWay, std::nullopt));
}

void AllBundleDownloadPopup::OnQuit() {
  AnalyticsPort::Get().DownloadEvent({{"Download", QuitStatus()}, {"DownloadMin", GetDownloadMin()}});
}

void AllBundleDownloadPopup::StartDownload() {
  // The answer may come later, so Begin is called inside it. If two presses lead to two answers,
  // the second finds downloadRoutine set and starts nothing.
  InternetChecker::IsInternetSlow({this, [this](bool slow) {
                                     if (slow) return NoInternetToast();
                                     if (Begin()) downloadRoutine = Run(DownloadAllAreas());
                                   }});
}

// Downloads SpecificArea, so OfferArea must have set it first, as AutoDownloadEpisode does.
void AllBundleDownloadPopup::StartCurrentAreaDownload() {
  if (Begin()) downloadRoutine = Run(DownloadSpecificArea());
}

void AllBundleDownloadPopup::AutoDownloadEpisode() {
  const Ref<MyAssetBundleManager> manager = MyAssetBundleManager::instance;
  const int area = MyAssetBundleManager::ActiveArea();
  if (!manager->IsAreaAvailableInAssetBundle(area) || !manager->NeedsDownload(area)) {
    return currentAreaButton->Object().SetActive(false);
  }
  OfferArea(area, Terms::Get("This Episode"));
  if (InternetChecker::IsConnectedtoInternet()) StartCurrentAreaDownload();
}

void AllBundleDownloadPopup::ShowUpdatePopup() {
  AutoDownloadEpisode();
  HeaderText->SetTerm("Update Area");
}

void AllBundleDownloadPopup::SetSingleAreaDownload() {
  Tween::After(this, kSingleAreaSetupDelay, [this] {
    currentAreaButton->Object().SetActive(true);
    AllAreaButton->Object().SetActive(false);
    SetSpecificArea(MyAssetBundleManager::ActiveArea());
  });
}

// Changes nothing if the area is up to date; SpecificArea then keeps its earlier value.
void AllBundleDownloadPopup::SetSpecificArea(int area) {
  if (!MyAssetBundleManager::instance->NeedsDownload(area)) return;
  OfferArea(area, Terms::Get("This Episode : {0}", {area}));
}

void AllBundleDownloadPopup::OfferArea(int area, const std::string& label) {
  SpecificArea = area;
  currentAreaButton->Object().SetActive(true);
  if (AllAreaButton->Object().IsActive()) currentAreaText->SetPlain(label);
}

bool AllBundleDownloadPopup::IsUpdate() {
  return MyAssetBundleManager::instance->IsAreaLocallyCached(MyAssetBundleManager::ActiveArea());
}

bool AllBundleDownloadPopup::Begin() {
  // The running download is checked first, so a second press doesn't touch the download section
  // either.
  if (downloadRoutine || !ShowDownloadSection()) return false;
  BeginDownload();
  FinalCaption = CaptionAssets;
  isReloadScene = false;
  return true;
}

Routine AllBundleDownloadPopup::DownloadAllAreas() {
  const Ref<MyAssetBundleManager> manager = MyAssetBundleManager::instance;
  TotalAreaToDownload = kBundlesPerArea * manager->GetTotalPendingDownloadsAreaCount();
  UpdateDownloadText();
  float plus = 0;
  for (const int area : manager->BundledAreas()) {
    // Asked again at each area's turn, because its download may have been started elsewhere since
    // the total was counted.
    if (!manager->IsAreaPending(area)) continue;
    co_await DownloadArea(area, plus);
    UpdateDownloadText();
    plus += kFull / float(TotalAreaToDownload);
  }
  co_await Complete();
}

Routine AllBundleDownloadPopup::DownloadSpecificArea() {
  TotalAreaToDownload = kBundlesPerArea;
  UpdateDownloadText();
  co_await Seconds(kSingleAreaStartDelay);
  // The second pass runs only if the area still needs its bundle after the first. The bar then
  // starts from half of kFull instead of 0.
  for (int pass = 0; pass < kPasses && MyAssetBundleManager::instance->NeedsDownload(SpecificArea); ++pass) {
    co_await DownloadArea(SpecificArea, float(pass) * kFull / kPasses);
  }
  Assets::FreeUnused();
  co_await Complete();
}

Routine AllBundleDownloadPopup::DownloadArea(int area, float plus) {
  areaUnderWay = area;
  // Must be asked before the download. Afterwards the area is on the device in either case, and
  // even a first download would end in a restart. Other areas leave the flag as it is, so the
  // restart isn't forgotten when more areas follow.
  if (area == MyAssetBundleManager::ActiveArea()) isReloadScene = IsUpdate();
  ++TotalAreaDownloaded;
  FinalCaption = CaptionAssets;
  UpdateDownloadText();
  for (const DownloadStringType kind : kBundlesOfAnArea) {
    Routine step = Download(area, kind, plus, TotalAreaToDownload, {this, &AllBundleDownloadPopup::OnBundleFailed});
    co_await step;
  }
  FinalCaption = CaptionAssets2;
  // Cleared only after the last bundle; until then, disabling the popup passes the area to
  // FinishAreaDownload.
  areaUnderWay.reset();
}

Routine AllBundleDownloadPopup::Download(int area, DownloadStringType kind, float plus, int divide, Callback<> fail) {
  // The question is about the area, not the kind: once the area's own bundle is up to date, any
  // kind still to come is skipped.
  if (!MyAssetBundleManager::instance->NeedsDownload(area)) co_return;
  Routine bundle = Fetch(area, kind, plus, divide, fail);
  co_await bundle;
}

void AllBundleDownloadPopup::OnBundleFailed() {
  EndDownload(DownloadStatus::Fail);
  // A failed area is not under way any more, so closing the popup later doesn't make the manager
  // try it again.
  areaUnderWay.reset();
  OnFailCallBack();
}

Routine AllBundleDownloadPopup::Complete() {
  // The bar is filled before the status changes and the popup closes, so the player sees the
  // download finish.
  co_await FillBarAndLinger();
  EndDownload(DownloadStatus::Complete);
  CloseThisPopup(true);
}

void AllBundleDownloadPopup::UpdateDownloadText() {
  ShowCaption(*AreaDownloadTextInfo, TotalAreaDownloaded, TotalAreaToDownload);
}

void AllBundleDownloadPopup::CloseThisPopup(bool CheckState) {
  // With false the popup just closes: the download buttons stay as they are, and there is no
  // restart even if isReloadScene is set.
  if (!CheckState) return Close();
  CurrentDownloadStatus = DownloadStatus::Complete;
  if (DownloadCanvasScript::Instance) DownloadCanvasScript::Instance->CheckForDownloadButton();
  HudPort::Get().HideDownloadButton();
  // The exchange clears the flag, so a further call closes the popup instead of scheduling a
  // second restart.
  if (!std::exchange(isReloadScene, false)) return Close();
  Tween::After(this, kRestartDelay, [] { QuitHelper::RestartGame("AllBundleDownloadPopup"); });
}
