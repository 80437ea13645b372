/*
 * Chooses one game to advertise and spawns its banner, square banner or interstitial on demand, as
 * a child of this object. OnStart runs ChooseCandidate, and while currentADData is unset nothing
 * can be shown. The three kinds share Show and TakeDown and differ in their template and the Ref
 * that holds the view. The icon comes separately through ImageHandler::OnIconLoaded.
 */
#include "game/services/monetisation/houseads/OfflineAdHandler.h"

#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/web/Address.h"
#include "engine/web/Web.h"
#include "game/core/app/GameSettings.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/services/monetisation/ads/AdSettings.h"
#include "game/startup/cache/ImageHandler.h"

REGISTER(OfflineAdHandler);

namespace {

constexpr float kBeforeChoosing = 0.3f;

std::string HouseAdsAddress() {
  return Concat(GameSettings::Get().contentAddress, "api/get-sub-app-details/",
                Address::Escape(AdSettings::Get()->HouseAdsAppId), "/?format=json");
}

// Doesn't reset the Ref. Show creates another ad of this kind only once the Ref tests as empty.
void TakeDown(const Ref<OfflineAdObject>& view) {
  if (view) view->Object().Destroy();
}

}  // namespace

void OfflineAdHandler::Describe(Description<OfflineAdHandler>& type) {
  type.Field("_localjson", &OfflineAdHandler::_localjson)
      .Field("bannerAd", &OfflineAdHandler::bannerAd)
      .Field("bannerSquareAd", &OfflineAdHandler::bannerSquareAd)
      .Field("intertitialAd", &OfflineAdHandler::intertitialAd)
      .Field("adPoss", &OfflineAdHandler::adPoss)
      .Field("adsize", &OfflineAdHandler::adsize)
      .Call("ShowBannerSquareAdForTest", &OfflineAdHandler::ShowBannerSquareAdForTest)
      .Call("ShowINtertitialADForTest", &OfflineAdHandler::ShowINtertitialADForTest);
}

void OfflineAdHandler::OnCreated() {
  // A later handler doesn't replace the first, but it still subscribes and receives icons.
  if (!Instance) Instance = this;
  ImageHandler::OnIconLoaded.Add(this, &OfflineAdHandler::SetADsIcon);
}

void OfflineAdHandler::OnStart() { Run(ChooseCandidate()); }

Routine OfflineAdHandler::ChooseCandidate() {
  const std::string address = HouseAdsAddress();
  if (_fetchedJson.empty()) {
    const Request request = Web::Get(address);
    co_await request;
    if (request.Succeeded()) _fetchedJson = request.Text();
    if (!request.Succeeded()) Log::Info("Error[]: ", request.Error());
  }
  const std::optional<OfflineAdJson> fetched = Json::Read<OfflineAdJson>(_fetchedJson);
  // Unreadable text mustn't stay in the static string, or the next handler would use it instead of
  // downloading.
  if (!fetched) _fetchedJson.clear();
  co_await UnscaledSeconds(kBeforeChoosing);
  // Takes the first entry that has a package name, which ClickOnAd needs. If there is none,
  // currentADData stays unset.
  for (const OfflineAdJson::Android& candidate : (fetched ? *fetched : _localjson).primary_app.android) {
    if (candidate.package_name.empty()) continue;
    currentADData = candidate;
    // A relative picture is resolved against the server address, even if the entry comes from
    // _localjson.
    currentADData->image = Address::Resolve(address, candidate.image).value_or("");
    co_return;
  }
}

bool OfflineAdHandler::Show(Ref<OfflineAdObject>& view, const std::string& path) {
  if (view || !currentADData || !GlobalVariable::CanShowOfflineAd) return false;
  GameObject* const copy = GameObject::Spawn(path, &Object());
  if (!copy) return false;
  // Stored before Init, so that an icon delivered during Init already reaches this view through
  // SetADsIcon. An icon that came earlier is applied on the next line.
  view = copy->Get<OfflineAdObject>();
  if (icon) view->SetImage(icon);
  view->Init(*currentADData);
  return true;
}

void OfflineAdHandler::ShowBannerAd() { Show(bannerAdObject, bannerAd); }

void OfflineAdHandler::HideBannerAd() { TakeDown(bannerAdObject); }

void OfflineAdHandler::ShowBannerSquareAd(BannerAdPoss poss, Vec2 size) {
  // If a square banner is already up, it keeps its place and size.
  if (!Show(bannerAdSquareObject, bannerSquareAd)) return;
  bannerAdSquareObject->Object().Get<BannerOfflineAdObject>()->SetBannerAdSize(poss, size);
}

void OfflineAdHandler::HideBannerSquareAd() { TakeDown(bannerAdSquareObject); }

void OfflineAdHandler::ShowIntertitialAd(Callback<bool> done) {
  // Leaves `action` alone on failure, so an interstitial that is already up keeps its own
  // callback.
  if (!Show(intertitialAdObject, intertitialAd)) return done(false);
  action = std::move(done);
}

void OfflineAdHandler::HideIntertitialAd() {
  if (!intertitialAdObject) return;
  TakeDown(intertitialAdObject);
  // Emptied before the call, so the callback runs once and anything it stores in `action` isn't
  // wiped afterwards.
  std::exchange(action, {})(true);
}

void OfflineAdHandler::SetADsIcon(SpritePtr sprite) {
  icon = std::move(sprite);
  for (OfflineAdObject* const view : {bannerAdObject.Get(), bannerAdSquareObject.Get(), intertitialAdObject.Get()}) {
    if (view) view->SetImage(icon);
  }
}
