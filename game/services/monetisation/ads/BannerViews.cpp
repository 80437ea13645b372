#include "game/services/monetisation/ads/BannerViews.h"

#include "engine/device/Ads.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/monetisation/ads/AdReports.h"
#include "game/services/monetisation/ads/AdsProvider.h"

namespace {

constexpr int kStatusLoaded = 1;
constexpr int kStatusFailed = 2;
constexpr double kBannerLifeHours = 1;
constexpr float kHiddenNoticeDelay = 0.2f;

// All lengths below are in dp, the unit for sizes on phones.
constexpr float kDpInAnInch = 160;
constexpr float kStripHeight = 50;
constexpr float kStandardWidth = 158;
constexpr float kStandardHeightShare = 0.4f;
constexpr float kLeaderboardWidthShare = 0.3f;
constexpr float kCenterLeftDivisor = 3.5f;

// The points of the screen for each AdPosition and for each BannerAdPoss, in the order of these enums. (0.5, 1) is the
// middle of the upper edge.
constexpr Vec2 kAnchorOfPosition[] = {{0.5f, 1}, {0.5f, 0}, {0, 1}, {1, 1}, {0, 0}, {1, 0}, {0.5f, 0.5f}};
constexpr Vec2 kAnchorOfPoss[] = {{0, 1}, {0.5f, 1}, {0.5f, 0}, {0, 1}, {1, 1}, {0, 0}, {1, 0}, {0.5f, 0.5f}, {1, 1}};

Vec2 ScreenInDp() {
  const Device& device = Device::Current();
  return Vec2(float(device.width), float(device.height)) * (kDpInAnInch / device.dotsPerInch);
}

// Returns the reason why no banner can be shown, for the log. Empty if banners are allowed.
std::string_view WhyNoBanner() {
  if (!InternetChecker::IsConnectedtoInternet()) return "!IsInternetAvailable()";
  if (!AdsProvider::canShowBannerAd) return "!canShowBannerAd";
  return AdsProvider::WantToShowAd() ? "" : "!WantToShowAd()";
}

}  // namespace

BannerViews::BannerViews(AdsProvider& provider) : provider(provider) {
  start.status = &GlobalVariable::StartBannerAdStatus;
  standard.status = &GlobalVariable::BannerAdStatus;
  leaderboard.status = &GlobalVariable::LanguageBannerAdStatus;
}

void BannerViews::Open(const AdsIDs& ids) {
  Open(start, ids.FinalAdaptiveBannerAdStartID, "");
  Open(standard, ids.FinalBannerAdID, "");
  // This banner has the same ad unit as the standard one. "#tall" makes it a separate object.
  Open(leaderboard, ids.FinalBannerAdID, "#tall");
}

void BannerViews::Open(View& view, std::string_view unitId, std::string_view name) {
  if (unitId.empty()) return;
  view.ad = &Ads::Of(AdNetwork::First).Unit(AdKind::Banner, Concat(unitId, name));
  view.ad->OnClicked.Add(this, [this] { Report(AdResultType::AdClick); });
  view.ad->OnReturned.Add(this, [this] {
    // Only the report says "BannerAdClose". CurrentBannerAdPopupType must not change, otherwise the screen with the
    // banner would never hide it.
    provider.AddByteBrewEvent(AdType::Banner, AdResultType::AdClosed, EnumName(BannedAdPopupTypes::BannerAdClose));
  });
  view.ad->OnPaid.Add(this, [](const AdPayment& payment) {
    AdReports::Paid(AdType::Banner, EnumName(CurrentBannerAdPopupType), payment);
  });
}

void BannerViews::ShowBannerAd(BannerAdPoss poss, AdSize adsize, BannedAdPopupTypes bannedAdPopupTypes,
                               bool isFullWidth, Callback<bool> BannerAdLoadResult) {
  if (const std::string_view why = WhyNoBanner(); !why.empty()) {
    DebugClass::DebugNormalMessage("AdsProvider.ShowBannerAd: ", why, " True");
    return BannerAdLoadResult(false);
  }
  CurrentBannerAdPopupType = bannedAdPopupTypes;
  View& view = isFullWidth ? start : adsize == AdSize::Leaderboard ? leaderboard : standard;
  view.isRunning = true;
  const Callback<bool> answer(this, [this, &view, BannerAdLoadResult](bool isLoaded) {
    BannerAdLoadResult(isLoaded);
    if (isLoaded) Show(view);
  });
  const bool mustReload = &view == &standard && std::exchange(ForceReloadBannerAd, false);
  if (IsFresh(view) && !mustReload) return answer(true);
  view.loadResult = answer;
  Load(view, poss);
}

