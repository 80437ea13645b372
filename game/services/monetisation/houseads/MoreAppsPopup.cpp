/*
 * Downloads a JSON list of games, groups it by section and spawns one MoreItemSection for each
 * group. OnPopupOpen removes the old sections and starts Fill, which reuses the static
 * _fetchedJson if it holds text, and then calls BuildView. Failures go through Fail, which empties
 * that text so that the next opening downloads it again. The input blocker must be closed on every
 * way out, so Fill, Fail and OnClose all call CloseBlocker.
 */
#include "game/services/monetisation/houseads/MoreAppsPopup.h"

#include <charconv>

#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Routine.h"
#include "engine/web/Web.h"
#include "game/core/app/GameSettings.h"
#include "game/services/monetisation/houseads/MoreItemSection.h"
#include "game/services/monetisation/houseads/StorePages.h"
#include "game/shell/popups/ProcessInputBlocker.h"

REGISTER(MoreAppsPopup);

namespace {

constexpr float kBeforeBuildingTheList = 0.3f;

// Lives outside the popup, so the next opening finds the icons again. The key is AppData::id, so
// entries with the same id share an icon.
PerApp<std::map<std::string, SpritePtr>> _appDataSpriteDict;

// Reads the number before the first point: "2.Puzzles" gives 2. "Puzzles", ".Puzzles" and
// "2a.Puzzles" give nullopt, and BuildView then leaves the game out.
std::optional<int> SectionNumber(std::string_view section) {
  const size_t point = section.find('.');
  if (point == std::string_view::npos) return std::nullopt;
  int number = 0;
  const auto [end, error] = std::from_chars(section.data(), section.data() + point, number);
  // from_chars stops at the "a" of "2a" without an error, so the end has to be compared as well.
  return error == std::errc() && end == section.data() + point ? std::optional(number) : std::nullopt;
}

}  // namespace

void MoreAppsPopup::AppData::Describe(Description<AppData>& type) {
  type.Field("id", &AppData::id)
      .Field("package_name", &AppData::package_name)
      .Field("ios_package_name", &AppData::ios_package_name)
      .Field("app_name", &AppData::app_name)
      .Field("app_icon_url", &AppData::app_icon_url)
      .Field("ios_url", &AppData::ios_url)
      .Field("is_promote", &AppData::is_promote)
      .Field("section_id", &AppData::section_id);
}

void MoreAppsPopup::Describe(Description<MoreAppsPopup>& type) {
  type.Base<GamePopup>()
      .Field("_sectionTemplate", &MoreAppsPopup::_sectionTemplate)
      .Field("_spawnParent", &MoreAppsPopup::_spawnParent)
      .Field("failureNote", &MoreAppsPopup::failureNote)
      .Call("SetDataToJson", &MoreAppsPopup::SetDataToJson);
}

std::string MoreAppsPopup::ListAddress() {
  return GameSettings::Get().contentAddress + "tandrel/tilvessa/android/MoreApp.json";
}

SpritePtr MoreAppsPopup::TryGetCachedSprite(const std::string& id) {
  const auto cached = _appDataSpriteDict->find(id);
  return cached == _appDataSpriteDict->end() ? nullptr : cached->second;
}

void MoreAppsPopup::CacheDownloadedSprite(const std::string& id, SpritePtr sprite) {
  (*_appDataSpriteDict)[id] = std::move(sprite);
}

// Replaces the shared text, so later openings read this list instead of downloading one.
void MoreAppsPopup::SetDataToJson() {
  _fetchedJson = Json::Write(_appDatas);
  Log::Info(_fetchedJson);
}

void MoreAppsPopup::OnPopupOpen() {
  for (GameObject* const section : _spawnParent->Children()) section->Destroy();
  failureNote->SetActive(false);
  // Remembers whether this popup opened the loader, so that CloseBlocker closes it only in that
  // case.
  isBlocking = bool(ProcessInputBlocker::Instance);
  if (isBlocking) ProcessInputBlocker::Instance->OpenProcessLoader();
  Run(Fill());
}

void MoreAppsPopup::OnClose() {
  GamePopup::OnClose();
  // Fill may still be waiting here. Once stopped it can't close the blocker itself, hence the next
  // call.
  StopAll();
  CloseBlocker();
}

Routine MoreAppsPopup::Fill() {
  if (_fetchedJson.empty()) {
    const Request request = Web::Get(ListAddress());
    co_await request;
    if (!request.Succeeded()) co_return Fail(request.Error());
    _fetchedJson = request.Text();
  }
  std::optional<std::vector<AppData>> list = Json::Read<std::vector<AppData>>(_fetchedJson);
  if (!list) co_return Fail("it cannot be read");
  _appDatas = std::move(*list);
  co_await UnscaledSeconds(kBeforeBuildingTheList);
  BuildView();
  CloseBlocker();
}

void MoreAppsPopup::BuildView() {
  // The map sorts by number, so section 2 comes before section 10, which as text would be the
  // other way round. Games with the same number share a section, and the first one's section_id
  // supplies the title.
  std::map<int, std::vector<AppData>> sections;
  for (const AppData& app : _appDatas) {
    const std::string& storeId = StorePages::IsAppleDevice() ? app.ios_url : app.package_name;
    const std::optional<int> section = SectionNumber(app.section_id);
    if (section && !storeId.empty()) sections[*section].push_back(app);
  }
  for (const auto& [number, apps] : sections) {
    if (GameObject* const section = GameObject::Spawn(_sectionTemplate, _spawnParent))
      section->Get<MoreItemSection>()->Init(apps);
  }
}

void MoreAppsPopup::Fail(std::string_view why) {
  Log::Warning("The list of more games is missing: ", why);
  _fetchedJson.clear();
  failureNote->SetActive(true);
  CloseBlocker();
}

void MoreAppsPopup::CloseBlocker() {
  // The flag is cleared before the call, so OnClose after a finished Fill doesn't close the loader
  // a second time.
  if (std::exchange(isBlocking, false) && ProcessInputBlocker::Instance)
    ProcessInputBlocker::Instance->CloseProcessLoader();
}
