/*
 * Ties a banner to the time its popup is the current one. Enabling starts a short delay, after
 * which the banner is requested and two panel delegates are subscribed. From then on, panel
 * changes show or hide it, and disabling cancels the delay and hides it. BannedAdPopupTypes goes
 * out with the request and later tells whether the current banner is this component's own.
 */
#include "game/services/monetisation/ads/BannerAdDisplay.h"

#include "engine/objects/GameObject.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/monetisation/ads/AdsProvider.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BannerAdDisplay);

namespace {

constexpr float kBannerDisplayDelay = 0.1f;

}  // namespace

void BannerAdDisplay::Describe(Description<BannerAdDisplay>& type) {
  type.Field("myBasePopup", &BannerAdDisplay::myBasePopup)
      .Field("bannerAdPosition", &BannerAdDisplay::bannerAdPosition)
      .Field("BannedAdPopupTypes", &BannerAdDisplay::BannedAdPopupTypes)
      .Field("isLeaderBoardSize", &BannerAdDisplay::isLeaderBoardSize);
}

void BannerAdDisplay::OnEnabled() {
  if (!myBasePopup) myBasePopup = Object().GetAbove<GamePopup>();
  myTween = Tween::After(this, kBannerDisplayDelay, [this] {
    // In the meantime another popup may have opened above this one.
    if (!myBasePopup || !PopupManager::Instance || PopupManager::Instance->CurrentPopup() == myBasePopup)
      ShowBannerAd();
    // Subscribed only after the delay, so panel events raised while this popup is still opening
    // don't reach the handlers.
    GameDelegates::onUIPanelOpen.AddWhileEnabled(this, &BannerAdDisplay::HideBannerAd);
    GameDelegates::onUICurrentPanelChange.AddWhileEnabled(this, &BannerAdDisplay::CheckCurrentPanel);
  });
}

void BannerAdDisplay::OnDisabled() {
  // Drops a request that is still waiting, so that a popup closed within 0.1 seconds shows no
  // banner afterwards.
  myTween.Kill();
  HideBannerAd();
  DebugClass::DebugNormalMessage("Banner Close");
}

void BannerAdDisplay::ShowBannerAd() {
  if (!AdsProvider::Instance) return;
  const AdSize size = isLeaderBoardSize ? AdSize::Leaderboard : AdSize::MediumRectangle;
  GameUtilities::ShowBannerAD(GetAdPostition(), bannerAdPosition, size, BannedAdPopupTypes);
}

void BannerAdDisplay::HideBannerAd() {
  // Components with the same BannedAdPopupTypes count as one owner here, and can hide each other's
  // banner.
  if (AdsProvider::Instance && BannerViews::CurrentBannerAdPopupType == BannedAdPopupTypes)
    GameUtilities::HideBannerAD();
}

void BannerAdDisplay::CheckCurrentPanel(GamePopup* popup) {
  if (myBasePopup && myBasePopup == popup) return ShowBannerAd();
  HideBannerAd();
}

AdPosition BannerAdDisplay::GetAdPostition() const {
  switch (bannerAdPosition) {
    case BannerAdPoss::Top: return AdPosition::Top;
    case BannerAdPoss::Bottom: return AdPosition::Bottom;
    case BannerAdPoss::TopLeft: return AdPosition::TopLeft;
    case BannerAdPoss::TopRight: return AdPosition::TopRight;
    case BannerAdPoss::BottomLeft: return AdPosition::BottomLeft;
    case BannerAdPoss::BottomRight:
    // AdPosition is coarser than BannerAdPoss: CenterRight shares the bottom right corner, and
    // CenterLeft falls to the default, Center.
    case BannerAdPoss::CenterRight: return AdPosition::BottomRight;
    default: return AdPosition::Center;
  }
}
