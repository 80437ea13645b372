/*
 * Builds one section of the list, game by game. MoreItemSection::Init sets the title, hides the
 * section and starts Build, which waits for each MoreItemView to finish before spawning the next
 * and shows the section at the end. Icons come from the cache in MoreAppsPopup or are downloaded
 * and added to it.
 */
#include "game/services/monetisation/houseads/MoreItemSection.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/web/Address.h"
#include "engine/web/Web.h"
#include "game/services/analytics/reports/GameanalyticsEvents.h"
#include "game/services/monetisation/houseads/StorePages.h"

REGISTER(MoreItemView);
REGISTER(MoreItemSection);

namespace {

// Games load one after another, so a slow icon delays the whole section until this limit.
constexpr Web::Options kIconRequest{.timeout = 4};

}  // namespace

void MoreItemView::Describe(Description<MoreItemView>& type) {
  type.Field("_iconImage", &MoreItemView::_iconImage)
      .Field("_nameText", &MoreItemView::_nameText)
      .Call("OnIconClick", &MoreItemView::OnIconClick);
}

Routine MoreItemView::Init(MoreAppsPopup::AppData appData) {
  _appData = std::move(appData);
  SpritePtr icon = MoreAppsPopup::TryGetCachedSprite(_appData.id);
  if (!icon) {
    const std::string address = Address::Resolve(MoreAppsPopup::ListAddress(), _appData.app_icon_url).value_or("");
    const Request request = Web::Picture(address, kIconRequest);
    co_await request;
    icon = request.Sprite();
    // Only a successful download is cached, so a failed icon is requested again next time. The
    // name is set either way.
    if (icon) MoreAppsPopup::CacheDownloadedSprite(_appData.id, icon);
    if (!icon) Log::Warning("Error: ", request.Error());
  }
  if (icon) _iconImage->SetSprite(icon);
  _nameText->SetPlain(_appData.app_name);
}

void MoreItemView::OnIconClick() {
  GameanalyticsEvents::OnLogMoreAppGameClickEvent(_appData.app_name);
  StorePages::Open(_appData.package_name, _appData.ios_url);
}

void MoreItemSection::Describe(Description<MoreItemSection>& type) {
  type.Field("_moreItemTemplate", &MoreItemSection::_moreItemTemplate)
      .Field("_spawnParent", &MoreItemSection::_spawnParent)
      .Field("_titleText", &MoreItemSection::_titleText);
}

void MoreItemSection::Init(std::vector<MoreAppsPopup::AppData> appDatas) {
  if (appDatas.empty()) return;
  // Refers into appDatas, so it mustn't be used after the move below.
  const std::string& section = appDatas.front().section_id;
  // "2.Puzzles" gives the term "Puzzles".
  _titleText->SetTerm(section.substr(section.find('.') + 1));
  Object().SetActive(false);
  RunAlways(Build(std::move(appDatas)));
}

Routine MoreItemSection::Build(std::vector<MoreAppsPopup::AppData> appDatas) {
  for (const MoreAppsPopup::AppData& app : appDatas) {
    GameObject* const item = GameObject::Spawn(_moreItemTemplate, _spawnParent);
    // Ends before the section is activated, so it stays hidden.
    if (!item) co_return;
    Routine setUp = item->Get<MoreItemView>()->Init(app);
    co_await std::move(setUp);
    // Spreads the work over several frames even if every icon is cached.
    co_await NextFrame();
  }
  Object().SetActive(true);
}
