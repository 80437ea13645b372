#pragma once

#include "game/services/monetisation/houseads/MoreAppsPopup.h"

class Image;
class Text;

// One game in the list: its icon and its name. A press opens its page in the app store.
class MoreItemView final : public Component {
 public:
  static void Describe(Description<MoreItemView>& type);

  Routine Init(MoreAppsPopup::AppData appData);
  void OnIconClick();

 private:
  Ref<Image> _iconImage;
  Ref<Text> _nameText;
  MoreAppsPopup::AppData _appData;
};

// A group of games with a title. Appears when all its games have been loaded.
class MoreItemSection final : public Component {
 public:
  static void Describe(Description<MoreItemSection>& type);

  void Init(std::vector<MoreAppsPopup::AppData> appDatas);

 private:
  Routine Build(std::vector<MoreAppsPopup::AppData> appDatas);

  std::string _moreItemTemplate;
  Ref<GameObject> _spawnParent;
  Ref<Text> _titleText;
};