bool BannerViews::IsFresh(const View& view) const {
  return view.exists && !view.isLoading && *view.status == kStatusLoaded &&
         (&view == &start || Clock::Utc() < view.expiry);
}

void BannerViews::Load(View& view, BannerAdPoss poss) {
  if (!view.ad || !WhyNoBanner().empty()) {
    // Tells the start screen that it gets no banner.
    if (&view == &start) *view.status = kStatusFailed;
    return std::exchange(view.loadResult, {})(false);
  }
  // The banner may still be loading, and may have been hidden in the meantime. It is wanted again now.
  view.exists = true;
  if (std::exchange(view.isLoading, true)) return;
  view.ad->Discard();
  const Vec2 anchor = size_t(poss) < std::size(kAnchorOfPoss) ? kAnchorOfPoss[size_t(poss)] : Vec2();
  Place(view, anchor, {0, poss == BannerAdPoss::CenterLeft ? -std::floor(ScreenInDp().y / kCenterLeftDivisor) : 0});
  DebugClass::DebugNormalMessage("|=>| Banner Ad: ", &view == &leaderboard ? "LeaderBoard " : "", "Loading banner ad.");
  view.ad->Load().Then(this, [this, &view](bool isLoaded) { OnLoaded(view, isLoaded); });
}

void BannerViews::OnLoaded(View& view, bool isLoaded) {
  view.isLoading = false;
  *view.status = isLoaded ? kStatusLoaded : kStatusFailed;
  if (isLoaded) view.expiry = Clock::Utc().AddHours(kBannerLifeHours);
  Report(isLoaded ? AdResultType::AdLoaded : AdResultType::AdFailedToLoad);
  std::exchange(view.loadResult, {})(isLoaded);
}

void BannerViews::Show(View& view) {
  if (!view.exists || !view.isRunning) return;
  // Cancels the delayed message that the last banner was hidden. Otherwise a window that has made room for this banner
  // would move back under it.
  hiddenNotice.Kill();
  if (&view == &start) GameDelegates::RaiseOnBannerAdLoaded();
  AdReports::CountForSession("banner");
  Report(AdResultType::AdShow);
  GameDelegates::Raise_OnBannerAdDisplay(true);
  view.ad->Show();
}

void BannerViews::HideBannerAd() {
  DebugClass::DebugNormalMessage("BannerAd Hide");
  bool hasView = false;
  for (View* const view : {&start, &standard, &leaderboard}) {
    view->loadResult = nullptr;
    view->isRunning = false;
    hasView |= view->exists;
    if (!view->exists) continue;
    view->ad->Hide();
    if (*view->status == kStatusLoaded && !view->ad->IsReady()) *view->status = kStatusFailed;
  }
  SetBannerPosition(AdPosition::BottomLeft, false);
  if (std::exchange(start.exists, false)) start.ad->Discard();
  if (!hasView) return;
  hiddenNotice.Kill();
  hiddenNotice = Tween::After(this, kHiddenNoticeDelay, [] { GameDelegates::Raise_OnBannerAdDisplay(false); });
}

void BannerViews::SetBannerPosition(AdPosition adPosition, bool ChangeLeaderBoard) {
  Place(ChangeLeaderBoard ? leaderboard : standard, kAnchorOfPosition[size_t(adPosition)]);
}

void BannerViews::PositionBannerLeftCenter() {
  Place(leaderboard, {0, 1}, {0, -std::floor((ScreenInDp().y - kStripHeight) / 2)});
}

void BannerViews::Place(View& view, Vec2 anchor, Vec2 offset) {
  if (!view.exists) return;
  const Vec2 screen = ScreenInDp();
  Vec2 size{0, kStripHeight};
  if (&view == &standard) size = {kStandardWidth, std::floor(screen.y * kStandardHeightShare)};
  if (&view == &leaderboard) size = {std::floor(screen.x * kLeaderboardWidthShare), std::floor(screen.y)};
  view.ad->SetPlace({anchor, offset, size});
}

void BannerViews::Report(AdResultType result) const {
  provider.AddByteBrewEvent(AdType::Banner, result, EnumName(CurrentBannerAdPopupType));
}
