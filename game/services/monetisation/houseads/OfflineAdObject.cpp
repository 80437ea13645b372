/*
 * Displays one ad for a game, and for banners also places it on the screen. Init asks ImageHandler
 * for the picture, which arrives by way of OfflineAdHandler::SetADsIcon and SetImage. Closing goes
 * through the handler as well, because it holds the view and the callback.
 */
#include "game/services/monetisation/houseads/OfflineAdObject.h"

#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/store/SPrefs.h"
#include "game/services/monetisation/houseads/OfflineAdHandler.h"
#include "game/services/monetisation/houseads/StorePages.h"
#include "game/startup/cache/ImageHandler.h"

REGISTER(OfflineAdObject);
REGISTER(BannerOfflineAdObject);

namespace {

// Anchor points, in the order of BannerAdPoss.
constexpr Vec2 kHouseAdPoints[] = {{0, 0.5f}, {0.5f, 1}, {0.5f, 0},    {0, 1},   {1, 1},
                                   {0, 0},    {1, 0},    {0.5f, 0.5f}, {1, 0.5f}};

}  // namespace

void OfflineAdJson::Android::Describe(Description<Android>& type) {
  type.Field("app_name", &Android::app_name)
      .Field("image", &Android::image)
      .Field("package_name", &Android::package_name);
}

void OfflineAdObject::Describe(Description<OfflineAdObject>& type) {
  type.Field("Texture2D", &OfflineAdObject::Texture2D)
      .Field("AppName", &OfflineAdObject::AppName)
      .Call("ClickOnAd", &OfflineAdObject::ClickOnAd)
      .Call("CloseBtnClicked", &OfflineAdObject::CloseBtnClicked);
}

void OfflineAdObject::Init(const OfflineAdJson::Android& data) {
  currentData = data;
  AppName->SetPlain(data.app_name);
  if (!ImageHandler::instance) return;
  // ADIconKey holds a single address. If it matches, the stored picture is used; otherwise the new
  // address replaces it and a download is forced. Pictures A, B, A in turn therefore mean three
  // downloads.
  if (SPrefs::GetString(ADIconKey) == data.image) return ImageHandler::instance->OfflineAdImageCache(data.image);
  SPrefs::SetString(ADIconKey, data.image);
  ImageHandler::instance->ForcellyDownload(data.image);
}

void OfflineAdObject::SetImage(SpritePtr sprite) { Texture2D->SetSprite(std::move(sprite)); }

void OfflineAdObject::ClickOnAd() { StorePages::Open(currentData.package_name, ""); }

void OfflineAdObject::CloseBtnClicked() {
  // Affects only the interstitial; banners stay up.
  if (OfflineAdHandler::Instance) OfflineAdHandler::Instance->HideIntertitialAd();
}

void BannerOfflineAdObject::Describe(Description<BannerOfflineAdObject>& type) {
  type.Base<OfflineAdObject>().Field("mainParent", &BannerOfflineAdObject::mainParent);
}

void BannerOfflineAdObject::SetBannerAdSize(BannerAdPoss poss, Vec2 adsize) {
  // The enum value is an index: 1 gives {0.5, 1}. A value outside the table, even a negative one,
  // falls back to Vec2().
  const Vec2 point = size_t(poss) < std::size(kHouseAdPoints) ? kHouseAdPoints[size_t(poss)] : Vec2();
  mainParent->SetAnchor(point);
  // With the same point as anchor and pivot, the banner's own corner or edge meets the matching
  // one of its parent, and its size extends inwards from there.
  mainParent->SetPivot(point);
  mainParent->SetSize(adsize);
}
