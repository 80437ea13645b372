#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "game/shell/popups/GamePopup.h"

class Template;

// Shows our other games in sections. The list comes from the content server. The list and its icons are downloaded only
// once until the game is closed.
class MoreAppsPopup final : public GamePopup {
 public:
  struct AppData {
    static void Describe(Description<AppData>& type);

    std::string id;
    std::string package_name;
    std::string ios_package_name;
    std::string app_name;
    // May be relative to the address of the list.
    std::string app_icon_url;
    std::string ios_url;
    std::string is_promote;
    // The section's position and the text key of its title, for example "2.Puzzles".
    std::string section_id;
  };

  static void Describe(Description<MoreAppsPopup>& type);
  static std::string ListAddress();
  static SpritePtr TryGetCachedSprite(const std::string& id);
  static void CacheDownloadedSprite(const std::string& id, SpritePtr sprite);

  void SetDataToJson();

  void OnPopupOpen() override;
  void OnClose() override;

 private:
  Routine Fill();
  void BuildView();
  void Fail(std::string_view why);
  void CloseBlocker();

  static inline std::string _fetchedJson;

  std::string _sectionTemplate;
  Ref<GameObject> _spawnParent;
  Ref<GameObject> failureNote;
  std::vector<AppData> _appDatas;
  bool isBlocking = false;
};
