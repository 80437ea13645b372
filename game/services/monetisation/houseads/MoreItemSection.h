#pragma once

#include "game/services/monetisation/houseads/MoreAppsPopup.h"

class Image;
class Text;

// One game of the list: its icon, its name, and the way to its page in the store.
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

// A titled group of games. It shows when all of them are set up.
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
